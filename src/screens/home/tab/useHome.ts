import { useMemo } from 'react';

import { useSession } from '@/context/app';
import { readShopPiece } from '@/net/piece';
import { wl } from '@/net/portal';
import { asList, asRecord, asText, firstFilled, firstText, type Fields } from '@/net/reading';
import { api } from '@/net/storefront';
import { useLoad } from '@/ui/data/useLoad';
import { useOnReconnect } from '@/ui/data/useOnReconnect';

import { fillRails, inPortalCurrency, readRecommended, readStock, readSuggestions } from './rails';
import { DEFAULT_CATEGORIES, readCategory } from '../categories';
import { readHomeContent } from '../content';

const NO_CONTENT = readHomeContent({});

const countOf =
  (...fields: string[]) =>
  (response: Fields) =>
    asList(firstFilled(response, ...fields)).length;

/** The requests are independent: none waits for another, and a failed one keeps its last result. */
export function useHome(portalSymbol: string) {
  const { user } = useSession();
  const customer = firstText(asRecord(user), 'ledger_name', 'display_name', 'name');

  const home = useLoad(() => api.home(), [], readHomeContent);
  const categories = useLoad(
    () => api.categories(),
    [],
    (response) => asList(firstFilled(response, 'categories', 'data')),
  );
  const orders = useLoad(() => api.orders(), [], countOf('orders', 'data'));
  const wishlist = useLoad(() => api.wishlist(), [], countOf('items', 'wishlist', 'data'));
  const recommended = useLoad(() => api.recommendForYou(), [], readRecommended);
  const suggestions = useLoad(
    () => api.buyingSuggestion(customer, 20),
    [customer],
    readSuggestions,
    { enabled: customer !== '' },
  );
  const newest = useLoad(() => wl('stock?has_image=1&sort=newest&limit=24'), [], readStock);

  const content = home.data ?? NO_CONTENT;
  const { featured } = content;

  // Without `useMemo`, both would be rebuilt whenever another rail arrives, and their cards would
  // re-render.
  const featuredPieces = useMemo(() => asList(featured, readShopPiece), [featured]);
  const newestPieces = useMemo(
    () => inPortalCurrency(newest.data, portalSymbol),
    [newest.data, portalSymbol],
  );

  const loads = [home, categories, orders, wishlist, recommended, suggestions, newest];
  const failed = loads.filter(({ error }) => error !== null);
  useOnReconnect(failed.length > 0 && (() => Promise.all(failed.map(({ reload }) => reload()))));

  // After a failed refresh the categories are unknown, but even a failed home response may list them.
  const listed = [
    categories.error === null ? categories.data : [],
    home.error === null ? content.categories : asList(asRecord(home.errorResponse).categories),
  ].find((list) => list?.length);

  return {
    content,
    categories: listed?.map(readCategory) ?? DEFAULT_CATEGORIES,
    counts: {
      orders: shownCount(orders),
      wishlist: shownCount(wishlist),
      offers: shownCount({ ...home, data: home.data?.offerCount }),
      rewards: asText(asRecord(user).reward_points) || 0,
    },
    rails: fillRails({
      ...suggestions.data,
      recommended: recommended.data,
      featured: featuredPieces,
      newest: newestPieces,
    }),
    /** What is loading for the first time and needs a placeholder. */
    pending: {
      content: isFirstLoad(home),
      recommended: isFirstLoad(recommended),
      suggestions: customer !== '' && isFirstLoad(suggestions),
    },
    refresh: async () => {
      void recommended.reload();
      void newest.reload();
      await Promise.all([home.reload(), orders.reload(), wishlist.reload(), categories.reload()]);
    },
  };
}

/** Undefined if the request failed without an earlier result; 0 while it is loading. */
const shownCount = ({ data, error }: { data: number | undefined; error: string | null }) =>
  data ?? (error === null ? 0 : undefined);

const isFirstLoad = ({ loading, data }: { loading: boolean; data: unknown }) =>
  loading && data === undefined;

export type Home = ReturnType<typeof useHome>;
