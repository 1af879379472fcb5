/*
 * Lists the invoices of the purchase history, page by page, and sums up what was bought in the
 * year. The list, its page and the opened invoice belong to `purchases`, so rows report a press
 * upwards and are drawn again from the new state. When the purchase list asks for its fallback, a
 * plainer list of sales documents is loaded in its place. The yearly summary is independent of
 * that list.
 */
import { StyleSheet } from 'react-native';

import { counted, joined } from '@/lib/text';
import { titleCase } from '@/net/piece';
import { getFromPortal } from '@/net/portal';
import { asList } from '@/net/reading';
import { useTheme } from '@/theme/current';
import { fixedNumber } from '@/theme/money';
import { IconButton } from '@/ui/buttons/IconButton';
import { useLoad } from '@/ui/data/useLoad';
import { InlineError } from '@/ui/feedback/InlineError';
import { Icon } from '@/ui/Icon';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import type { YearPurchases } from './account';
import type { PurchaseList } from './usePurchaseList';
import { Bars, EmptyLine, Section } from '../kit/blocks';
import { Chevron, Pager, Thumb } from '../kit/controls';
import { FigureRow } from '../kit/FigureRow';
import { amt, dmy } from '../kit/figures';
import { readInvoice, totalBars, useOpenInvoice, type Invoice } from '../kit/purchases';

const UNAVAILABLE = 'Purchases are not available.';

interface PurchasesProps {
  purchases: PurchaseList;
  /**
   * Only chooses the wording for an empty list: nothing matches, or nothing was bought yet.
   */
  filtered: boolean;
  symbol: string;
}

/**
 * The order of the checks matters. The fallback is tested before a missing list, because otherwise
 * a failure that can still show the sales documents would end as a line of error text.
 */
export function Purchases({ purchases, filtered, symbol }: PurchasesProps) {
  // There is a single `openId`, so opening another invoice closes the one before.
  const { data, page, pages, setPage, openId, toggle, reload } = purchases;
  const list = data?.list;
  return (
    <Section
      title={joined('What you bought', list?.total && counted(list.total, 'invoice'))}
      index={4}
    >
      {!data ? (
        <EmptyLine text="Loading…" />
      ) : data.fallback ? (
        <SalesDocuments failure={data.failure} symbol={symbol} onRetry={reload} />
      ) : !list ? (
        <EmptyLine text={data.failure || UNAVAILABLE} />
      ) : list.invoices.length ? (
        list.invoices.map((invoice) => (
          <InvoiceRow
            key={invoice.id}
            invoice={invoice}
            open={invoice.id === openId}
            onToggle={() => toggle(invoice.id)}
            symbol={symbol}
          />
        ))
      ) : (
        <EmptyLine text={filtered ? 'No purchases match these filters.' : 'No purchases yet.'} />
      )}
      <Pager page={page} pages={pages} onChange={setPage} />
    </Section>
  );
}

interface InvoiceRowProps {
  invoice: Invoice;
  open: boolean;
  onToggle: () => void;
  symbol: string;
}

/**
 * The pieces come with the invoice, so unfolding needs no request. A weight is left out when it is
 * zero or equal to the piece count: 4 pieces with weight 4 read just "4 pcs", while a weight of
 * 12.5 is added.
 */
function InvoiceRow({ invoice, open, onToggle, symbol }: InvoiceRowProps) {
  const { primary } = useTheme();
  const openInvoice = useOpenInvoice();
  // `id` fetches the document, and `no` is used for the title and the file name.
  const { id, no, date, pcs, amount, items } = invoice;
  return (
    <>
      <FigureRow
        title={no}
        sub={joined(date, `${pcs} pcs`, counted(items.length, 'item'))}
        value={amt(amount, symbol)}
        right={<Chevron expanded={open} />}
        expanded={open}
        onPress={onToggle}
        action={
          <IconButton
            icon="document-text-outline"
            label={`PDF of ${no}`}
            iconSize={19}
            color={primary}
            onPress={() => openInvoice(id, `Invoice_${no}`)}
            style={styles.pdf}
          />
        }
      />
      {(open ? items : []).map((item, index) => (
        <FigureRow
          key={index}
          divider={false}
          left={<Thumb image={item.image} size={42} icon="image-outline" />}
          title={item.design || item.code || '—'}
          sub={[
            joined(titleCase(item.category), item.karat, item.code),
            joined(
              `${item.pcs} pcs`,
              item.weight && item.weight !== item.pcs && `${fixedNumber(item.weight, 3)} wt`,
              amt(item.amount, symbol),
            ),
          ]}
        />
      ))}
    </>
  );
}

/** The fallback for a failed purchase list: all invoices, without pieces or filters. */
function SalesDocuments(props: { failure: string; symbol: string; onRetry: () => unknown }) {
  const { primary } = useTheme();
  const openInvoice = useOpenInvoice();
  // Runs when this component first appears, so the request is made only once the fallback is
  // needed.
  const { data, error, reload } = useLoad(
    () => getFromPortal('docs?type=sales'),
    [],
    ({ docs }) => asList(docs, readInvoice),
    { fallbackMessage: UNAVAILABLE },
  );
  // Reached when the sales documents fail as well. The message of the purchase list goes first, as
  // that is what the customer was after.
  if (error !== null) {
    // Tries both sources again; if the purchase list recovers, the parent stops drawing this
    // component.
    const retry = () => Promise.all([props.onRetry(), reload()]);
    return <InlineError message={props.failure || error} action="Retry" onAction={retry} />;
  }
  // Missing data means still loading, and an empty list means there are no invoices.
  if (!data?.length) return <EmptyLine text={data ? 'No invoices yet.' : 'Loading…'} />;
  // There are no pieces to unfold here, so pressing the row opens the PDF directly.
  return data.map(({ id, no, date, type, pcs, amount }) => (
    <FigureRow
      key={id}
      title={no}
      sub={joined(dmy(date), type || 'Invoice', `${pcs} pcs`)}
      value={amt(amount, props.symbol)}
      right={<Icon name="document-text-outline" size={19} color={primary} />}
      onPress={() => openInvoice(id, `Invoice_${no}`)}
    />
  ));
}

/**
 * Each section hides on its own, so top designs can appear without categories. The place shown is
 * the position in the list plus one, and `readYearPurchases` has already cut that list to 8.
 */
export function YearSummary(props: YearPurchases & { symbol: string }) {
  const { year, categories, topDesigns, symbol } = props;
  return (
    <>
      {categories.length ? (
        <Section title={`Bought in ${year}`} index={5}>
          <View style={styles.bars}>
            <Bars rows={totalBars(categories)} fmt={(value) => amt(value, symbol)} />
          </View>
        </Section>
      ) : null}
      {topDesigns.length ? (
        <Section title="Your top designs" index={6}>
          {topDesigns.map(({ name, category, pcs, amount }, index) => (
            <FigureRow
              key={index}
              left={
                <Text variant="subheading" tone="primary" style={styles.place}>
                  {index + 1}
                </Text>
              }
              title={name}
              sub={joined(category, `${pcs} pcs`)}
              value={amt(amount, symbol)}
            />
          ))}
        </Section>
      ) : null}
    </>
  );
}

const styles = StyleSheet.create({
  pdf: { marginRight: -12 },
  bars: { marginTop: 4 },
  place: { minWidth: 20 },
});
