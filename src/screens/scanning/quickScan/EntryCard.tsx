/*
 * Draws one quick scan result as a card: the raw code, what the lookup found and, where tag text
 * is supported, what was printed on the tag. The entry arrives complete and the card keeps no
 * state of its own; a retry is handed back to the caller. The printed part sits in its own box,
 * which also reports whether the printed matricola agrees with the barcode.
 */
import { StyleSheet } from 'react-native';

import type { Verdict } from '@/screens/staffPieces';
import type { AppTheme } from '@/theme/build';
import { useStyles } from '@/theme/current';
import { legible } from '@/theme/readableOn';
import { InlineError } from '@/ui/feedback/InlineError';
import { Card } from '@/ui/layout/Card';
import { HStack } from '@/ui/layout/HStack';
import { SafeImage } from '@/ui/media/SafeImage';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { detailLine, type QuickScanEntry } from './entries';
import { tagTextSupported } from '../scanner/profiles';
import type { PrintedTag } from '../tagText/readTagText';

interface EntryCardProps {
  entry: QuickScanEntry;
  number: number;
  /** Looks the code up again. */
  onRetry: () => unknown;
}

/**
 * The states exclude each other in a fixed order: an unknown code shows the register notice, a
 * failed lookup leaves that place empty because the error appears below with its retry, and only
 * otherwise do the name and detail line show. The raw code stays visible in all three cases.
 */
export function EntryCard({ entry, number, onRetry }: EntryCardProps) {
  const styles = useStyles(makeStyles);
  const { thumbnail, raw, unknown, error, name, tag, agrees, at } = entry;
  return (
    <Card style={styles.card}>
      <HStack gap={12} align="flex-start">
        {thumbnail ? <SafeImage uri={thumbnail} label="" style={styles.thumbnail} /> : null}
        <View style={styles.details}>
          <Text variant="subheading" selectable translate={false} style={styles.code}>
            {raw}
          </Text>
          {unknown ? (
            <Text variant="small" tone="warn">
              Decoded · not in register
            </Text>
          ) : error ? null : (
            <>
              <Text variant="label" numberOfLines={2} translate={false}>
                {name}
              </Text>
              <Text variant="caption" tone="sub" selectable translate={false}>
                {detailLine(entry)}
              </Text>
            </>
          )}
        </View>
        <Text variant="label" tone="primary" weight="700" translate={false}>
          {`#${number}`}
        </Text>
      </HStack>
      <InlineError message={error} action="Retry" onAction={onRetry} />
      {tag && tagTextSupported() ? <PrintedTagBox tag={tag} agrees={agrees} /> : null}
      <Text variant="caption" tone="faint" translate={false}>
        {new Date(at).toLocaleTimeString()}
      </Text>
    </Card>
  );
}

function PrintedTagBox({ tag, agrees }: { tag: PrintedTag; agrees: Verdict }) {
  const styles = useStyles(makeStyles);
  const { gw, matricola, matricolaPrefix, itemCode, amount, text = '', _ocr } = tag;
  // Empty values stay empty through the && and are then filtered out, so a missing weight leaves
  // no row reading just " g". A matricola without a prefix is shown alone.
  const rows = Object.entries({
    'Gross weight': gw && `${gw} g`,
    Matricola: matricola && `${matricolaPrefix ?? ''}${matricola}`,
    'Item code': itemCode,
    Amount: amount,
  }).filter(([, value]) => value);
  // The verdict doubles as a style name: "match" and "differs" must both exist in makeStyles,
  // while "unknown" draws no line at all. Raw OCR text is cut to 160 characters to keep the card
  // short.
  return (
    <View style={styles.box}>
      <Text variant="overline" tone="sub">
        PRINTED ON THE TAG
      </Text>
      {rows.map(([label, value]) => (
        <HStack key={label} gap={12} justify="space-between">
          <Text variant="small" tone="sub">
            {label}
          </Text>
          <Text variant="label" selectable translate={false}>
            {value}
          </Text>
        </HStack>
      ))}
      {!gw && !itemCode && !matricola && (
        <Text variant="caption" tone="sub" selectable translate={false}>
          {_ocr.error ? `OCR: ${_ocr.error}` : `OCR read, no fields parsed: ${text.slice(0, 160)}`}
        </Text>
      )}
      {agrees !== 'unknown' && (
        <Text variant="caption" weight="600" style={styles[agrees]}>
          {agrees === 'match'
            ? '✓ Printed matricola matches the barcode'
            : '\u26A0\uFE0E Printed matricola barcode se mel nahi khata — tag check karo'}
        </Text>
      )}
    </View>
  );
}

/**
 * Both verdict colours are computed against t.fill, the background of the box they stand on, so a
 * change of that background has to be made in all three places.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    card: { gap: t.spacing.sm },
    thumbnail: { width: 56, height: 56, borderRadius: t.radii.sm },
    details: { flex: 1, gap: 2 },
    code: { fontFamily: 'monospace' },
    box: {
      gap: t.spacing.xs,
      padding: t.spacing.md,
      borderRadius: t.radii.sm,
      backgroundColor: t.fill,
    },
    match: { color: legible('#1e8449', t.fill) },
    differs: { color: legible('#c0392b', t.fill) },
  });
