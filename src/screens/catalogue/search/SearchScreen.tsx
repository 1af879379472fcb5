/*
 * Puts the search screen together around one search object from useSearch, which the bar, the
 * suggestions, the chips and the empty state all read and call. A photo or a searchable text
 * brings up the grid of results; otherwise the recent and popular terms are offered. Tapped pieces
 * and suggested designs both open through the search's openProduct, and tapped terms go through
 * pick.
 */
import { StyleSheet } from 'react-native';

import { useConfig } from '@/context/app';
import { asText } from '@/net/reading';
import { api } from '@/net/storefront';
import { FeedbackState } from '@/ui/feedback/FeedbackState';
import { GridSkeleton } from '@/ui/feedback/GridSkeleton';
import { Icon } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import type { ScreenProps } from '@/ui/navigation/routeTypes';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { PhotoBanner, SearchBar } from './SearchBar';
import { isSearchable, type SearchResult } from './searchStore';
import { TermChips } from './TermChips';
import { useSearch, type Search } from './useSearch';
import { usePieceActions } from '../actions/usePieceActions';
import { PieceGrid } from '../grid/PieceGrid';
import { PieceScreen } from '../grid/PieceScreen';
import { useShowPrice } from '../prices';
import { SearchSuggestList } from '../suggest/SearchSuggestList';

/**
 * Takes no route params, so the tab starts without a query, unlike a Search route opened with q.
 */
export const SearchTab = () => <SearchScreen />;

/** Searches the storefront catalogue by text or by photo. */
export function SearchScreen({ q }: ScreenProps<'Search'>) {
  // The param is read as unknown input, because a route can be opened with something other than a
  // text.
  const search = useSearch(asText(q));
  const { actions, bar, host } = usePieceActions('search');
  const priceVisible = useShowPrice(useConfig().feat('search', 'price_display'));
  // photo is tested first below: while there is one, the grid stays even if the field is empty or
  // its text is too short to search. The onOpen must come after the spread of actions, or the
  // general one would replace it.
  const { text, photo, openProduct } = search;
  return (
    <PieceScreen header={null} bar={bar} host={host}>
      <SearchBar search={search} />
      {photo ? <PhotoBanner onClear={search.exitVisual} /> : null}
      {photo || isSearchable(text) ? (
        <PieceGrid
          list="search"
          pieces={search.results}
          result={search.searched}
          actions={{ ...actions, onOpen: ({ id }) => openProduct(id) }}
          priceVisible={priceVisible}
          renderBadge={renderMatchBadge}
          header={photo ? null : <Suggestions search={search} />}
          empty={<NoResults search={search} />}
        />
      ) : (
        <TermChips search={search} />
      )}
    </PieceScreen>
  );
}

/**
 * Left out for a photo, as the suggestions follow the typed text. A design without an id can't be
 * opened, so a tap on it does nothing. A filter isn't applied as such: its name is searched like a
 * term.
 */
function Suggestions({ search: { text, pick, openProduct } }: { search: Search }) {
  return (
    <View style={styles.suggestions}>
      <SearchSuggestList
        q={text}
        fetcher={api.searchSuggest}
        onDesign={({ id }) => id !== null && openProduct(id)}
        onTerm={pick}
        onFilter={({ name }) => pick(name)}
      />
    </View>
  );
}

/**
 * The order matters. While loading, neither an earlier error nor "no results" may show, and after
 * a failure an empty list doesn't mean that nothing was found.
 */
function NoResults({ search: { loading, error, photo, text, retry } }: { search: Search }) {
  if (loading) return <GridSkeleton cols={2} count={6} pad={0} />;
  if (error) return <FeedbackState error message={error} onRetry={retry} />;
  return photo ? (
    <FeedbackState
      icon="camera-outline"
      title="No similar pieces found"
      message="Try a clearer photo of the jewellery."
      style={styles.empty}
    />
  ) : (
    <FeedbackState
      icon="search-outline"
      title={`No results for “${text.trim()}”`}
      translateTitle={false}
      message="Try a different keyword or category."
      style={styles.empty}
    />
  );
}

/**
 * The similarity is already a percentage: 87.6 shows as "88% match". Results without one get no
 * badge, but a similarity of 0 does, hence the comparison with undefined.
 */
const renderMatchBadge = ({ similarity }: SearchResult) =>
  similarity === undefined ? null : (
    <View style={styles.badgeRow}>
      <HStack gap={3} style={styles.badge}>
        <Icon name="checkmark" size={11} color="#ffffff" />
        <Text style={styles.badgeText}>{`${Math.round(similarity)}% match`}</Text>
      </HStack>
    </View>
  );

/**
 * Uses no theme, so one set made at loading serves every render. The badge lets touches through to
 * the card beneath it.
 */
const styles = StyleSheet.create({
  suggestions: { marginTop: -4, marginBottom: 6 },
  empty: { paddingTop: 48 },
  // Centred between the card's checkbox and its heart.
  badgeRow: {
    position: 'absolute',
    top: 10,
    left: 0,
    right: 12,
    alignItems: 'center',
    pointerEvents: 'none',
  },
  badge: {
    paddingHorizontal: 6,
    paddingVertical: 3,
    borderRadius: 10,
    backgroundColor: 'rgba(24,20,14,0.72)',
  },
  badgeText: { color: '#ffffff', fontSize: 10, lineHeight: 14, fontWeight: '700' },
});
