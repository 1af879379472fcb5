/*
 * Loads one quotation or purchase order and lets its lines be ordered again. The route's type and
 * id are normalised first, then the load turns the reply into a SalesDoc, which is handed whole to
 * the head, items and totals cards. Price visibility is read once at the top and decides whether
 * line amounts and the totals card appear. As long as there is no document, a feedback state with
 * a retry takes the place of the content.
 */
import { StyleSheet } from 'react-native';

import { useCurrency } from '@/context/app';
import { cartRemoved, getCart } from '@/context/shopping/cart';
import { joined } from '@/lib/text';
import { asId } from '@/net/reading';
import { api } from '@/net/storefront';
import { useShowPrice } from '@/screens/catalogue';
import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { useLoad } from '@/ui/data/useLoad';
import { FeedbackState } from '@/ui/feedback/FeedbackState';
import { AmountRow } from '@/ui/layout/AmountRow';
import { Card, SectionTitle } from '@/ui/layout/Card';
import { HStack } from '@/ui/layout/HStack';
import { IconTile } from '@/ui/layout/IconTile';
import { Screen } from '@/ui/layout/Screen';
import { StatusPill } from '@/ui/layout/StatusPill';
import { useNav } from '@/ui/navigation/nav';
import type { ScreenProps } from '@/ui/navigation/routeTypes';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import {
  orderAgainRequest,
  priceText,
  readSalesDoc,
  readType,
  sc,
  type SalesDoc,
} from './salesDoc';

export function SalesDocDetailScreen(params: ScreenProps<'SalesDocDetail'>) {
  const nav = useNav();
  const styles = useStyles(makeStyles);
  const showPrices = useShowPrice();
  const type = readType(params.type);
  const id = asId(params.id);
  // A null id resolves to an empty reply without a request, so a route with an unusable id ends at
  // "Document not found." Type and id are both dependencies, because together they pick the
  // document to load.
  const {
    data: doc,
    state,
    reload,
  } = useLoad(
    async () => (id === null ? { doc: null } : api.salesDoc(type, id)),
    [type, id],
    (response) => (response.doc ? readSalesDoc(response.doc) : null),
  );

  // Takes the document as an argument, since the loaded one may be null outside the branch that
  // draws the button. When cartRemoved() holds, nothing is added and the lines travel as prefilled
  // text to MyRequests instead.
  function reorder(source: SalesDoc) {
    if (cartRemoved()) return nav?.navigate('MyRequests', orderAgainRequest(source));
    // The cart receives the price written on the document, not a freshly loaded one. The quantity
    // cannot be 0 here: readLine turns a missing or zero quantity into 1.
    for (const { productId, name, sku, price, qty } of source.lines) {
      getCart().add({ id: productId, name, code: sku, price }, qty);
    }
    nav?.navigate('Cart');
  }

  return (
    <Screen title={type === 'po' ? 'Purchase Order' : 'Quotation'} style={styles.content}>
      {doc ? (
        <>
          <HeadCard doc={doc} />
          <ItemsCard doc={doc} showPrices={showPrices} />
          {showPrices ? <TotalsCard doc={doc} /> : null}
          {doc.notes ? (
            <Card>
              <SectionTitle title="Notes" />
              <Text variant="body" tone="sub" translate={false}>
                {doc.notes}
              </Text>
            </Card>
          ) : null}
          <ActionButton
            title="Add Items to Cart"
            icon="bag-add-outline"
            variant="outline"
            onPress={() => reorder(doc)}
          />
        </>
      ) : (
        <FeedbackState state={state} onRetry={reload} title="Document not found." />
      )}
    </Screen>
  );
}

/**
 * The number is never blank, as readSalesDoc falls back to the id, such as "#4". The customer
 * block depends on the name alone, so contacts without a name stay hidden. Empty contacts were
 * filtered out by the reader, which lets each one serve as its own key.
 */
function HeadCard({ doc: { number, createdAt, status, customer } }: { doc: SalesDoc }) {
  const styles = useStyles(makeStyles);
  return (
    <Card style={styles.content}>
      <HStack gap={12} align="flex-start">
        <View style={styles.texts}>
          <Text variant="title" translate={false}>
            {number}
          </Text>
          {createdAt ? (
            <Text variant="small" tone="sub" translate={false}>
              {createdAt}
            </Text>
          ) : null}
        </View>
        <StatusPill text={status.toUpperCase()} {...sc(status)} />
      </HStack>
      {customer.name ? (
        <View style={[styles.customer, styles.divided]}>
          <Text variant="overline" tone="sub">
            Billed To
          </Text>
          <Text variant="body" weight="700" translate={false}>
            {customer.name}
          </Text>
          {customer.contacts.map((contact) => (
            <Text key={contact} variant="small" tone="sub" translate={false}>
              {contact}
            </Text>
          ))}
        </View>
      ) : null}
    </Card>
  );
}

/**
 * Rows are keyed by position because one product may stand on two lines. A price of 0 means no
 * price and leaves just the quantity, such as "× 2", while a total of 0 reads "On request". That
 * phrase is the one case in which the amount's text is left open to translation.
 */
function ItemsCard({ doc: { lines }, showPrices }: { doc: SalesDoc; showPrices: boolean }) {
  const styles = useStyles(makeStyles);
  const { money } = useCurrency();
  return (
    <Card style={styles.items}>
      <SectionTitle title={`Items (${lines.length})`} />
      {lines.map(({ name, sku, price, qty, total }, index) => (
        <HStack key={index} gap={10} style={[styles.line, index > 0 && styles.divided]}>
          <IconTile set="material" name="diamond-stone" size={36} />
          <View style={styles.texts}>
            <Text variant="body" weight="600" numberOfLines={1} translate={false}>
              {name}
            </Text>
            <Text variant="caption" tone="sub" translate={false}>
              {joined(sku, `${showPrices && price ? `${money(price)} ` : ''}× ${qty}`)}
            </Text>
          </View>
          {showPrices ? (
            <Text variant="label" weight="700" translate={!total}>
              {priceText(total, money)}
            </Text>
          ) : null}
        </HStack>
      ))}
    </Card>
  );
}

/**
 * Discount, tax and shipping appear only above 0. The grand total depends on the subtotal: with a
 * subtotal of 100 and a discount of 100, the total of 0 is a real amount and is formatted as
 * money. Without a subtotal, a total of 0 or null becomes "On request".
 */
function TotalsCard({ doc }: { doc: SalesDoc }) {
  const { success, gold } = useTheme();
  const { money } = useCurrency();
  return (
    <Card>
      <AmountRow label="Subtotal" value={doc.subtotal ? money(doc.subtotal) : null} />
      {doc.discount > 0 ? (
        <AmountRow label="Discount" value={`- ${money(doc.discount)}`} color={success} />
      ) : null}
      {doc.tax > 0 ? <AmountRow label={`Tax (${doc.taxPercent}%)`} value={money(doc.tax)} /> : null}
      {doc.shipping > 0 ? <AmountRow label="Shipping" value={money(doc.shipping)} /> : null}
      <AmountRow
        strong
        label="Grand Total"
        value={doc.subtotal ? money(doc.total) : priceText(doc.total ?? 0, money)}
        color={gold}
      />
    </Card>
  );
}

/**
 * The flexible text column takes the width left over in a row, which keeps the status pill or the
 * amount at the far edge.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    content: { gap: t.spacing.md },
    texts: { flex: 1, gap: 2 },
    customer: { gap: 2, paddingTop: t.spacing.md },
    items: { paddingBottom: 4 },
    line: { paddingVertical: 10 },
    divided: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: t.line },
  });
