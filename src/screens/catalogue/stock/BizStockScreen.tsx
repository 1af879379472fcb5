/*
 * Shows the stock list, either in full or cut down to the customer's saved pieces, as a tab or as
 * a screen of its own. The route's parameters pick the variant, and both variants end in
 * `StockContent`. There `useStock` supplies the pieces, filters and sort, while `usePieceActions`
 * supplies the actions, the bar and the selection count. A problem state replaces the whole list
 * with a card; otherwise the list is drawn with its search and toolbar as header. The sheets lie
 * on top and share one piece of state.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { asFlag } from '@/net/reading';
import { StateCard } from '@/screens/business';
import type { AppTheme } from '@/theme/build';
import { useStyles } from '@/theme/current';
import { headingFont } from '@/theme/typography';
import { IconButton } from '@/ui/buttons/IconButton';
import { AppBg } from '@/ui/layout/AppBg';
import { useBottomPadding, useTopInset } from '@/ui/layout/insets';
import { RefreshScrollView } from '@/ui/layout/RefreshScrollView';
import { SCREEN_MARGIN, SCREEN_WIDTH } from '@/ui/layout/Screen';
import { ScreenHeader } from '@/ui/layout/ScreenHeader';
import { useNav } from '@/ui/navigation/nav';
import type { ScreenProps } from '@/ui/navigation/routeTypes';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { EnquiriesSheet } from './EnquiriesSheet';
import { readCategory, type CategoryParam } from './filterPresets';
import { FilterSheet } from './FilterSheet';
import { NoPieces, StockCount, StockFooter } from './ListStatus';
import { SortSheet } from './SortSheet';
import { StockList } from './StockList';
import { StockSearch } from './StockSearch';
import { StockToolbar, type StockView } from './StockToolbar';
import { useSaved, type Saved } from './useSaved';
import { useStock } from './useStock';
import { loadHolds } from '../actions/holds';
import { usePieceActions } from '../actions/usePieceActions';

export interface BizStockProps {
  /** Only the pieces that the customer saved. */
  saved?: boolean;
  /** Shown as a tab of the main screen. */
  tab?: boolean;
  category?: CategoryParam;
}

/** The firm's stock with the customer's own prices. */
export function BizStockScreen({ saved, tab, category }: ScreenProps<'BizStock'>) {
  const props = { tab: asFlag(tab), category: readCategory(category) };
  // Switching between the two mounts a different component, so the view, open sheet and other
  // local state start afresh.
  return asFlag(saved) ? <SavedPieces {...props} /> : <StockContent {...props} saved={null} />;
}

/**
 * A component of its own so that `useSaved` runs only for the saved list; hooks can't be called
 * conditionally inside `StockContent`.
 */
const SavedPieces = (props: BizStockProps) => <StockContent {...props} saved={useSaved()} />;

/**
 * A single value instead of three flags, so two sheets can't be open at once; null means that all
 * are closed.
 */
type OpenSheet = 'filters' | 'sort' | 'requests' | null;

/**
 * `saved` is null for the full stock and an object for the shortlist, even while its ids are still
 * unknown. Tests of `saved` therefore tell the variants apart, not whether anything was saved.
 */
