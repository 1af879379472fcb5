/*
 * Holds the account screen's filters and loads the page of purchases that they select.
 * useAccountFilters keeps the typed text apart from the term that is searched for, and turns the
 * period into dates; usePurchaseList takes its result and builds the query from it. A key made of
 * the dates, term and category ties the page number and the open row to the filter they were
 * chosen under.
 */
import { useEffect, useState } from 'react';

import { qs, type Query } from '@/net/path';
import { getFromPortal } from '@/net/portal';
import { asNumber, isNo } from '@/net/reading';
import { messageOf } from '@/net/result';
import { useLoad } from '@/ui/data/useLoad';
import { useToday } from '@/ui/data/useOnReturn';

import { rangeDates, type Period } from './account';
import { readPurchasePage, type BizPurchasePage } from '../kit/purchases';

const SEARCH_DELAY_MS = 350;
const NO_FILTER = {
  period: '' as Period,
  customFrom: '',
  customTo: '',
  text: '',
  term: '',
  category: '',
};

/** The period, search and category of the account screen. See `rangeDates` for `houseDay`. */
export function useAccountFilters(houseDay: string) {
  const [values, setValues] = useState(NO_FILTER);
  const { period, customFrom, customTo, text, term, category } = values;
  const today = useToday();
  // Each change of text cancels the timer before it, so term follows only after 350 ms without
  // typing and the list isn't loaded for every letter.
  useEffect(() => {
    const search = () => setValues((held) => ({ ...held, term: text.trim() }));
    const timer = setTimeout(search, SEARCH_DELAY_MS);
    return () => clearTimeout(timer);
  }, [text]);
  return {
    ...values,
    ...rangeDates(period, customFrom, customTo, today, houseDay),
    active: !!(period || term || category),
    change: (change: Partial<typeof NO_FILTER>) => setValues((held) => ({ ...held, ...change })),
    // Empties text and term together, so the list needn't wait for the delay.
    clear: () => setValues(NO_FILTER),
  };
}
export type AccountFilters = ReturnType<typeof useAccountFilters>;

async function loadPage(query: Query) {
  const response = await getFromPortal(`purchase-items${qs(query)}`);
  // Only an explicit false is a failure; a response without the field is read as a page.
  const failed = response.success === false;
  return {
    list: failed ? null : readPurchasePage(response),
    failure: messageOf(response),
    /** Whether to show the sales documents instead; a login without a ledger has none. */
    fallback: failed && !isNo(response.has_ledger),
  };
}

/** One page of invoices. A change of filter returns to the first page in the same render. */
export function usePurchaseList({ from, to, term, category }: AccountFilters) {
  const query = { from, to, q: term, category: asNumber(category) || undefined };
  const filterKey = JSON.stringify([from, to, term, category]);
  const start = { filterKey, page: 1, openId: null as string | null };
  const [held, setHeld] = useState(start);
  // React drops this pass and renders again with start, so page 4 of the old filter is never
  // committed with the new one.
  if (held.filterKey !== filterKey) setHeld(start);
  const { page, openId } = held;

  // filterKey stands for the query in the dependencies, since the query object is a new one in
  // each render.
  const { data, reload } = useLoad(
    () => loadPage({ page, ...query }),
    [filterKey, page],
    undefined,
    { keepPrevious: true, isFailed: ({ list }) => list === null },
  );
  const list = data?.list;
  const [categories, setCategories] = useState<BizPurchasePage['categories']>([]);
  // The last list that had categories is kept, so the choices don't vanish with an empty or failed
  // page. Comparing the arrays by identity ends the extra render after one round.
  if (list?.categories.length && list.categories !== categories) setCategories(list.categories);

  // 41 items at 20 a page make 3 pages; without a total there is one.
  return {
    data,
    reload,
    categories,
    page,
    pages: list?.total ? Math.ceil(list.total / list.per) : 1,
    openId,
    setPage: (next: number) => setHeld({ ...held, page: next }),
    toggle: (id: string) => setHeld({ ...held, openId: id === openId ? null : id }),
  };
}
export type PurchaseList = ReturnType<typeof usePurchaseList>;
