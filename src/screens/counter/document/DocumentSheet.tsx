/*
 * Shows a document on screen as a paper-like card: company and badge, customer, item lines, totals
 * and notes. All figures come ready from the document and are only formatted here, by one function
 * chosen for its currency. Document data goes through `Value`, which keeps it out of translation
 * and draws nothing for an empty text, while fixed labels use `Text` directly. The card holds no
 * state, so a new status reaches the badge through the `doc` prop.
 */
import { StyleSheet } from 'react-native';

import { useConfig, useCurrency } from '@/context/app';
import { joined } from '@/lib/text';
import type { AppTheme } from '@/theme/build';
import { alpha } from '@/theme/colour';
import { useStyles, useTheme } from '@/theme/current';
import { AmountRow } from '@/ui/layout/AmountRow';
import { Card } from '@/ui/layout/Card';
import { Fill, HStack } from '@/ui/layout/HStack';
import { Text, type TextProps } from '@/ui/Text';
import { View } from '@/ui/View';

import {
  fmt,
  statusBg,
  statusFg,
  statusLabel,
  titleOf,
  type DocCompany,
  type ExhibitionDocument,
} from './document';

/** `money` converts from the store's currency, so a document in another one keeps its own. */
function useAmounts(code: string) {
  const { money } = useCurrency();
  // Until a store is configured the base is "", which no real currency code equals, so such a
  // document is written by `fmt` in its own currency.
  const base = useConfig().store?.store.base_currency ?? '';
  // Case is ignored, so "eur" in a EUR shop still goes through `money`. In the same shop a USD
  // document with 1234.5 goes to `fmt` and reads "$ 1,234.50", with no conversion.
  return code.toUpperCase() === base.toUpperCase() ? money : (value: number) => fmt(value, code);
}

/** The document's own words and figures: never translated, and left out when empty. */
const Value = (props: TextProps) => (props.children ? <Text translate={false} {...props} /> : null);

/**
 * `Value` leaves out falsy children, so a bare number 0 would vanish. The two bare numbers avoid
 * that: the position starts at 1 and `qty` is read as 1 when it is 0. The notes need their own
 * check, because their `Value` also holds the "Notes: " label and is therefore never empty.
 * `created_at` is cut to ten characters, so "2031-05-04T09:30" shows as 2031-05-04 without any
 * time zone shift.
 */
