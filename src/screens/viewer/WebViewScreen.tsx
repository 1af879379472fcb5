/*
 * Opens a report either in a frame inside the app or in the browser, depending on whether its
 * origin is one of the firm's servers. The address is checked on each render, and the one stored
 * failure decides between the error message and another attempt. For a foreign address an effect
 * does the opening and then leaves the screen; for the firm's own pages the frame reports its
 * loading and errors back.
 */
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';

import { API_BASE, ERP_BASE } from '@/config';
import { normalizeLink } from '@/lib/links';
import { wlOrigin } from '@/net/portalOrigin';
import { asText } from '@/net/reading';
import { openLink } from '@/platform/links';
import { useTheme } from '@/theme/current';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { IconButton } from '@/ui/buttons/IconButton';
import { FeedbackState } from '@/ui/feedback/FeedbackState';
import { useBottomInset } from '@/ui/layout/insets';
import { siteOrigin } from '@/ui/media/siteFrameRules';
import { UrlFrame } from '@/ui/media/UrlFrame';
import { useNav } from '@/ui/navigation/nav';
import type { ScreenProps } from '@/ui/navigation/routeTypes';
import { View } from '@/ui/View';

import { LoadingOverlay } from './LoadingOverlay';
import { ViewerBar } from './ViewerBar';

/**
 * The keys are the values of the failure state, and the frame's error callback passes one of them
 * directly.
 */
const ERRORS = {
  address: 'No valid report address was provided.',
  load: 'Could not load the report.',
  http: 'The report server returned an error.',
  open: 'Could not open the report. Please try again.',
};

/**
 * Accepts text that begins with http or https, in either case, and has no spaces or backslashes.
 * Anything else, such as the relative path "/reports/5", becomes an empty string and leads to the
 * address error.
 */
const readUrl = (url: unknown) =>
  typeof url === 'string' && /^https?:\/\/[^\s\\]+$/i.test(url) ? normalizeLink(url) : '';

/** A notification can name any address, and inside the app its page would look like the firm's. */
const isOwnPage = (url: string) =>
  [API_BASE, ERP_BASE, wlOrigin()].some((server) => siteOrigin(server) === siteOrigin(url));

/** Shows a page of the firm's servers. Any other opens in the browser, in place of this screen. */
export function WebViewScreen(params: ScreenProps<'ReportView'>) {
  const theme = useTheme();
  const goBack = useNav()?.goBack;
  const paddingBottom = useBottomInset();
  const url = readUrl(params.url);
  const title = asText(params.title);
  const [isLoading, setLoading] = useState(true);
  const [failure, setFailure] = useState<keyof typeof ERRORS | null>(null);
  // Worked out instead of stored, so a missing address can't be cleared by a retry.
  const error = url ? failure : 'address';
  // An empty address isn't foreign; otherwise the effect would try to open it.
  const isForeign = !!url && !isOwnPage(url);

  // Clears the old failure first, so that its message goes while the link is being opened.
  async function openExternally() {
    setFailure(null);
    if (url && !(await openLink(url))) setFailure('open');
  }

  // After a failure, this mounts the frame again for one of the firm's pages, or runs the effect
  // again for a foreign one.
  function retry() {
    setFailure(null);
    setLoading(true);
  }

  // The failure check prevents a loop: a failed opening sets the failure, which runs this effect
  // again, and without the check it would open the link again. Going back on success means that a
  // user returning from the browser doesn't land on an empty screen.
  useEffect(() => {
    if (!isForeign || failure) return;
    void openLink(url).then((isOpen) => (isOpen ? goBack?.() : setFailure('open')));
  }, [isForeign, failure, url, goBack]);

  // The button at the right uses retry for a foreign address, since the effect does the opening
  // and openExternally would open the link a second time after a failure. A foreign address
  // without an error leaves the body blank. The overlay comes after the frame to lie on top, and
  // the frame stays mounted beneath it while loading.
  return (
    <View style={[styles.fill, { backgroundColor: theme.bg, paddingBottom }]}>
      <ViewerBar
        title={title}
        fallbackTitle="Report"
        lines={1}
        backLabel="Back from report"
        right={
          <IconButton
            icon="open-outline"
            label="Open report externally"
            color={theme.primary}
            onPress={isForeign ? retry : openExternally}
          />
        }
      />
      {error ? (
        <FeedbackState error title={ERRORS[error]} style={styles.fill}>
          {url ? (
            <ActionButton
              title="Try again"
              accessibilityLabel="Retry report"
              variant="outline"
              onPress={retry}
            />
          ) : null}
        </FeedbackState>
      ) : isForeign ? null : (
        <View style={styles.fill}>
          <UrlFrame
            url={url}
            title={title || 'Report'}
            background={theme.bg}
            onLoadStart={() => setLoading(true)}
            onLoadEnd={() => setLoading(false)}
            onError={setFailure}
          />
          {isLoading ? <LoadingOverlay /> : null}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
