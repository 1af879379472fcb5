/*
 * Shows a sheet with a piece's barcode label and lets staff print it or share it as a PDF. The
 * counter's `labelPiece` store opens the sheet when it holds a piece and closes it when set to
 * null. Both actions build their output from the same `labelHtml`, while the label on screen is
 * drawn separately with `BarcodeSvg`. Failures end in a flash message shown inside the sheet.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

import { htmlToPdf, PDF_MIME, printHtml } from '@/documents/pdf';
import { safeFileName } from '@/documents/saveOrShare';
import { useStore } from '@/lib/store';
import { canShareFiles, openShareSheet } from '@/platform/share';
import { pieceCodes } from '@/screens/staffPieces';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { Card } from '@/ui/layout/Card';
import { HStack } from '@/ui/layout/HStack';
import { Sheet } from '@/ui/overlays/Sheet';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { BarcodeSvg } from './BarcodeSvg';
import { barcodeValue, LABEL_SIZE, labelCode, labelHtml, type LabelPiece } from './label';
import { useCounter } from '../counter';
import { FlashMessage } from '../flash/FlashMessage';
import type { Flash } from '../flash/flashStore';

const printLabel = (piece: LabelPiece, flash: Flash) =>
  printHtml(labelHtml(piece), LABEL_SIZE).catch(() => flash('Could not open print dialog'));

/**
 * Handles its own failures, as `printLabel` does, so `run` can wait for either without a catch.
 */
async function shareLabel(piece: LabelPiece, flash: Flash) {
  try {
    const uri = await htmlToPdf(labelHtml(piece));
    // Either no PDF file or no way to share one ends here with the same message; the share sheet
    // needs both.
    if (!uri || !(await canShareFiles())) return flash('Sharing is not available on this device');
    const name = safeFileName(`Label ${labelCode(piece)}`);
    const title = 'Share barcode label';
    await openShareSheet({ uri, name, mime: PDF_MIME, title, uti: 'com.adobe.pdf' });
  } catch {
    flash('Could not share label');
  }
}

export function LabelSheet() {
  const { labelPiece } = useCounter();
  const current = useStore(labelPiece);
  // The last piece stays while the sheet slides away.
  const [piece, setPiece] = useState(current);
  // Setting state during render makes React render again at once, before the children, so the old
  // piece doesn't flash up. The comparison stops the loop: on the second pass both are equal. A
  // null leaves the last piece in place.
  if (current && current !== piece) setPiece(current);
  // Nothing is rendered until a first piece has been chosen. This return has to stay below the
  // hooks, which must run on every render.
  if (!piece) return null;
  return (
    <Sheet
      visible={current !== null}
      onClose={() => labelPiece.set(null)}
      title={piece.name || 'Barcode label'}
      subtitle={pieceCodes(piece)}
      translateTitles={!piece.name}
    >
      {labelCode(piece) ? (
        <Label piece={piece} />
      ) : (
        <Text variant="body" tone="sub">
          This item has no printable code.
        </Text>
      )}
    </Sheet>
  );
}

function Label({ piece }: { piece: LabelPiece }) {
  const { flash } = useCounter();
  const [isBusy, setBusy] = useState(false);
  // `finally` enables the buttons again whether the action worked or not. Until then both are
  // disabled, so a print and a share can't overlap.
  const run = (action: typeof printLabel) => {
    setBusy(true);
    return action(piece, flash).finally(() => setBusy(false));
  };
  // The bars and the text below them can differ. For the register's serial 1A2B the bars encode
  // 00006699, its decimal form, while the text stays 1A2B. A long code makes the bars wider than
  // the card, so they scroll sideways instead of being squeezed.
  return (
    <View style={styles.content}>
      <Card style={styles.label}>
        <Text variant="label" weight="700" numberOfLines={1} translate={false} style={styles.ink}>
          {piece.name}
        </Text>
        <ScrollView horizontal contentContainerStyle={styles.bars}>
          <BarcodeSvg value={barcodeValue(piece)} />
        </ScrollView>
        <Text variant="body" weight="700" translate={false} style={[styles.ink, styles.code]}>
          {labelCode(piece)}
        </Text>
      </Card>
      <Text variant="caption" tone="sub" style={styles.hint}>
        Prints as a 50×25mm label. Re-scanning it looks the item back up, same as scanning any tag.
      </Text>
      <HStack gap={10}>
        <ActionButton
          title="Print"
          icon="print-outline"
          variant="outline"
          disabled={isBusy}
          onPress={() => run(printLabel)}
          style={styles.button}
        />
        <ActionButton
          title="Share"
          icon="share-social-outline"
          disabled={isBusy}
          onPress={() => run(shareLabel)}
          style={styles.button}
        />
      </HStack>
      <FlashMessage style={styles.flash} />
    </View>
  );
}

/**
 * The label's black on white is fixed and not taken from the theme, so the bars keep their
 * contrast in a dark theme too.
 */
const styles = StyleSheet.create({
  content: { gap: 14 },
  label: { gap: 10, paddingVertical: 18, backgroundColor: '#FFFFFF' },
  ink: { color: '#111111', textAlign: 'center' },
  bars: { flexGrow: 1, justifyContent: 'center' },
  code: { letterSpacing: 3 },
  hint: { textAlign: 'center' },
  button: { flex: 1 },
  flash: { bottom: 58 },
});
