import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';

import { useConfig } from '@/context/app';
import { useTheme } from '@/theme/current';
import { TextLink } from '@/ui/buttons/TextLink';
import { useOnReconnect } from '@/ui/data/useOnReconnect';
import { FeedbackState } from '@/ui/feedback/FeedbackState';
import { GlowSpinner } from '@/ui/feedback/GlowSpinner';
import { GridSkeleton } from '@/ui/feedback/GridSkeleton';
import { Icon } from '@/ui/Icon';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { FilterModal } from './drawer/FilterModal';
import { ShopHeader } from './ShopHeader';
import { ShopSortSheet } from './ShopSortSheet';
import { useShop, type Shop } from './useShop';
import { usePieceActions } from '../actions/usePieceActions';
import { PieceGrid } from '../grid/PieceGrid';
import { PieceScreen } from '../grid/PieceScreen';
import { useShowPrice } from '../prices';

/** The shop tab for users without the business portal. `category` is an id, or empty. */
export function ShopCatalog({ category }: { category: string }) {
  const priceVisible = useShowPrice(useConfig().feat('shop', 'price_display'));
  const shop = useShop(category, priceVisible);
  const { actions, bar, host } = usePieceActions('shop');
  const [columns, setColumns] = useState(2);
  const [overlay, setOverlay] = useState<'filters' | 'sort' | null>(null);
  const [categorySearch, setCategorySearch] = useState('');
  const close = () => setOverlay(null);

  // Scrolling does not retry a failed page; the button does.
  const onEndReached = () => void (shop.loadMoreError || shop.loadMore());
  // The gold colour can hide every loaded piece, and an empty grid has no end to scroll to.
  useEffect(() => {
    if (!shop.pieces.length) onEndReached();
  });

  return (
    <PieceScreen header={null} bar={bar} host={host}>
      <PieceGrid
        list="shop"
        pieces={shop.pieces}
        result={shop.firstPage?.query}
        actions={actions}
        priceVisible={priceVisible}
        columns={columns}
        onEndReached={onEndReached}
        header={
          <ShopHeader
            shop={shop}
            columns={columns}
            onColumns={setColumns}
            onFilters={() => setOverlay('filters')}
            onSort={() => setOverlay('sort')}
          />
        }
        empty={<NoProducts shop={shop} columns={columns} />}
        footer={shop.hasMore ? <LoadMore shop={shop} /> : null}
      />
      <FilterModal
        visible={overlay === 'filters'}
        onClose={close}
        shop={shop}
        categorySearch={categorySearch}
        onCategorySearch={setCategorySearch}
      />
      <ShopSortSheet
        visible={overlay === 'sort'}
        value={shop.sort}
        onChange={shop.setSort}
        onClose={close}
      />
    </PieceScreen>
  );
}

function NoProducts({ shop, columns }: { shop: Shop; columns: number }) {
  const { error, loading, hasMore, loadMoreError } = shop;
  if (error) return <FeedbackState error message={error} onRetry={shop.loadProducts} />;
  if (loadMoreError) return null;
  if (loading || hasMore) return <GridSkeleton cols={columns} count={8} pad={0} />;
  return (
    <FeedbackState
      icon="diamond-outline"
      title="No products match these filters."
      style={styles.empty}
    >
      {shop.activeCount ? <TextLink title="Clear Filters" onPress={shop.clearAll} /> : null}
    </FeedbackState>
  );
}

function LoadMore({ shop: { loadingMore, loadMoreError, loadMore } }: { shop: Shop }) {
  const { primary } = useTheme();
  useOnReconnect(loadMoreError !== null && loadMore);
  return (
    <View style={styles.footer}>
      {loadMoreError ? (
        <Text accessibilityRole="alert" variant="small" tone="danger" style={styles.error}>
          {loadMoreError}
        </Text>
      ) : null}
      <Touchable
        disabled={loadingMore}
        onPress={loadMore}
        style={[styles.more, { borderColor: primary }, loadingMore && styles.dimmed]}
      >
        {loadingMore ? <GlowSpinner aria-hidden size={16} color={primary} /> : null}
        <Text variant="body" tone="primary" weight="700">
          {loadingMore ? 'Loading…' : 'Load More'}
        </Text>
        {loadingMore ? null : <Icon name="chevron-down" size={16} color={primary} />}
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  empty: { paddingTop: 56 },
  footer: { alignItems: 'center', gap: 12, paddingTop: 12 },
  error: { textAlign: 'center' },
  more: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    minHeight: 48,
    paddingHorizontal: 28,
    borderWidth: 1,
    borderRadius: 24,
  },
  dimmed: { opacity: 0.6 },
});
