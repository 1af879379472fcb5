import { useState } from 'react';
import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useStyles } from '@/theme/current';
import { topInset } from '@/theme/insets';
import { headingFont } from '@/theme/typography';
import { IconButton } from '@/ui/buttons/IconButton';
import { SelectSheet } from '@/ui/forms/SelectSheet';
import { AppBg } from '@/ui/layout/AppBg';
import { SCREEN_MARGIN, SCREEN_WIDTH } from '@/ui/layout/Screen';
import { ScreenHeader } from '@/ui/layout/ScreenHeader';
import { useNav } from '@/ui/navigation/nav';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { usePieceActions } from '../usePieceActions';
import { EnquiriesSheet } from './EnquiriesSheet';
import type { CategoryParam } from './filterPresets';
import { FilterSheet } from './FilterSheet';
import { NoPieces, StockCount, StockFooter } from './ListEnds';
import { sortsFor } from './query';
import { StockList } from './StockList';
import { StockSearch } from './StockSearch';
import { StockTools, type StockView } from './StockTools';
import { useSaved, type Saved } from './useSaved';
import { useStock } from './useStock';

export interface BizStockProps {
  /** Only the pieces that the customer saved. */
  saved?: boolean;
  /** Shown as a tab of the main screen. */
  tab?: boolean;
  category?: CategoryParam;
}

/** The firm's stock with the customer's own prices. */
export const BizStockScreen = ({ saved, ...page }: BizStockProps) =>
  saved ? <SavedPieces {...page} /> : <StockPage {...page} saved={null} />;

const SavedPieces = (page: BizStockProps) => <StockPage {...page} saved={useSaved()} />;

type OpenSheet = 'filters' | 'sort' | 'requests' | null;

function StockPage({
  saved,
  tab,
  category,
}: Omit<BizStockProps, 'saved'> & { saved: Saved | null }) {
  const nav = useNav();
  const stock = useStock(saved && (saved.ids ?? NONE), category);
  const { actions, bar, host, selectedCount } = usePieceActions('stock');
  const [view, setView] = useState<StockView>('grid');
  const [sheet, open] = useState<OpenSheet>(null);
  const close = () => open(null);
  const showRequests = actions.on('quotation') ? () => open('requests') : undefined;

  // Nothing can be said of the saved pieces before it is known which they are.
  const isWaiting = !!saved && !saved.ids;
  const found = isWaiting ? { ...stock.found, loading: true } : stock.found;
  const state = found.state ?? saved?.state ?? null;
  const reload = () => Promise.all([stock.reload(), saved?.reload()]);
  return (
    <View style={styles.page}>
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
      <StockList
        pieces={state ? [] : found.pieces}
        view={view}
        actions={actions}
        prices={found.prices}
        below={selectedCount ? 170 : 90}
        onEnd={stock.more}
        onRefresh={reload}
        header={
          <View style={styles.header}>
            <StockSearch stock={stock} />
            <StockTools
              stock={stock}
              view={view}
              onView={setView}
              onFilters={() => open('filters')}
              onSort={() => open('sort')}
              onRequests={tab && !saved ? showRequests : undefined}
            />
            {state ? null : <StockCount found={found} />}
          </View>
        }
        empty={
          <NoPieces stock={stock} found={found} saved={saved} state={state} onRetry={reload} />
        }
        footer={
          state || !found.pieces.length ? null : (
            <StockFooter found={found} onRetry={stock.retryMore} />
          )
        }
      />
      {bar}
      <FilterSheet
        visible={sheet === 'filters'}
        f={stock.filters}
        base={stock.base}
        allowed={stock.allowed}
        query={stock.search}
        onClose={close}
        onApply={(filters) => {
          stock.setFilters(filters);
          close();
        }}
      />
      <SelectSheet
        visible={sheet === 'sort'}
        title="Sort by"
        options={sortsFor(stock.allowed)}
        value={stock.sort}
        onChange={stock.setSort}
        onClose={close}
      />
      <EnquiriesSheet
        visible={sheet === 'requests'}
        onClose={close}
        onFormal={() => {
          close();
          nav?.navigate('BizDocs', { type: 'qo' });
        }}
      />
      {host}
    </View>
  );
}

const NONE: readonly number[] = [];

function TabTitle({ saved }: { saved: boolean }) {
  const look = useStyles(makeStyles);
  return (
    <View style={[look.titles, { paddingTop: topInset(12) }]}>
      <Text accessibilityRole="header" aria-level={1} style={look.title}>
        {saved ? 'My wishlist' : 'Collection'}
      </Text>
      <Text style={look.subtitle}>
        {saved
          ? 'Your saved pieces, ready when you are.'
          : 'Browse pieces, compare details, request a quote.'}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  header: { paddingBottom: 10 },
});

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    titles: {
      width: '100%',
      maxWidth: SCREEN_WIDTH,
      alignSelf: 'center',
      paddingHorizontal: SCREEN_MARGIN,
      paddingBottom: 10,
    },
    title: { ...headingFont(t), color: t.ink, fontSize: 24, lineHeight: 31 },
    subtitle: { color: t.sub, fontSize: 13, lineHeight: 18 },
  });