export function DocumentSheet({ doc, company }: { doc: ExhibitionDocument; company: DocCompany }) {
  const { danger, gold } = useTheme();
  const styles = useStyles(makeStyles);
  // It returns text, so a zero amount is still a non-empty string and `Value` keeps it.
  const amount = useAmounts(doc.currency);
  // Both colours are looked up from the same status, so they come as a matching pair. They depend
  // on the document and not on the theme, which is why they are merged over `styles.badge` and not
  // part of it.
  const badge = { backgroundColor: statusBg(doc.status), color: statusFg(doc.status) };

  return (
    // It has no button, so a keyboard could not scroll it otherwise.
    <Card tabIndex={0} style={styles.sheet}>
      <HStack wrap gap={12} align="flex-start" style={styles.brand}>
        <Fill>
          <Value variant="heading" numberOfLines={1}>
            {company.name}
          </Value>
          <Text variant="overline" tone="sub" style={styles.tagline}>
            {company.tagline}
          </Text>
        </Fill>
        <View style={styles.meta}>
          <Text variant="overline" tone="primary">
            {titleOf(doc).toUpperCase()}
          </Text>
          <Value variant="label" weight="700">
            {doc.doc_number}
          </Value>
          <Value variant="caption" tone="sub">
            {doc.created_at.slice(0, 10)}
          </Value>
          <Text variant="overline" style={[styles.badge, badge]}>
            {statusLabel(doc)}
          </Text>
        </View>
      </HStack>

      <View>
        <Text variant="overline" tone="sub">
          BILLED TO
        </Text>
        <Value variant="subheading" numberOfLines={1}>
          {doc.customer_name || '—'}
        </Value>
        <Value variant="small" tone="sub">
          {doc.customer_phone}
        </Value>
        <Value variant="small" tone="sub">
          {doc.customer_email}
        </Value>
      </View>

      <View>
        <HStack gap={6} style={styles.head}>
          <Text style={[styles.headText, styles.position]}>#</Text>
          <Text style={[styles.headText, styles.wide]}>Description</Text>
          <Text style={[styles.headText, styles.qty]}>Qty</Text>
          <Text style={[styles.headText, styles.amount]}>Amount</Text>
        </HStack>
        {doc.items.map(({ name, sku, notes, qty, price, discount_percent, line_total }, index) => (
          <HStack key={index} gap={6} align="baseline" style={styles.line}>
            <Value variant="caption" tone="sub" style={styles.position}>
              {index + 1}
            </Value>
            <View style={styles.wide}>
              <Value variant="label" numberOfLines={1}>
                {name}
              </Value>
              <Value variant="caption" tone="sub">
                {joined(sku, amount(price), discount_percent > 0 && `-${discount_percent}%`)}
              </Value>
              <Value variant="caption" tone="sub" numberOfLines={1} style={styles.italic}>
                {notes}
              </Value>
            </View>
            <Value variant="small" style={styles.qty}>
              {qty}
            </Value>
            <Value variant="label" weight="700" style={styles.amount}>
              {amount(line_total)}
            </Value>
          </HStack>
        ))}
      </View>

      <View style={styles.totals}>
        <AmountRow label="Sub Total" value={amount(doc.subtotal)} />
        {doc.discount_amount > 0 && (
          <AmountRow label="Discount" value={`- ${amount(doc.discount_amount)}`} color={danger} />
        )}
        {doc.tax_amount > 0 && (
          <AmountRow label={`Tax (${doc.tax_percent}%)`} value={amount(doc.tax_amount)} />
        )}
        <HStack gap={12} justify="space-between" style={styles.grand}>
          <Text variant="body" weight="700">
            Grand Total
          </Text>
          <Value variant="heading" style={{ color: gold }}>
            {amount(doc.grand_total)}
          </Value>
        </HStack>
      </View>

      {doc.notes ? (
        <Value variant="small" style={styles.notes}>
          <Text weight="700">Notes: </Text>
          {doc.notes}
        </Value>
      ) : null}
      <Text variant="label" tone="primary" style={styles.thanks}>
        Thank you for your business ✦
      </Text>
    </Card>
  );
}

/**
 * The head and the item lines share `position`, `wide`, `qty` and `amount`, which is what lines
 * the columns up, so change a width for both. `wide` takes the space that is left, and its
 * `minWidth: 0` lets a long name be cut short and not push the amount out of the row. In the brand
 * row, `marginLeft: 'auto'` keeps `meta` at the right edge even when it wraps below the company
 * name.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    sheet: {
      gap: t.spacing.lg,
      padding: 14,
      boxShadow: t.glow ? `0 4px 16px ${alpha(t.gold, 0.16)}` : undefined,
    },
    brand: { paddingBottom: t.spacing.md, borderBottomWidth: 2, borderBottomColor: t.gold },
    tagline: { marginTop: 2, fontSize: 10, fontWeight: '500' },
    meta: { marginLeft: 'auto', alignItems: 'flex-end', gap: 2, maxWidth: '55%' },
    badge: { marginTop: 2, paddingHorizontal: 9, paddingVertical: 2, borderRadius: t.radii.pill },
    head: { padding: t.spacing.sm, borderRadius: t.radii.sm, backgroundColor: t.gold },
    headText: { color: t.onPrimary, fontSize: 12, fontWeight: '700' },
    line: { padding: t.spacing.sm, borderBottomWidth: t.borderWidth, borderBottomColor: t.line },
    position: { minWidth: 16 },
    wide: { flex: 1, minWidth: 0 },
    qty: { minWidth: 24, textAlign: 'center' },
    amount: { minWidth: 66, textAlign: 'right' },
    italic: { fontStyle: 'italic' },
    totals: { alignSelf: 'flex-end', minWidth: 220, marginTop: -t.spacing.sm, paddingRight: 8 },
    grand: { marginTop: 6, paddingTop: 10, borderTopWidth: 2, borderTopColor: t.gold },
    notes: { padding: t.spacing.md, borderRadius: t.radii.sm, backgroundColor: t.goldSoft },
    thanks: { textAlign: 'center' },
  });
