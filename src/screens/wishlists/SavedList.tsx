/*
 * Lists the saved pieces in cards that hold only the piece itself and the copy action, without the
 * quantity, remark and bulk controls of a named list. The parent loads the pieces and passes them
 * in with their error and reload function.
 */
import { StyleSheet } from 'react-native';

import type { PieceActions } from '@/screens/catalogue';
import { Group } from '@/ui/a11y/Group';
import { FeedbackState } from '@/ui/feedback/FeedbackState';
import { InlineError } from '@/ui/feedback/InlineError';
import { ListSkeleton } from '@/ui/feedback/ListSkeleton';
import { Card } from '@/ui/layout/Card';
import { SCREEN_MARGIN } from '@/ui/layout/Screen';
import { List } from '@/ui/lists/List';

import { EmptyList } from './EmptyList';
import { CopyToList, LinePiece, PADDING } from './LineCard';
import type { SavedPieces } from './useSavedPieces';
import { itemName } from './wishlist';

interface SavedListProps {
  saved: SavedPieces;
  actions: PieceActions;
  paddingBottom: number;
}

/** The user's saved pieces, which can be opened, removed and copied to a named list. */
export function SavedList({
  saved: { lines, error, reload },
  actions,
  paddingBottom,
}: SavedListProps) {
  if (!lines) {
    // Missing lines mean that nothing has loaded yet, unlike an empty array, which leads to the
    // empty message below.
    return error ? (
      <FeedbackState error message={error} onRetry={reload} />
    ) : (
      <ListSkeleton count={4} />
    );
  }
  // A failed reload keeps the earlier lines and puts the error above them.
  return (
    <List
      data={lines}
      keyExtractor={({ key }) => key}
      renderItem={({ item }) => (
        <Group name={itemName(item)} style={styles.row}>
          <Card style={styles.card}>
            <LinePiece line={item} actions={actions} />
            <CopyToList line={item} />
          </Card>
        </Group>
      )}
      ListHeaderComponent={
        error ? <InlineError message={error} action="Retry" onAction={reload} /> : null
      }
      ListEmptyComponent={<EmptyList />}
      contentContainerStyle={{ ...styles.content, paddingBottom }}
    />
  );
}

/**
 * The gap between cards is part of each row, as bottom padding.
 */
const styles = StyleSheet.create({
  content: { paddingHorizontal: SCREEN_MARGIN, paddingTop: 8 },
  row: { paddingBottom: 12 },
  card: { gap: 8, padding: PADDING },
});