function StockContent({
  saved,
  tab,
  category,
}: Omit<BizStockProps, 'saved'> & { saved: Saved | null }) {
  const nav = useNav();
  // Passes null for the full stock, the ids for a shortlist, and an empty list until those ids
  // arrive.
  const stock = useStock(saved && (saved.ids ?? NONE), category);
  const { actions, bar, host, selectedCount } = usePieceActions('stock');
  const bottom = useBottomPadding();
  const [view, setView] = useState<StockView>('grid');
  const [sheet, setSheet] = useState<OpenSheet>(null);
  const close = () => setSheet(null);
  // Undefined when quotations are off, which also removes the buttons. The screen header offers it
  // outside a tab, and the toolbar offers it in the stock tab; the saved tab has neither.
  const showRequests = actions.on('quotation') ? () => setSheet('requests') : undefined;

  // The saved list counts as loading until its ids are known.
  const isWaiting = !!saved && !saved.ids;
  // Without this, the empty list of ids used while waiting could pass for a shortlist with nothing
  // in it.
  const result = isWaiting ? { ...stock.result, loading: true } : stock.result;
  // A problem with the stock takes precedence over one with the saved ids. Either one hides the
  // list, search and toolbar.
  const state = stock.state ?? saved?.state ?? null;
  // Used for pulling to refresh and for retrying alike. The three run in parallel, and the promise
  // settles as rejected if one of them rejects.
  const reload = () => Promise.all([stock.reload(), saved?.reload(), loadHolds()]);
  return (
    <View style={styles.screen}>
      <AppBg />
      {tab ? (
        <TabTitle saved={!!saved} />
      ) : (
        <ScreenHeader
          title={saved ? 'Saved pieces' : 'Stock & prices'}
          subtitle={saved ? 'Your shortlist' : 'Your private collection'}
          right={
            showRequests && (
              <IconButton
                icon="pricetags-outline"
                label="My quotation requests"
                onPress={showRequests}
              />
            )
          }
        />
      )}
      {state ? (
        <RefreshScrollView
          onRefresh={reload}
          contentContainerStyle={[styles.column, { paddingBottom: bottom + 18 }]}
        >
          <StateCard
            state={state}
            onRetry={reload}
            onRequest={() => nav?.navigate('MyRequests', { kind: 'ledger' })}
          />
        </RefreshScrollView>
      ) : (
        <StockList
          pieces={result.pieces}
          query={stock.choice}
          view={view}
          actions={actions}
          prices={result.prices}
          bottomPadding={bottom + (selectedCount ? 150 : 18)}
          onEndReached={stock.loadMore}
          onRefresh={reload}
          header={
            <View style={styles.header}>
              <StockSearch stock={stock} />
              <StockToolbar
                stock={stock}
                view={view}
                onView={setView}
                onFilters={() => setSheet('filters')}
                onSort={() => setSheet('sort')}
                onRequests={tab && !saved ? showRequests : undefined}
                count={<StockCount result={result} />}
              />
            </View>
          }
          empty={<NoPieces stock={stock} result={result} saved={saved} />}
          footer={
            result.pieces.length ? <StockFooter result={result} onRetry={stock.retryMore} /> : null
          }
        />
      )}
      {bar}
      <FilterSheet
        visible={sheet === 'filters'}
        f={stock.filters}
        base={stock.base}
        {...stock.allowed}
        query={stock.search}
        error={stock.optionsError}
        onRetry={stock.reloadOptions}
        onClose={close}
        onApply={(filters) => {
          stock.setFilters(filters);
          close();
        }}
      />
      <SortSheet
        visible={sheet === 'sort'}
        allowed={stock.allowed}
        value={stock.sort}
        onChange={stock.setSort}
        onClose={close}
      />
      <EnquiriesSheet
        visible={sheet === 'requests'}
        onClose={close}
        onFormal={() => {
          // Closes the sheet first, so that it isn't still open when the user comes back from the
          // documents.
          close();
          nav?.navigate('BizDocs', { type: 'qo' });
        }}
      />
      {host}
    </View>
  );
}

/**
 * Defined once outside the component so that each render passes the same array; a fresh `[]` would
 * look like a change to anything comparing by identity.
 */
const NONE: readonly number[] = [];

/**
 * Stands in for `ScreenHeader` when the screen is a tab, so it has to add the top inset itself. It
 * has no buttons; the requests button of the stock tab is in the toolbar.
 */
function TabTitle({ saved }: { saved: boolean }) {
  const themed = useStyles(makeStyles);
  return (
    <View style={[styles.column, styles.titles, { paddingTop: useTopInset(12) }]}>
      <Text accessibilityRole="header" aria-level={1} style={themed.title}>
        {saved ? 'My wishlist' : 'Collection'}
      </Text>
      <Text variant="small" tone="sub">
        {saved
          ? 'Your saved pieces, ready when you are.'
          : 'Browse pieces, compare details, request a quote.'}
      </Text>
    </View>
  );
}

/**
 * These styles don't depend on the theme and are created once. `column` caps the width and centres
 * the content on wide windows.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  column: {
    width: '100%',
    maxWidth: SCREEN_WIDTH,
    alignSelf: 'center',
    paddingHorizontal: SCREEN_MARGIN,
  },
  titles: { paddingBottom: 10 },
  header: { paddingBottom: 10 },
});

/**
 * Only the tab title needs the theme, for its font and ink colour.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    title: { ...headingFont(t), color: t.ink, fontSize: 24, lineHeight: 31 },
  });
