/*
 * Loads the customer's invoices and purchase orders, and shows a counter for each above a mixed
 * list of the latest documents. `useDocumentList` is called once per type by the parent, which
 * passes both results in with the permitted pages. The lists load independently: one can fill its
 * counter and rows while the other is still loading or has failed.
 */
import { StyleSheet } from 'react-native';

import { joined } from '@/lib/text';
import { wl } from '@/net/portal';
import { asFlag, asRecord, isNo } from '@/net/reading';
import type { AppTheme } from '@/theme/build';
import { useStyles } from '@/theme/current';
import { Failure } from '@/ui/data/unwrap';
import { useLoad } from '@/ui/data/useLoad';
import { InlineError } from '@/ui/feedback/InlineError';
import { Card, SectionTitle } from '@/ui/layout/Card';
import { HStack } from '@/ui/layout/HStack';
import { Reveal } from '@/ui/motion/Reveal';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import type { PageLink } from './MenuGroup';
import { documentTint, recentDocuments, withoutCancelled } from './overview';
import { readDocuments } from '../documents/documents';
import { FigureRow } from '../kit/FigureRow';
import { amt } from '../kit/figures';
import { IconDisc } from '../kit/IconDisc';

export function useDocumentList(type: 'sales' | 'po') {
  const { data, error, errorResponse, reload } = useLoad(
    () => wl(`docs?type=${type}`),
    [type],
    (response) => {
      // Without this throw, a reply that reports a failure would be read as a list of documents
      // and could pass for an empty one.
      if (response.success !== true) throw new Failure('Could not load this');
      return readDocuments(response, type);
    },
  );
  // Retrying doesn't help if the list is switched off or the login has no ledger.
  const { disabled, has_ledger } = asRecord(errorResponse);
  // In these two cases the error is dropped but no data is made up, so the list looks as if it
  // were still unknown and no "Retry" is offered.
  return { data, error: asFlag(disabled) || isNo(has_ledger) ? null : error, reload };
}

interface RecentDocumentsProps {
  sales: ReturnType<typeof useDocumentList>;
  orders: ReturnType<typeof useDocumentList>;
  pages: readonly PageLink[];
  symbol: string;
  onRetry: () => unknown;
}

/** The counters of invoices and purchase orders, and the latest of both. */
export function RecentDocuments({ sales, orders, pages, symbol, onRetry }: RecentDocumentsProps) {
  const styles = useStyles(makeStyles);
  const pageOf = (key: string) => pages.find((page) => page.key === key);
  // The page with the key 'orders' is the one that lists invoices; purchase orders have their own
  // key.
  const invoicesPage = pageOf('orders');
  const ordersPage = pageOf('purchase_orders');
  // Stays undefined until the invoices have loaded, which the counter needs to tell "unknown" from
  // 0. Of 12 invoices with 2 cancelled, it counts 10. Purchase orders are not filtered, so their
  // counter includes cancelled ones.
  const invoices = sales.data && withoutCancelled(sales.data);
  const recent = recentDocuments(invoices ?? [], orders.data ?? []);
  // If both lists fail, the message of the invoices is shown; the retry covers both.
  const error = sales.error ?? orders.error;
  if (!invoicesPage && !ordersPage && !recent.length) return null;

  // An amount of 0 is left blank, and a quantity is rounded, so 2.6 reads 'qty 3'. A row opens the
  // page that lists its kind of document. If this user doesn't have that page, it opens the first
  // permitted page, and with no page at all the row can't be pressed.
  return (
    <Reveal index={1} style={styles.block}>
      {invoicesPage || ordersPage ? (
        <HStack gap={10} align="stretch">
          <Counter label="Invoices" count={invoices?.length} page={invoicesPage} />
          <Counter label="Purchase orders" count={orders.data?.length} page={ordersPage} />
        </HStack>
      ) : null}
      {recent.length || error ? (
        <Card style={styles.list}>
          <SectionTitle title="Recent documents" />
          {error ? <InlineError message={error} action="Retry" onAction={onRetry} /> : null}
          {recent.map(({ name, no, date, lines, qty, amount, status, page }, index) => (
            <FigureRow
              key={index}
              title={`${name} ${no}`}
              sub={joined(date, `${lines} item(s)`, qty && `qty ${Math.round(qty)}`)}
              value={amount ? amt(amount, symbol) : undefined}
              note={status}
              noteTint={documentTint(status)}
              onPress={(pageOf(page) ?? pages[0])?.onPress}
            />
          ))}
        </Card>
      ) : null}
    </Reveal>
  );
}

/** Shows a dash, not 0, while the count is unknown. */
function Counter({ label, count, page }: { label: string; count?: number; page?: PageLink }) {
  const styles = useStyles(makeStyles);
  // A counter is also the link to its page, so without the page it is left out and the other one
  // takes the full width.
  if (!page) return null;
  return (
    <Touchable
      accessibilityLabel={count === undefined ? label : `${label}: ${count}`}
      onPress={page.onPress}
      style={styles.counter}
    >
      <IconDisc icon={page.icon} />
      <View style={styles.fill}>
        <Text variant="heading" translate={false}>
          {String(count ?? '—')}
        </Text>
        <Text variant="caption" tone="sub" weight="600" maxFontSizeMultiplier={1.5}>
          {label}
        </Text>
      </View>
    </Touchable>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    block: { gap: 12 },
    list: { paddingBottom: 2 },
    fill: { flex: 1, minWidth: 0 },
    counter: {
      flex: 1,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 6,
      padding: 10,
      borderWidth: t.borderWidth,
      borderRadius: 12,
      borderColor: t.line,
      backgroundColor: t.card,
    },
  });
