/*
 * Renders a hint when the search state has `isCut` set and nothing otherwise, so a list can keep
 * it as its footer all the time.
 */
import { StyleSheet } from 'react-native';

import { useStore } from '@/lib/store';
import { MORE_FOUND, type ExhibitionItem } from '@/screens/staffPieces';
import { Text } from '@/ui/Text';

import type { PieceSearch } from './pieceSearch';

/** A hint below the results when the server may have more. */
export const MoreFound = <Piece extends ExhibitionItem>(props: { search: PieceSearch<Piece> }) =>
  useStore(props.search.state).isCut ? (
    <Text variant="small" tone="sub" style={styles.more}>
      {MORE_FOUND}
    </Text>
  ) : null;

const styles = StyleSheet.create({ more: { paddingVertical: 10, textAlign: 'center' } });
