/** The parts that the generate sheet and its preview share. */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { useStore, useStoreSlice } from '@/lib/store';
import { copiesOf, net, pieceCodes } from '@/screens/staffPieces';
import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { IconButton } from '@/ui/buttons/IconButton';
import { AmountRow } from '@/ui/layout/AmountRow';
import { Card } from '@/ui/layout/Card';
import { HStack } from '@/ui/layout/HStack';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { useCounter } from '../counter';
import { priceOf } from '../pricing/prices';
import { useAmountText, useTotals } from '../pricing/useTotals';
import type { CounterItem } from '../selection/selectionStore';

interface SectionProps {
  caption: string;
  isMissing?: boolean;
  children: ReactNode;
}

/**
 * `isMissing` changes just the colour of the caption. The caller also has to say in the caption
 * what is required, as colour alone doesn't reach a screen reader.
 */
export function Section({ caption, isMissing, children }: SectionProps) {
  const styles = useStyles(makeStyles);
  return (
    <View style={styles.section}>
      <Text accessibilityRole="header" variant="overline" tone={isMissing ? 'danger' : 'sub'}>
        {caption}
      </Text>
      {children}
    </View>
  );
}

/** The editable list has trash buttons; the preview's shows the copies instead. */
export function Items({ editable = false }: { editable?: boolean }) {
  const styles = useStyles(makeStyles);
  // Both records are keyed by piece id. A piece can lack an entry in `lines`, and its discount
  // then counts as 0.
  const { pieces, lines } = useStore(useCounter().selection.state);
  // Integer keys of an object come out in ascending order, so a piece with id 12 is listed before
  // one with id 57 even if it was added later.
  const selected = Object.values(pieces);
  // The caption counts pieces, not copies: one piece with three copies gives "ITEMS (1)". With
  // nothing selected, the caption stays and the card is left out.
  return (
    <Section caption={`ITEMS (${selected.length})`}>
      {selected.length > 0 && (
        <Card style={styles.items}>
          {selected.map((piece, index) => (
            <ItemRow
              key={piece.id}
              piece={piece}
              copies={copiesOf(piece, lines)}
              discount={lines[piece.id]?.discount ?? 0}
              editable={editable}
              isFirst={index === 0}
            />
          ))}
        </Card>
      )}
    </Section>
  );
}

interface ItemRowProps {
  piece: CounterItem;
  copies: number;
  discount: number;
  editable: boolean;
  isFirst: boolean;
}

/**
 * The amount is for one copy, after the piece's discount; `copies` affects the caption alone. With
 * code R12 and three copies, the preview shows "R12 · x3" and the editable list "R12".
 */
function ItemRow({ piece, copies, discount, editable, isFirst }: ItemRowProps) {
  const { danger } = useTheme();
  const styles = useStyles(makeStyles);
  const amount = useAmountText();
  const { toggle, pricing } = useCounter();
  // The price is worked out from the formula prices in the store, so the row follows when these
  // arrive or change. A price that is missing or 0 skips `net` below and goes to `amount` as it
  // is.
  const price = useStoreSlice(pricing.formulaPrices.state, (prices) => priceOf(piece, prices));
  // A piece without codes is shown by its id, such as "#57", so that rows with equal names can
  // still be told apart.
  const codes = pieceCodes(piece) || `#${piece.id}`;
  return (
    <HStack gap={8} style={[styles.row, !isFirst && styles.ruled]}>
      <View style={styles.texts}>
        <Text variant="body" weight="600" numberOfLines={1} translate={false}>
          {piece.name}
        </Text>
        <Text variant="caption" tone="sub" translate={false}>
          {!editable && copies > 1 ? `${codes} · x${copies}` : codes}
        </Text>
      </View>
      {discount > 0 && (
        <Text variant="caption" tone="faint" translate={false} style={styles.struck}>
          {amount(price)}
        </Text>
      )}
      <Text variant="body" weight="700" translate={false}>
        {amount(price && net(price, discount))}
      </Text>
      {editable && (
        <IconButton
          icon="trash-outline"
          label={`Remove ${piece.name} ${piece.design}`.trim()}
          size={40}
          iconSize={19}
          color={danger}
          onPress={() => toggle(piece)}
          style={styles.trash}
        />
      )}
    </HStack>
  );
}

/**
 * `totals` can be missing, and the rows then stay in place with whatever `amount` gives for
 * undefined. The live region makes a screen reader announce a new grand total once it is idle. The
 * 3% is fixed text, while the request takes its rate from `TAX_PERCENT`, so a new rate has to be
 * entered in both places.
 */
export function TotalsBox() {
  const { danger, gold } = useTheme();
  const amount = useAmountText();
  const totals = useTotals();
  return (
    <Card>
      <AmountRow label="Sub Total" value={amount(totals?.subTotal)} />
      {totals && totals.discountTotal > 0 && (
        <AmountRow label="Discount" value={`- ${amount(totals.discountTotal)}`} color={danger} />
      )}
      <AmountRow label="Tax (3%)" value={amount(totals?.tax)} />
      <View aria-live="polite">
        <AmountRow strong label="Grand Total" value={amount(totals?.grandTotal)} color={gold} />
      </View>
    </Card>
  );
}

/**
 * `minWidth: 0` lets a long name shrink and be cut off instead of pushing the price out of the
 * row. A 19-wide icon centred in a 40-wide button has about 10 of empty space on each side, which
 * the trash button's right margin of -10 takes back to align the icon with the card's content.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    section: { gap: t.spacing.sm },
    items: { paddingVertical: 0 },
    row: { paddingVertical: 10 },
    ruled: { borderTopWidth: t.borderWidth, borderTopColor: t.line },
    texts: { flex: 1, minWidth: 0 },
    struck: { textDecorationLine: 'line-through' },
    trash: { marginRight: -10, marginLeft: -4 },
  });
