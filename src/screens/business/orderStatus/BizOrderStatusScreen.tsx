/*
 * Shows the customer's purchase orders page by page, with totals, a status filter, a search and a
 * choice between cards and a list. Page, filter and submitted search make up the request and are
 * also its dependencies, so changing one of them loads again while the earlier orders stay.
 * Switching between cards and list only redraws the orders already loaded.
 */
import { useState } from 'react';

import { counted } from '@/lib/text';
import { wl } from '@/net/portal';
import { Chip } from '@/ui/forms/Chip';
import { SearchField } from '@/ui/forms/Field';
import { HStack } from '@/ui/layout/HStack';

import { LineList } from './LineList';
import { STATUS_FILTERS, type StatusFilter } from './lines';
import { OrderCard } from './OrderCard';
import { confirmationNote, readOrderStatus, type PortalPoSummary } from './orders';
import { BizPage } from '../kit/BizPage';
import { Block, EmptyLine, KpiRow, OrdersProdToggle, Section, Seg } from '../kit/blocks';
import { Detail, Pager } from '../kit/controls';
import { TINT } from '../kit/tints';
import { useBizLoad } from '../kit/useBizLoad';
import { useListQuery } from '../kit/useListQuery';

export function BizOrderStatusScreen() {
  // Holds the typed text apart from the submitted one. Only the latter is in `q`, so typing does
  // not start a request.
  const list = useListQuery();
  const [filter, setFilter] = useState<StatusFilter>('all');
  const [view, setView] = useState<'cards' | 'list'>('cards');
  // Holds the keys computed in the list below, so several cards can be open at once.
  const [expanded, setExpanded] = useState<readonly string[]>([]);
  // No emptiness check is passed, so an empty result is not a page state. The screen shows its own
  // line for it, next to the filter and the search that may have caused it.
  const { data, page } = useBizLoad(
    () => wl(`order-status?page=${list.page}&status=${filter}&q=${list.q}`),
    [list.page, filter, list.q],
    readOrderStatus,
  );

  // Returns to the first page because another filter can have fewer pages than the current one.
  // React batches both updates in a press handler, so they lead to one new request.
  const chooseFilter = (next: StatusFilter) => {
    setFilter(next);
    list.setPage(1);
  };
  const toggle = (id: string) =>
    setExpanded(expanded.includes(id) ? expanded.filter((one) => one !== id) : [...expanded, id]);

  // Before the first response there are no orders and the pager gets a single page.
  const { orders = [], pages = 1 } = data ?? {};
  // Tells a search without matches from an account without orders. It looks at the submitted
  // query, because the orders shown belong to that and not to the text being typed.
  const isFiltered = list.query !== '' || filter !== 'all';
  // Earlier data outlives a failed refresh, so the subtitle also checks `page.state` and does not
  // quote old totals beside an error.
  return (
    <BizPage
      title="Orders & production"
      subtitle={
        data?.hasSummary && !page.state
          ? `${counted(data.summary.pos, 'PO')} · ${data.summary.ordered} pieces ordered`
          : 'Production, dispatch and delivery of your orders'
      }
      toggle={<OrdersProdToggle current="status" />}
      {...page}
    >
      {data ? <Summary {...data.summary} /> : null}
      <Seg items={STATUS_FILTERS} value={filter} onChange={chooseFilter} />
      <Block>
        <SearchField
          accessibilityLabel="Search order status"
          placeholder="Search PO, design or worksheet no"
          {...list.field}
        />
        <HStack gap={8} justify="flex-end">
          <Chip label="Cards" active={view === 'cards'} onPress={() => setView('cards')} />
          <Chip label="List" active={view === 'list'} onPress={() => setView('list')} />
        </HStack>
      </Block>
      {!orders.length ? (
        <Section>
          <EmptyLine
            text={isFiltered ? 'No order matches this filter.' : 'No purchase orders yet.'}
          />
        </Section>
      ) : view === 'list' ? (
        <LineList orders={orders} filter={filter} />
      ) : (
        orders.map((order, index) => {
          // An order without an id is known by its position, such as 'row 2' for the third. The
          // same key must go to `expanded` and `toggle`, or the card would not open.
          const key = order.id || `row ${index}`;
          return (
            <OrderCard
              key={key}
              order={order}
              expanded={expanded.includes(key)}
              onToggle={() => toggle(key)}
            />
          );
        })
      )}
      <Pager page={list.page} pages={pages} onChange={list.setPage} />
    </BizPage>
  );
}

function Summary(summary: PortalPoSummary) {
  const { confirmed, unconfirmed, ordered } = summary;
  // Converts the value to text, so a count of zero is displayed as '0'.
  const tile = (label: string, value: number | string, tint?: string) => ({
    label,
    value: String(value),
    tint,
  });
  // Invoiced pieces count as ready: 4 ready and 1 invoiced show 5. In the last tile, 3 confirmed
  // and 2 unconfirmed show 3/5. If both are 0, the sum is falsy and the ordered pieces become the
  // total, so 40 ordered show 0/40.
  return (
    <Block>
      <KpiRow
        compact
        items={[
          tile('POs', summary.pos),
          tile('Pieces ordered', ordered),
          tile('Not started', summary.not_started, TINT.grey),
          tile('WIP', summary.wip, TINT.amber),
        ]}
      />
      <KpiRow
        compact
        items={[
          tile('Ready', summary.ready + summary.invoiced, TINT.blue),
          tile('Dispatched', summary.dispatched, TINT.orange),
          tile('Delivered', summary.delivered, TINT.green),
          tile('Confirmed', `${confirmed}/${confirmed + unconfirmed || ordered}`, TINT.violet),
        ]}
      />
      <Detail translate>{confirmationNote(summary)}</Detail>
    </Block>
  );
}
