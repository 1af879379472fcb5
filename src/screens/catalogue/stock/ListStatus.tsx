/** The stock list's count line, empty state and footer. */
import { StyleSheet } from 'react-native';

import { useTheme } from '@/theme/current';
import { groupNumber } from '@/theme/money';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { useOnReconnect } from '@/ui/data/useOnReconnect';
import { GlowSpinner } from '@/ui/feedback/GlowSpinner';
import { Icon } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { useNav } from '@/ui/navigation/nav';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { activeFilterCount, DEFAULT_STOCK_FILTERS } from './filters';
import type { PieceList } from './pieceList';
import type { Saved } from './useSaved';
import type { Stock } from './useStock';

/**
 * Reports progress and size in one line that screen readers announce politely when it changes. The
 * note about prices on request is added when `prices` is falsy.
 */
export function StockCount({ result }: { result: PieceList }) {
  const { sub } = useTheme();
  const { loading, pieces, total, prices } = result;
  // Pieces already on hand mean that this is a reload, so their count stays readable beside a
  // spinner. With none, the total says nothing useful yet and the loading text stands in for it.
  const isFirstLoad = loading && !pieces.length;
  return (
    <HStack aria-live="polite" gap={8} style={styles.count}>
      <Text variant="small" tone="sub">
        {isFirstLoad
          ? 'Loading your collection…'
          : `${groupNumber(total)} pieces${prices ? '' : ' · prices on request'}`}
      </Text>
      {loading && !isFirstLoad ? <GlowSpinner size={14} color={sub} /> : null}
    </HStack>
  );
}

interface NoPiecesProps {
  stock: Stock;
  result: PieceList;
  saved: Saved | null;
}

/**
 * Expects to be shown when the result has no pieces; it does not check that itself. Loading is
 * tested first, so neither empty message appears before the answer is in.
 */
export function NoPieces({ stock, result, saved }: NoPiecesProps) {
  const nav = useNav();
  const theme = useTheme();
  if (result.loading) {
    return <GlowSpinner size="large" color={theme.primary} style={styles.spinner} />;
  }
  // True only for a wishlist whose `ids` exist and have length 0. Outside the wishlist `saved` is
  // null, the comparison is `undefined === 0`, and the message about filters is used.
  const isWishlistEmpty = saved?.ids?.length === 0;
  // Counts under the user's permissions, as the toolbar does, so the button appears when the
  // toolbar shows a filter count too. Pressing it sets the default filters on the stock directly,
  // without the draft of the filter sheet.
  const canClear = activeFilterCount(stock.filters, stock.allowed) > 0;
  return (
    <View style={styles.empty}>
      <Icon
        name={isWishlistEmpty ? 'heart-outline' : 'search-outline'}
        size={32}
        color={theme.primary}
      />
      <Text tone="ink" style={styles.message}>
        {isWishlistEmpty
          ? 'Your wishlist is empty. Tap the heart on a piece to save it here.'
          : 'No pieces match these filters.'}
      </Text>
      {isWishlistEmpty ? (
        <ActionButton title="Browse stock" onPress={() => nav?.navigate('Main', { tab: 'shop' })} />
      ) : canClear ? (
        <ActionButton
          title="Clear filters"
          variant="outline"
          onPress={() => stock.setFilters(DEFAULT_STOCK_FILTERS)}
        />
      ) : null}
    </View>
  );
}

/**
 * Stands under the loaded pieces and covers three cases: more pieces on the way, a failed page
 * with a retry button, and the running tally. The tally stays visible in all of them.
 */
export function StockFooter({ result, onRetry }: { result: PieceList; onRetry: () => unknown }) {
  const { sub } = useTheme();
  const { loadingMore, loadMoreFailed, pieces, total } = result;
  // Hands over the retry only after a failed page. Otherwise the argument is `false`, and a
  // reconnect has nothing to repeat.
  useOnReconnect(loadMoreFailed && onRetry);
  return (
    <View style={styles.footer}>
      {loadingMore ? <GlowSpinner color={sub} /> : null}
      {loadMoreFailed ? (
        <ActionButton title="Couldn't load - try again" variant="outline" onPress={onRetry} />
      ) : null}
      <Text variant="small" tone="sub">
        {pieces.length >= total
          ? `All ${groupNumber(total)} pieces shown`
          : `Showing ${groupNumber(pieces.length)} of ${groupNumber(total)} pieces`}
      </Text>
    </View>
  );
}

/**
 * These styles hold no colours, so they can be created once; the colours come from `tone` and the
 * theme in the components.
 */
const styles = StyleSheet.create({
  count: { minHeight: 20 },
  spinner: { alignSelf: 'center', marginTop: 56 },
  empty: { alignItems: 'center', gap: 14, paddingVertical: 48, paddingHorizontal: 16 },
  message: { fontSize: 15, lineHeight: 22, textAlign: 'center', maxWidth: 360 },
  footer: { alignItems: 'center', gap: 12, paddingVertical: 14 },
});
