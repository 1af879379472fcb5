/*
 * Lists the pieces of a rail on a page of their own. The route brings `items`, a `query` or both:
 * the items fill the grid at once, and the query's result takes their place when it arrives. While
 * both are in play a line above the grid says that it is updating, and a failed request shows a
 * retry above whatever pieces are there. `usePieceActions` supplies the card actions along with
 * the bar and overlays that `PieceScreen` lays over the list.
 */
import { StyleSheet } from 'react-native';

import { useConfig } from '@/context/app';
import { asText } from '@/net/reading';
import { api } from '@/net/storefront';
import { useAccent, useTheme } from '@/theme/current';
import { useLoad } from '@/ui/data/useLoad';
import { useOnReconnect } from '@/ui/data/useOnReconnect';
import { GridSkeleton } from '@/ui/feedback/GridSkeleton';
import { InlineError } from '@/ui/feedback/InlineError';
import { Icon } from '@/ui/Icon';
import { useNav } from '@/ui/navigation/nav';
import type { ScreenProps } from '@/ui/navigation/routeTypes';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { LOAD_FAILED, readPieces, readProducts, readQuery } from './productList';
import { usePieceActions } from '../actions/usePieceActions';
import { GRID_MARGIN, PieceGrid } from '../grid/PieceGrid';
import { PieceScreen } from '../grid/PieceScreen';
import { HeaderActions } from '../HeaderActions';
import { useShowPrice } from '../prices';

/** A rail's "View all": shows `items` at once, and replaces them with the result of `query`. */
export function ProductListScreen({
  title = 'Products',
  query,
  items,
}: ScreenProps<'ProductList'>) {
  const nav = useNav();
  const { dark } = useTheme();
  const accent = useAccent();
  const { actions, bar, host } = usePieceActions('product_list');
  // The shop's switch is only the fallback: admins see prices regardless, and a user whose access
  // denies prices doesn't see them even when it is on.
  const priceVisible = useShowPrice(useConfig().feat('shop', 'price_display'));

  // Null means that there is nothing to request, and the page then lives on `items` alone.
  const filters = readQuery(query);
  // The filters are compared as JSON, so an equal object built anew by a later render doesn't
  // count as a change.
  const { data, error, reload, ...load } = useLoad(
    () => api.productList(filters ?? {}),
    [JSON.stringify(filters)],
    readProducts,
    { enabled: filters !== null, fallbackMessage: LOAD_FAILED },
  );
  // Passes `reload` only after a failure; otherwise the argument is false, so a reconnection
  // doesn't reload a good list.
  useOnReconnect(error !== null && reload);
  // Without a query there is nothing to wait for, so an empty list shows its notice and not the
  // skeleton.
  const loading = filters !== null && load.loading;
  // An empty result still replaces the items, because `??` falls back only on null or undefined.
  const pieces = data ?? readPieces(items);

  return (
    <PieceScreen
      title={asText(title)}
      subtitle={pieces.length ? `${pieces.length} designs` : undefined}
      right={
        <View style={styles.actions}>
          <HeaderActions
            gold={accent.gold}
            dark={dark}
            onWishlist={() => nav?.navigate('Main', { tab: 'wishlist' })}
            onCart={() => nav?.navigate('Cart')}
          />
        </View>
      }
      bar={bar}
      host={host}
    >
      {loading && pieces.length ? (
        <Text aria-live="polite" variant="small" tone="sub" style={styles.updating}>
          Updating products...
        </Text>
      ) : null}
      <InlineError
        message={error}
        action="Retry"
        label="Retry products"
        onAction={reload}
        style={styles.error}
      />
      <PieceGrid
        list="product_list"
        pieces={pieces}
        actions={actions}
        priceVisible={priceVisible}
        empty={
          loading ? (
            <GridSkeleton cols={2} count={6} pad={0} />
          ) : (
            <View style={styles.empty}>
              <Icon set="material" name="diamond-stone" size={42} color={accent.a(0.5)} />
              {error ? null : (
                <Text variant="body" tone="sub">
                  Nothing to show yet.
                </Text>
              )}
            </View>
          )
        }
      />
    </PieceScreen>
  );
}

const styles = StyleSheet.create({
  actions: { marginRight: 6 },
  updating: { paddingHorizontal: GRID_MARGIN, paddingBottom: 4 },
  error: { marginHorizontal: GRID_MARGIN },
  empty: { alignItems: 'center', gap: 12, paddingTop: 72 },
});
