/*
 * Renders two cards of the classic product page: the key details with a certificate link, and the
 * table of diamonds and stones. Both derive their content from the piece on each render and show
 * nothing when they have no rows. The table's header, stone and total lines share one row
 * component, so their columns line up.
 */
import { StyleSheet } from 'react-native';

import { joined } from '@/lib/text';
import { asNumber, firstText } from '@/net/reading';
import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { fixedNumber } from '@/theme/money';
import { Icon } from '@/ui/Icon';
import { SectionTitle } from '@/ui/layout/Card';
import { HStack } from '@/ui/layout/HStack';
import { Text, type TextProps } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { viewCertificate } from './actions';
import { keyDetails } from './keyDetails';
import { stoneTotals, type ClassicPiece } from './piece';
import { certLink, meaningfulText } from '../certificates/certs';
import { Panel } from '../detail/Panel';

/**
 * Labels whose values are identifiers. Their values are shown untranslated, since a changed code
 * would no longer match the piece.
 */
const CODES = ['Design No', 'Stock Code', 'Barcode'];

export function KeyDetailsCard({ piece }: { piece: ClassicPiece }) {
  const { primary } = useTheme();
  const styles = useStyles(makeStyles);
  const rows = keyDetails(piece);
  // Must stay below the hooks, which have to run on every render. With no details the certificate
  // link is hidden as well.
  if (!rows.length) return null;
  // The number alone decides whether the link appears. The address may be missing: viewCertificate
  // gets both, and the icon shows which case applies.
  const number = meaningfulText(piece.product.certificate_no);
  const link = meaningfulText(certLink(piece.product));
  return (
    <Panel>
      <HStack gap={8}>
        <SectionTitle title="Key Details" icon="list-outline" style={styles.fill} />
        {number ? (
          <Touchable onPress={() => viewCertificate(link, number)} style={styles.link}>
            <Text variant="caption" tone="primary" weight="700">
              View Certificate
            </Text>
            <Icon name={link ? 'open-outline' : 'arrow-forward'} size={14} color={primary} />
          </Touchable>
        ) : null}
      </HStack>
      <HStack wrap align="flex-start">
        {rows.map(([label, value, icon], index) => (
          <HStack key={index} gap={8} style={styles.detail}>
            <Icon {...icon} size={18} color={primary} />
            <View style={styles.fill}>
              <Text variant="caption" tone="sub">
                {label}
              </Text>
              <Text
                variant="label"
                weight="700"
                numberOfLines={1}
                translate={!CODES.includes(label)}
              >
                {value}
              </Text>
            </View>
          </HStack>
        ))}
      </HStack>
    </Panel>
  );
}

export function StonesCard({ piece }: { piece: ClassicPiece }) {
  if (!piece.stones.length) return null;
  // The total line depends on the carats: a zero total hides it, while a zero piece count just
  // leaves its cell blank.
  const { pieces, carats } = stoneTotals(piece);
  return (
    <Panel>
      <SectionTitle title="Diamonds & Stones" icon="diamond-outline" />
      <TableRow cells={['Type', 'Shape', 'Pcs', 'Carat']} variant="caption" tone="sub" isFirst />
      {piece.stones.map((row, index) => {
        const colour = firstText(row, 'color_name');
        // Shown under the type only when there is a colour; a clarity alone gives no note.
        const grade = joined(colour, firstText(row, 'clarity_name'));
        // A zero weight is shown as a dash, as are a missing type, shape or piece count.
        const weight = asNumber(row.total_qty);
        return (
          <TableRow
            key={index}
            cells={[
              firstText(row, 'stock_type') || '—',
              firstText(row, 'shape_name') || '—',
              row.total_pcs ? firstText(row, 'total_pcs') : '—',
              weight ? fixedNumber(weight, 3) : '—',
            ]}
            note={colour && grade}
          />
        );
      })}
      {carats ? (
        <TableRow
          cells={['Total', '', pieces ? String(pieces) : '', fixedNumber(carats, 3)]}
          weight="800"
        />
      ) : null}
    </Panel>
  );
}

interface TableRowProps extends Pick<TextProps, 'variant' | 'tone' | 'weight'> {
  cells: [type: string, shape: string, pieces: string, carats: string];
  /** A second line under the type. */
  note?: string;
  /**
   * Leaves out the rule above the row, so that lines appear only between rows.
   */
  isFirst?: boolean;
}

/**
 * The remaining props are text settings applied to all four cells; the note keeps its own style.
 */
function TableRow({ cells: [type, shape, pieces, carats], note, isFirst, ...font }: TableRowProps) {
  const styles = useStyles(makeStyles);
  // The spread comes last so that a row can override the small variant, as the header does with
  // caption.
  const text = { variant: 'small', ...font } as const;
  return (
    <HStack gap={8} style={[styles.row, !isFirst && styles.ruled]}>
      <View style={styles.type}>
        <Text {...text}>{type}</Text>
        {note ? (
          <Text variant="caption" tone="sub" translate={false}>
            {note}
          </Text>
        ) : null}
      </View>
      <Text {...text} style={styles.shape}>
        {shape}
      </Text>
      <Text {...text} style={styles.pieces}>
        {pieces}
      </Text>
      <Text {...text} style={styles.carats}>
        {carats}
      </Text>
    </HStack>
  );
}

/**
 * The flex values add up to 5.1, so the type column gets about 39% of the width left after the
 * gaps. The certificate link is 48 points tall for touch, but its negative margins make it take up
 * 32 in the header. Details are half the card wide, which puts two on a line, and tabular digits
 * keep the carats aligned.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    fill: { flex: 1, minWidth: 0 },
    link: { flexDirection: 'row', alignItems: 'center', gap: 4, minHeight: 48, marginVertical: -8 },
    detail: { width: '50%', paddingTop: 12, paddingRight: 6 },
    row: { paddingVertical: 8 },
    ruled: { borderTopWidth: StyleSheet.hairlineWidth, borderColor: t.line },
    type: { flex: 2 },
    shape: { flex: 1.4 },
    pieces: { flex: 0.7, textAlign: 'center' },
    carats: { flex: 1, textAlign: 'right', fontVariant: ['tabular-nums'] },
  });
