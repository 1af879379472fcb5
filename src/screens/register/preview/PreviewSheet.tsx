/*
 * Draws a proforma draft as a sheet of paper: heading, details, lines and totals. PreviewSheet
 * hands the whole draft down to Line and Totals, because draftAmount needs it to format an amount.
 * The arithmetic comes from the helpers in drafts/draft, which the delivery code uses too, so the
 * sheet and what is sent share one calculation. Nothing here keeps state, and status decides only
 * the captions under the heading.
 */
import { StyleSheet } from 'react-native';

import {
  fixText,
  type ProformaPreviewDraft,
  type ProformaPreviewItem,
} from '@/screens/staffPieces';
import { Fill, HStack } from '@/ui/layout/HStack';
import { SafeImage } from '@/ui/media/SafeImage';
import { View } from '@/ui/View';

import {
  Caption,
  LineHead,
  Num,
  Paper,
  PAPER_AMBER,
  PaperText,
  Row,
  Ruled,
  TotalBand,
} from '../common/Paper';
import {
  currencyLabel,
  draftAmount,
  draftTotals,
  lineGross,
  lineNet,
  quantityPrefix,
} from '../drafts/draft';
import { isUnsent, NOT_NUMBERED, type SaveStatus } from '../drafts/saveStatus';

interface DraftProps {
  draft: ProformaPreviewDraft;
}

interface PreviewSheetProps extends DraftProps {
  logo: string;
  status: SaveStatus;
}

/**
 * Fixed wording inside PaperText carries the translate flag, while names, codes and amounts go
 * without it. Empty details keep their place with a dash or 'Item price', but an empty memo drops
 * its whole row.
 */
export function PreviewSheet({ draft, logo, status }: PreviewSheetProps) {
  return (
    <Paper>
      {logo ? <SafeImage uri={logo} label="" resizeMode="contain" style={styles.logo} /> : null}
      <View>
        <PaperText variant="subheading" tone="primary" translate style={styles.title}>
          PROFORMA INVOICE
        </PaperText>
        {isUnsent(status) && (
          <PaperText variant="caption" tone="sub" translate style={styles.centred}>
            {NOT_NUMBERED}
          </PaperText>
        )}
        {status.state === 'sending' && (
          <PaperText variant="caption" tone="sub" translate style={styles.centred}>
            Being saved to GoldLab…
          </PaperText>
        )}
      </View>
      <Ruled>
        <HStack wrap gap={12} align="flex-start">
          <Num label="Customer" value={draft.customer_name || '—'} lines={3} />
          <Num label="Date" value={draft.data || '—'} right />
        </HStack>
        <HStack wrap gap={12} align="flex-start">
          <Num label="Formula" value={draft.formula_label || 'Item price'} lines={2} />
          <Num label="Currency" value={`${draft.symbol} ${currencyLabel(draft)}`} right />
        </HStack>
        {draft.memo ? (
          <HStack>
            <Num label="Memo no." value={draft.memo} />
          </HStack>
        ) : null}
      </Ruled>
      <Ruled>
        <Caption>LINES</Caption>
        {draft.items.map((item, index) => (
          <Line key={index} draft={draft} item={item} place={index + 1} />
        ))}
      </Ruled>
      <Totals draft={draft} />
    </Paper>
  );
}

/**
 * place is the number printed beside the line, so it starts at 1, one above the index.
 */
function Line({ draft, item, place }: DraftProps & { item: ProformaPreviewItem; place: number }) {
  // A missing or zero weight adds nothing after the code; 3.5 adds ' · 3.5 g'.
  const weight = item.weight ? ` · ${item.weight} g` : '';
  // A discounted line shows its gross struck through, then the net, then the percentage. Price
  // 1000, quantity 2 and discount 10 give 2000 struck through, 1800 and -10%, before conversion by
  // the draft's rate.
  const discounted = item.discount !== 0;
  // The unit price appears only for a quantity above 1, since for a single piece it would repeat
  // the line's gross.
  return (
    <HStack wrap gap={8} align="flex-start" style={styles.line}>
      <LineHead n={String(place)} photo={item.thumbnail} size={38} />
      <Fill>
        <PaperText variant="label" numberOfLines={2}>
          {item.name}
        </PaperText>
        <PaperText variant="caption" tone="sub">
          {item.code + weight}
        </PaperText>
        {item.formula ? (
          <PaperText variant="caption" tone="primary">
            {fixText(item.formula)}
          </PaperText>
        ) : null}
      </Fill>
      <View style={styles.amounts}>
        {item.qty > 1 && (
          <PaperText variant="caption" tone="sub">
            {quantityPrefix(item) + draftAmount(draft, item.price)}
          </PaperText>
        )}
        {discounted && (
          <PaperText variant="caption" tone="sub" style={styles.struck}>
            {draftAmount(draft, lineGross(item))}
          </PaperText>
        )}
        <PaperText weight="700">{draftAmount(draft, lineNet(item))}</PaperText>
        {discounted && (
          <PaperText variant="caption" weight="700" style={styles.discount}>
            {`-${item.discount}%`}
          </PaperText>
        )}
      </View>
    </HStack>
  );
}

function Totals({ draft }: DraftProps) {
  // gross is the sum before discounts, net has the line discounts taken off, and total also the
  // discount on the whole. One line of 2 × 1000 at 10% with sconto_perc 50 gives 2000, 1800 and
  // 900, so the two reductions read 200 and 900.
  const { gross, net, total } = draftTotals(draft);
  // Expects a positive amount and puts the minus before the currency symbol. Callers subtract
  // unconverted amounts, and draftAmount converts the difference.
  const off = (amount: number) => `- ${draftAmount(draft, amount)}`;
  // A reduction gets a row only where it applies, so a draft without discounts shows the same
  // amount as Subtotal and Total.
  return (
    <Ruled>
      <Row label="Subtotal" value={draftAmount(draft, gross)} />
      {gross !== net && <Row label="Line discounts" value={off(gross - net)} />}
      {draft.sconto_perc !== 0 && (
        <Row label={`Discount ${draft.sconto_perc}%`} value={off(net - total)} />
      )}
      <TotalBand label="Total" value={draftAmount(draft, total)} />
      <PaperText variant="caption" tone="sub" translate style={styles.centred}>
        VAT is applied by GoldLab from the customer / item VAT code.
      </PaperText>
    </Ruled>
  );
}

/**
 * The automatic left margin in amounts keeps them at the right edge, even when the wrapping row
 * moves them to a line of their own.
 */
const styles = StyleSheet.create({
  logo: { width: '100%', height: 46 },
  title: { textAlign: 'center', letterSpacing: 1.5 },
  centred: { textAlign: 'center' },
  line: { paddingVertical: 3 },
  amounts: { marginLeft: 'auto', alignItems: 'flex-end' },
  struck: { textDecorationLine: 'line-through' },
  discount: { color: PAPER_AMBER },
});
