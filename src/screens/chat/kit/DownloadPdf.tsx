/*
 * Shows a button that builds the PDF's URL from the id when pressed and navigates to the viewer
 * with it. It fetches nothing itself.
 */
import { StyleSheet } from 'react-native';

import type { Id } from '@/net/reading';
import { api } from '@/net/storefront';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { useNav } from '@/ui/navigation/nav';

/** Opens a quotation or an order in the PDF viewer. */
export function DownloadPdf({ id, title }: { id: Id; title: string }) {
  // May be absent; a press then does nothing.
  const nav = useNav();
  return (
    <ActionButton
      title="Download PDF"
      icon="download-outline"
      onPress={() => nav?.navigate('PdfViewer', { url: api.quotationPdfUrl(id), title })}
      style={styles.button}
    />
  );
}

const styles = StyleSheet.create({ button: { marginTop: 6, paddingVertical: 8 } });
