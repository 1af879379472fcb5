/*
 * Offers two ways into the same search: typed text goes to `setText`, and a scanned code goes to
 * `searchCode`, whose result is handed to `onScanned`. The text lives in the search's store, and
 * only whether the camera is open is kept here.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { useStoreSlice } from '@/lib/store';
import { allowScanning } from '@/screens/scanning';
import type { ExhibitionItem } from '@/screens/staffPieces';
import { useTheme } from '@/theme/current';
import { IconButton } from '@/ui/buttons/IconButton';
import { SearchField } from '@/ui/forms/Field';
import { HStack } from '@/ui/layout/HStack';
import { View } from '@/ui/View';

import { CodeCamera } from './CodeCamera';
import type { PieceSearch, Scanned } from './pieceSearch';

interface SearchRowProps<Piece extends ExhibitionItem> {
  search: PieceSearch<Piece>;
  placeholder: string;
  /**
   * Called when the search for a scanned code has finished, which may be after the user has moved
   * on, so check `isCurrent` before acting on it.
   */
  onScanned: (scanned: Scanned<Piece>) => void;
}

/** The search field with its scan button. */
export function SearchRow<Piece extends ExhibitionItem>(props: SearchRowProps<Piece>) {
  const { search, placeholder, onScanned } = props;
  const { primary } = useTheme();
  const text = useStoreSlice(search.state, (state) => state.text);
  const [isScanning, setScanning] = useState(false);

  // The camera opens only after access is granted; a refusal leaves it closed.
  const openScan = async () =>
    setScanning(await allowScanning('Allow camera access to scan a jewellery tag.'));

  // CodeCamera closes before it reports a code, so the search runs with the field visible again.
  return (
    <HStack gap={8}>
      <View style={styles.field}>
        <SearchField placeholder={placeholder} value={text} onChangeText={search.setText} />
      </View>
      <IconButton
        icon="qr-code-outline"
        label="Scan a tag"
        variant="raised"
        size={50}
        color={primary}
        onPress={openScan}
      />
      <CodeCamera
        visible={isScanning}
        onClose={() => setScanning(false)}
        onCode={(code) => void search.searchCode(code).then(onScanned)}
      />
    </HStack>
  );
}

const styles = StyleSheet.create({ field: { flex: 1 } });
