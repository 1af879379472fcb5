/*
 * Lets staff find a piece by text or scan, then shows that piece's documents inside the same
 * route. While `piece` is null the search is rendered; once it is set, PieceView takes its place.
 * The search hook lives above both views, so closing a piece returns to the same search state. The
 * certificates hook also runs in both cases and reports each finished upload to
 * `search.raiseCount`.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { useStore } from '@/lib/store';
import { asList } from '@/net/reading';
import { messageOf } from '@/net/result';
import { api } from '@/net/storefront';
import { readExhibitionItem, type ExhibitionItem } from '@/screens/staffPieces';
import { ON_DRAG } from '@/ui/keyboard';
import { useBottomInset } from '@/ui/layout/insets';
import { Screen, SCREEN_MARGIN } from '@/ui/layout/Screen';
import { List } from '@/ui/lists/List';
import type { ScreenProps } from '@/ui/navigation/routeTypes';
import { useBackOrMain } from '@/ui/navigation/useBackOrMain';
import { View } from '@/ui/View';

import { PieceView } from './PieceView';
import { useCertificates } from './useCertificates';
import { MoreFound } from '../search/MoreFound';
import { NoPieces } from '../search/NoPieces';
import { PieceRow } from '../search/PieceRow';
import { MAX_FOUND, usePieceSearch, type Finder } from '../search/pieceSearch';
import { SearchRow } from '../search/SearchRow';

const findPieces: Finder<ExhibitionItem> = async (text) => {
  const response = await api.exhibitionProducts(text);
  if (!response.success) {
    // A refused search becomes an error text with no pieces, so the empty state can offer a retry
    // instead of claiming that nothing matched.
    return { pieces: [], error: messageOf(response, 'The search failed. Please try again.') };
  }
  const pieces = asList(response.items, readExhibitionItem);
  // A full result is taken as a sign that there may be more: exactly MAX_FOUND pieces set `isCut`,
  // even if no others exist.
  return { pieces, error: null, isCut: pieces.length >= MAX_FOUND };
};

export function ItemCertificatesScreen({ item }: ScreenProps<'ItemCertificates'>) {
  const goBack = useBackOrMain();
  const bottom = useBottomInset();
  const search = usePieceSearch(findPieces);
  const { pieces, counts } = useStore(search.state);
  // The initializer runs on the first render only, so a later change of `item` doesn't open
  // another piece.
  const [piece, setPiece] = useState(() => readExhibitionItem(item));
  // Must stay above the early return, because hooks have to run in the same order on every render.
  // A null piece switches the loading off.
  const documents = useCertificates(piece, search.raiseCount);

  // Back only closes the piece. Even one that came with the route leads to the search, not to the
  // previous screen.
  if (piece) return <PieceView piece={piece} documents={documents} onBack={() => setPiece(null)} />;
  return (
    <Screen
      title="Item Certificates"
      subtitle="Scan or search a piece"
      onBack={goBack}
      scroll={false}
    >
      <View style={styles.controls}>
        <SearchRow
          search={search}
          placeholder="Scan / type code, certificate, design…"
          // Opening the previously scanned piece could file a certificate under the wrong one.
          onScanned={(scanned) => scanned.isCurrent && setPiece((open) => open ?? scanned.piece)}
        />
      </View>
      <List
        data={pieces}
        keyExtractor={({ id }) => String(id)}
        keyboardDismissMode={ON_DRAG}
        renderItem={({ item: found }) => (
          <PieceRow
            piece={found}
            certificates={counts[found.id] ?? 0}
            badgeIcon="document-text-outline"
            onPress={() => setPiece(found)}
          />
        )}
        ListFooterComponent={<MoreFound search={search} />}
        ListEmptyComponent={
          <NoPieces
            search={search}
            icon="scan-outline"
            title="Scan or search a piece"
            message="Open a piece to see and upload its certificates."
          />
        }
        contentContainerStyle={{ paddingHorizontal: SCREEN_MARGIN, paddingBottom: bottom + 12 }}
      />
    </Screen>
  );
}

const styles = StyleSheet.create({
  controls: { paddingHorizontal: SCREEN_MARGIN, paddingTop: 4, paddingBottom: 12 },
});
