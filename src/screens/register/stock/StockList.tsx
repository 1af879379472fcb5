/*
 * Shows one tab of the stock register as a paged list, with a search field and a year filter above
 * it except on the available tab. Typing changes `search` at once, but requests follow the delayed
 * `q`, and a new `q` or `year` starts the pages again through `usePages`. Each response also
 * brings the years on offer and a flag for an old copy. The error line joins the list's own error
 * with that of the summary, which the parent loads, and one retry serves both.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { OLD_COPY } from '@/screens/staffPieces';
import { useDebouncedValue } from '@/ui/data/useDebouncedValue';
import { usePages } from '@/ui/data/usePages';
import { InlineError } from '@/ui/feedback/InlineError';
import { SearchField } from '@/ui/forms/Field';
import { ON_DRAG } from '@/ui/keyboard';
import { HStack } from '@/ui/layout/HStack';
import { SCREEN_MARGIN } from '@/ui/layout/Screen';
import { PagedList } from '@/ui/lists/PagedList';
import { View } from '@/ui/View';

import { fetchStockPage, readStockPage } from './stock';
import { StockRow } from './StockRow';
import { YearFilter } from './YearFilter';
import { Notice } from '../common/Notice';
import { SEARCH_DELAY_MS } from '../common/paging';

/**
 * `summaryError` and `reloadSummary` belong to the parent's counts. They are passed in so that a
 * failure there can be shown and retried here.
 */
interface StockListProps {
  tab: string;
  summaryError: string | null;
  reloadSummary: () => Promise<void>;
}

export function StockList({ tab, summaryError, reloadSummary }: StockListProps) {
  const [search, setSearch] = useState('');
  const [year, setYear] = useState('');
  const q = useDebouncedValue(search, SEARCH_DELAY_MS);
  // The tab is not among the dependencies, so a change of `tab` alone would not reload. The parent
  // mounts a new list for each tab instead.
  const pages = usePages(
    (page) => fetchStockPage(tab, page, { q, year }),
    [q, year],
    readStockPage,
    // A sale can move a row to the next page. Ids can repeat; see `keyExtractor`.
    { idOf: (row) => JSON.stringify(row) },
  );

  // Keeps the previous years until the next response.
  const [years, setYears] = useState<string[]>([]);
  // Setting state during render is fine here because the arrays are compared by reference: after
  // the update they are the same one, and the next render stops. A response without years has null
  // and changes nothing.
  if (pages.meta?.years && pages.meta.years !== years) setYears(pages.meta.years);

  // The summary is loaded again just when it had failed. Otherwise a null goes into `Promise.all`,
  // which accepts plain values.
  const reload = async () =>
    void (await Promise.all([pages.reload(), summaryError && reloadSummary()]));
  // Without rows, the list shows its own error.
  const error = pages.items && (pages.error ?? summaryError);

  return (
    <>
      <View style={styles.top}>
        {tab !== 'available' && (
          <HStack gap={8} align="stretch">
            <View style={styles.search}>
              <SearchField
                placeholder={
                  tab === 'approval' ? 'Search on-approval pieces…' : 'Search sold pieces…'
                }
                value={search}
                onChangeText={setSearch}
              />
            </View>
            {(years.length > 0 || year !== '') && (
              <YearFilter years={years} year={year} onChange={setYear} />
            )}
          </HStack>
        )}
        {pages.meta?.stale && (
          <Notice status="warning" icon="cloud-offline-outline" text={OLD_COPY} />
        )}
        {error ? <InlineError message={error} action="Retry" onAction={reload} /> : null}
      </View>
      <PagedList
        pages={{ ...pages, reload }}
        // A piece can be sold, returned and sold again, so its id may repeat.
        keyExtractor={({ piece }, index) => `${piece.id}-${index}`}
        renderItem={({ item }) => <StockRow row={item} showSale={tab === 'sold'} />}
        gap={0}
        onEndReachedThreshold={0.4}
        keyboardDismissMode={ON_DRAG}
        empty={{ icon: 'cube-outline', title: 'Nothing here' }}
      />
    </>
  );
}

const styles = StyleSheet.create({
  top: { gap: 8, paddingHorizontal: SCREEN_MARGIN, paddingVertical: 4 },
  search: { flex: 1, minWidth: 0 },
});
