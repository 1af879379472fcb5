import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { normalizeLink } from '@/lib/links';
import { asText } from '@/net/reading';
import { openLink } from '@/platform/links';
import { useTheme } from '@/theme/current';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { IconButton } from '@/ui/buttons/IconButton';
import { FeedbackState } from '@/ui/feedback/FeedbackState';
import { useBottomInset } from '@/ui/layout/insets';
import { UrlFrame } from '@/ui/media/UrlFrame';
import type { ScreenProps } from '@/ui/navigation/routeTypes';
import { View } from '@/ui/View';

import { LoadingOverlay } from './LoadingOverlay';
import { ViewerBar } from './ViewerBar';

const ERRORS = {
  address: 'No valid report address was provided.',
  load: 'Could not load the report.',
  http: 'The report server returned an error.',
  open: 'Could not open the report. Please try again.',
};

const readUrl = (url: unknown) =>
  typeof url === 'string' && /^https?:\/\/[^\s\\]+$/i.test(url) ? normalizeLink(url) : '';

export function WebViewScreen(params: ScreenProps<'ReportView'>) {
  const theme = useTheme();
  const paddingBottom = useBottomInset();
  const url = readUrl(params.url);
  const title = asText(params.title);
  const [isLoading, setLoading] = useState(true);
  const [failure, setFailure] = useState<keyof typeof ERRORS | null>(null);
  const error = url ? failure : 'address';

  async function openExternally() {
    setFailure(null);
    if (url && !(await openLink(url))) setFailure('open');
  }

  function retry() {
    setFailure(null);
    setLoading(true);
  }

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
            onPress={openExternally}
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
      ) : (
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
