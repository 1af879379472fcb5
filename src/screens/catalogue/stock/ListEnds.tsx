/** What stands where pieces end or are missing. */
import { StyleSheet } from 'react-native';

import type { PageState } from '@/screens/business';
import { StateCard } from '@/screens/business';
import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { groupNumber } from '@/theme/money';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { useOnReconnect } from '@/ui/data/useOnReconnect';
import { GlowSpinner } from '@/ui/feedback/GlowSpinner';
import { Icon } from '@/ui/Icon';
import { useNav } from '@/ui/navigation/nav';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { activeFilterCount, DEFAULT_STOCK_FILTERS } from './filters';
import type { PieceList } from './pieceList';
import type { Saved } from './useSaved';
import type { Stock } from './useStock';

/** The line over the pieces that says how many there are. */
export function StockCount({ found }: { found: PieceList }) {
  const { sub } = useTheme();
  const styles = useStyles(makeStyles);
  const { loading, pieces, total, prices } = found;
  // A load counts as the first one while there are no pieces yet. Then the text replaces the
  // count; a later load keeps the count and adds a small spinner. Loading with 0 pieces reads
  // "Loading your collection…", loading with 24 of 130 reads "130 pieces" plus the spinner, and a
  // finished load with none reads "0 pieces".
  const isFirst = loading && !pieces.length;
  return (
    <View aria-live="polite" style={styles.count}>
      <Text style={styles.note}>
        {isFirst
          ? 'Loading your collection…'
          : `${groupNumber(total)} pieces${prices ? '' : ' · prices on request'}`}
      </Text>
      {loading && !isFirst ? <GlowSpinner size={14} color={sub} /> : null}
    </View>
  );
}

interface NoPiecesProps {
  stock: Stock;
  found: PieceList;
  saved: Saved | null;
  state: PageState | null;
  onRetry: () => unknown;
}

/**
 * The order of the checks matters: a page state wins over everything, then loading shows a
 * spinner, and only then is the list treated as truly empty. Swapping the last two would claim
 * that nothing matches while the answer is still on its way.
 */
export function NoPieces({ stock, found, saved, state, onRetry }: NoPiecesProps) {
  const nav = useNav();
  const theme = useTheme();
  const styles = useStyles(makeStyles);
  if (state) {
    const ask = () => nav?.navigate('MyRequests', { kind: 'ledger' });
    return <StateCard state={state} onRetry={onRetry} onRequest={ask} />;
  }
  if (found.loading) {
    return <GlowSpinner size="large" color={theme.gold} style={styles.spinner} />;
  }
  // Null `saved` or absent `ids` gives `undefined`, which is not 0, so the wishlist message needs
  // a list that is present and empty.
  const isUnused = saved?.ids?.length === 0;
  // With no active filter there is nothing to clear, so the button is left out. An empty wishlist
  // takes precedence, as clearing filters would not fill it.
  const canClear = activeFilterCount(stock.filters, stock.allowed) > 0;
  return (
    <View style={styles.empty}>
      <Icon name={isUnused ? 'heart-outline' : 'search-outline'} size={32} color={theme.gold} />
      <Text style={styles.message}>
        {isUnused
          ? 'Your wishlist is empty. Tap the heart on a piece to save it here.'
          : 'No pieces match these filters.'}
      </Text>
      {isUnused ? (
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
 * The last line compares loaded pieces with the total: 24 of 130 reads "Showing 24 of 130 pieces",
 * and 130 of 130 reads "All 130 pieces shown". Using `>=` also covers a total that is lower than
 * the number loaded.
 */
export function StockFooter({ found, onRetry }: { found: PieceList; onRetry: () => unknown }) {
  const { sub } = useTheme();
  const styles = useStyles(makeStyles);
  const { growing, stuck, pieces, total } = found;
  // Passes `false` unless loading got stuck, so there is no retry to run in the normal case. The
  // button below uses the same callback.
  useOnReconnect(stuck && onRetry);
  return (
    <View style={styles.footer}>
      {growing ? <GlowSpinner color={sub} /> : null}
      {stuck ? (
        <ActionButton title="Couldn't load - try again" variant="outline" onPress={onRetry} />
      ) : null}
      <Text style={styles.note}>
        {pieces.length >= total
          ? `All ${groupNumber(total)} pieces shown`
          : `Showing ${groupNumber(pieces.length)} of ${groupNumber(total)} pieces`}
      </Text>
    </View>
  );
}

/**
 * The minimum height of the count line exceeds both the 18 of its text and the 14 of the spinner,
 * so at normal text size the pieces below don't shift when the spinner comes and goes.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    count: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 20, marginTop: 12 },
    note: { color: t.sub, fontSize: 13, lineHeight: 18 },
    spinner: { alignSelf: 'center', marginTop: 56 },
    empty: { alignItems: 'center', gap: 14, paddingVertical: 48, paddingHorizontal: 16 },
    message: { color: t.ink, fontSize: 15, lineHeight: 22, textAlign: 'center', maxWidth: 360 },
    footer: { alignItems: 'center', gap: 12, paddingVertical: 14 },
  });
