/*
 * Shows the content of one named list: a head with totals, a card for each line and, while lines
 * are marked, the bulk bar. `useShownList` loads the lines and carries out the changes, while the
 * marks live in the parent and are changed through updater functions.
 */
import { ScrollView, StyleSheet } from 'react-native';

import type { NamedWishlist } from '@/context/shopping/types';
import type { PieceActions } from '@/screens/catalogue';
import { FeedbackState } from '@/ui/feedback/FeedbackState';
import { InlineError } from '@/ui/feedback/InlineError';
import { ListSkeleton } from '@/ui/feedback/ListSkeleton';
import { ON_DRAG } from '@/ui/keyboard';
import { SCREEN_MARGIN } from '@/ui/layout/Screen';

import { BulkBar } from './BulkBar';
import { EmptyList } from './EmptyList';
import { LineCard } from './LineCard';
import { ListHead } from './ListHead';
import { moveToCart, useShownList } from './useShownList';

interface ListContentProps {
  list: NamedWishlist;
  reloadLists: () => Promise<void>;
  actions: PieceActions;
  /** The keys of the marked lines. */
  marks: readonly string[];
  /**
   * Takes an updater instead of a new value, so that a change after an `await` starts from the
   * latest marks.
   */
  onMarks: (update: (marks: readonly string[]) => readonly string[]) => void;
  paddingBottom: number;
}

export function ListContent({
  list,
  reloadLists,
  actions,
  marks,
  onMarks,
  paddingBottom,
}: ListContentProps) {
  const shown = useShownList(list, reloadLists);
  const { lines, state, error, reload } = shown;
  if (state) {
    // A set `state` means that there are no lines to show yet. An error after that appears above
    // the lines, which stay visible.
    return error ? <FeedbackState state={state} onRetry={reload} /> : <ListSkeleton count={4} />;
  }

  // Keys without a matching line are ignored, so a leftover mark neither counts nor shows the bar.
  const marked = lines.filter(({ key }) => marks.includes(key));
  const mark = (key: string, isOn: boolean) =>
    onMarks((keys) => (isOn ? [...keys, key] : keys.filter((other) => other !== key)));
  const moveMarked = () => {
    moveToCart(marked);
    // The marks go at once, without waiting for the cart.
    onMarks(() => []);
  };
  const deleteMarked = async () => {
    const failed = await shown.remove(marked);
    // Lines that could not be removed stay marked for another try: with a, b and c marked and b
    // failing, only b remains.
    onMarks((keys) => keys.filter((key) => failed.includes(key)));
  };
  return (
    <>
      <ScrollView
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode={ON_DRAG}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={[styles.content, { paddingBottom }]}
      >
        {error ? <InlineError message={error} action="Retry" onAction={reload} /> : null}
        <ListHead shown={shown} />
        {lines.map((line) => (
          <LineCard
            key={line.key}
            line={line}
            shown={shown}
            actions={actions}
            marked={marks.includes(line.key)}
            onMark={(isOn) => mark(line.key, isOn)}
          />
        ))}
        {lines.length ? null : <EmptyList />}
      </ScrollView>
      {marked.length ? (
        <BulkBar lines={marked} onMoveToCart={moveMarked} onDelete={deleteMarked} />
      ) : null}
    </>
  );
}

const styles = StyleSheet.create({
  content: { gap: 12, paddingHorizontal: SCREEN_MARGIN, paddingTop: 8 },
});
