/*
 * Shows a local PDF inside an HTML frame. The file is first loaded into a page and its base64
 * data; the frame shows the page, and a message from it starts the sending of the data back
 * through the frame's handle. If the loading or the frame fails, a button for opening or sharing
 * the file takes the place of the pages.
 */
import { useRef, useState } from 'react';
import { StyleSheet } from 'react-native';

import { useTheme } from '@/theme/current';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { useLoad } from '@/ui/data/useLoad';
import { FeedbackState } from '@/ui/feedback/FeedbackState';
import { GlowSpinner } from '@/ui/feedback/GlowSpinner';
import { useBottomInset } from '@/ui/layout/insets';
import type { HtmlFrameHandle } from '@/ui/media/frameTypes';
import { HtmlFrame } from '@/ui/media/HtmlFrame';
import { View } from '@/ui/View';

import { loadPdf, PAGE_BACKGROUND, sendPdf } from './pdfPage';

interface PdfPagesProps {
  uri: string;
  onDownload: () => unknown;
}

/** The pages of a local PDF file; when they can't be shown, offers the device's own viewer. */
export function PdfPages({ uri, onDownload }: PdfPagesProps) {
  const theme = useTheme();
  const paddingBottom = useBottomInset();
  // Depends on the uri, so a different file is loaded afresh. Refreshing on return is turned off,
  // since the file is local and already loaded.
  const { data: pdf, error } = useLoad(() => loadPdf(uri), [uri], undefined, {
    refreshOnReturn: false,
  });
  const frame = useRef<HtmlFrameHandle>(null);
  // Nothing here sets this back to false; the parent gives the component a new key for a new file,
  // which resets it.
  const [hasFrameFailed, setFrameFailed] = useState(false);

  // Tested before the data, because the frame can fail after the file has loaded well.
  if (error || hasFrameFailed) {
    return (
      <FeedbackState
        icon="document-text-outline"
        title="PDF is ready"
        message="Open it in your PDF viewer or share it."
        style={styles.centred}
      >
        <ActionButton title="Open / Share PDF" icon="open-outline" onPress={onDownload} />
      </FeedbackState>
    );
  }
  if (!pdf) {
    return (
      <View style={styles.centred}>
        <GlowSpinner size="large" color={theme.gold} />
      </View>
    );
  }
  // The message's content isn't read; its arrival is the signal. The handle is looked up for each
  // text, so texts posted after the frame has gone are dropped.
  return (
    <HtmlFrame
      ref={frame}
      html={pdf.page}
      title="Document pages"
      background={PAGE_BACKGROUND}
      showLoading
      onMessage={() => sendPdf(pdf.base64, (text) => frame.current?.post(text))}
      onError={() => setFrameFailed(true)}
      style={[styles.frame, { paddingBottom }]}
    />
  );
}

const styles = StyleSheet.create({
  centred: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  frame: { flex: 1, backgroundColor: PAGE_BACKGROUND },
});
