/*
 * Shows a document under a title bar, with buttons for mailing and downloading it. The hook takes
 * the address, title and file uri from the route and returns the state of the local file along
 * with the actions on it. That state drives the whole screen: an error, the pages or a loading
 * overlay, and whether the buttons can be pressed.
 */
import { StyleSheet } from 'react-native';

import { asText } from '@/net/reading';
import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { IconButton } from '@/ui/buttons/IconButton';
import { FeedbackState } from '@/ui/feedback/FeedbackState';
import { HStack } from '@/ui/layout/HStack';
import { SCREEN_MARGIN } from '@/ui/layout/Screen';
import type { ScreenProps } from '@/ui/navigation/routeTypes';
import { View } from '@/ui/View';

import { LoadingOverlay } from './LoadingOverlay';
import { PdfPages } from './PdfPages';
import { usePdfDocument } from './usePdfDocument';
import { ViewerBar } from './ViewerBar';

export function PdfViewerScreen(params: ScreenProps<'PdfViewer'>) {
  const theme = useTheme();
  const styles = useStyles(makeStyles);
  // Route parameters are read as text instead of being relied on to have their declared type. The
  // address may be empty, which the retry button below allows for.
  const url = asText(params.url);
  const title = asText(params.title);
  // The same download action serves the button above the pages and the fallback inside them, where
  // it opens or shares the file.
  const { file, download, isDownloading, mail } = usePdfDocument({
    url,
    title,
    fileUri: asText(params.fileUri),
  });

  // An error goes before the data, so it hides pages from an earlier load. Trying again is offered
  // just when there is an address. The file's uri is also the key of the pages: a new file mounts
  // them anew and clears a frame failure remembered for the old one.
  return (
    <View style={styles.screen}>
      <ViewerBar title={title} fallbackTitle="Document" lines={2} backLabel="Back from document" />
      <HStack style={styles.actions}>
        <IconButton
          icon="mail-outline"
          label="Email document"
          variant="raised"
          disabled={!file.data}
          onPress={mail}
        />
        <ActionButton
          title="Download"
          icon="download-outline"
          accessibilityLabel="Download document"
          disabled={!file.data}
          loading={isDownloading}
          onPress={download}
        />
      </HStack>
      <View style={styles.fill}>
        {file.error ? (
          <FeedbackState
            icon="document-text-outline"
            color={theme.faint}
            title="Could not load this document"
            message={file.error}
            style={styles.fill}
          >
            {url ? (
              <ActionButton
                title="Try again"
                accessibilityLabel="Retry document"
                variant="outline"
                onPress={file.reload}
              />
            ) : null}
          </FeedbackState>
        ) : file.data ? (
          <PdfPages key={file.data} uri={file.data} onDownload={download} />
        ) : (
          <LoadingOverlay label="Loading document..." />
        )}
      </View>
    </View>
  );
}

/**
 * A function of the theme, so that the colours are worked out from the current one. The actions
 * are pushed to the right end of their row.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    screen: { flex: 1, backgroundColor: t.bg },
    fill: { flex: 1 },
    actions: {
      justifyContent: 'flex-end',
      gap: 10,
      paddingHorizontal: SCREEN_MARGIN,
      paddingVertical: 8,
      backgroundColor: t.surface,
    },
  });
