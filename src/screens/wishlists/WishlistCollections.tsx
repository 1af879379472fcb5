/*
 * The wishlist screen: a row of chips picks either a named list or the saved pieces, and the part
 * below shows the choice. The lists and the saved pieces are loaded separately, and the first
 * selection waits until there is something to select. This component owns the selection and the
 * marks, because both the list content and the space for the bars at the bottom depend on them.
 * Creating a list or closing the picker reloads the lists.
 */
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';

import { useSession } from '@/context/app';
import { readList, usePicker } from '@/context/shopping/wishlist';
import { asList, type Id } from '@/net/reading';
import { api } from '@/net/storefront';
import { usePieceActions } from '@/screens/catalogue';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { IconButton } from '@/ui/buttons/IconButton';
import { useLoad } from '@/ui/data/useLoad';
import { FeedbackState } from '@/ui/feedback/FeedbackState';
import { InlineError } from '@/ui/feedback/InlineError';
import { ListSkeleton } from '@/ui/feedback/ListSkeleton';
import { Chip } from '@/ui/forms/Chip';
import { ChipRow } from '@/ui/forms/ChipRow';
import { Badge } from '@/ui/layout/Badge';
import { BottomOverlayContext, useBottomPadding } from '@/ui/layout/insets';
import { Screen, SCREEN_MARGIN } from '@/ui/layout/Screen';
import { useNav } from '@/ui/navigation/nav';
import { useBackOrTab } from '@/ui/navigation/tabSwitch';
import { View } from '@/ui/View';

import { Act } from './Act';
import { BULK_BAR_SPACE } from './BulkBar';
import { ListContent } from './ListContent';
import { NewListDialog } from './NewListDialog';
import { SavedList } from './SavedList';
import { useSavedPieces } from './useSavedPieces';

interface Props {
  /** Opens on the saved pieces instead of the first list. */
  showSaved: boolean;
}

/**
 * The split keeps the hooks of `NamedLists`, and with them its requests, from running before the
 * user has signed in.
 */
export const WishlistCollections = (props: Props) =>
  useSession().isAuthed ? <NamedLists {...props} /> : <SignInPrompt />;

function SignInPrompt() {
  const nav = useNav();
  return (
    <Screen header={null} style={styles.center}>
      <FeedbackState icon="heart-outline" title="Sign in to view wishlists">
        <ActionButton title="Sign In" onPress={() => nav?.navigate('Login')} />
      </FeedbackState>
    </Screen>
  );
}

/** The `selectedId` that stands for the saved pieces. */
const SAVED = 'saved pieces';

function NamedLists({ showSaved }: Props) {
  // Supplies the handlers for the piece cards, and also the bar and host that have to be rendered
  // once on this screen for them.
  const pieces = usePieceActions('wishlist');
  const goBack = useBackOrTab('home');
  const {
    data: lists,
    state,
    error,
    reload,
  } = useLoad(
    () => api.wishlists(),
    [],
    ({ wishlists }) => asList(wishlists, readList),
  );
  const saved = useSavedPieces();
  // Null until a first choice can be made; after that, a list's id or `SAVED`.
  const [selectedId, setSelectedId] = useState<Id | null>(null);
  // Held here rather than in `ListContent`, because the overlays below need to know whether the
  // bulk bar is showing.
  const [marks, setMarks] = useState<readonly string[]>([]);
  const [creating, setCreating] = useState(false);

  const hasSaved = !!saved.lines?.length;
  // Requires the saved pieces to have loaded: while they are missing, the comparison with 0 is
  // false, so the screen doesn't claim too early that there is nothing.
  const isEmpty = !lists?.length && saved.lines?.length === 0;
  // Only selected once, so that neither a tap on a heart nor a new list switches lists.
  const firstId = lists && (lists[0]?.id ?? (hasSaved ? SAVED : null));
  // Setting state during render makes React render again before anything is shown, so no wrong
  // list flashes up. The conditions must turn false once the state is set, or the renders would
  // never end.
  if (showSaved && selectedId !== SAVED) setSelectedId(SAVED);
  else if (selectedId === null && firstId != null) setSelectedId(firstId);
  // Undefined stands for the saved pieces. Ids are compared as text, so 7 matches "7", and an id
  // that is no longer among the lists falls back to the first one.
  const selected =
    selectedId === SAVED
      ? undefined
      : (lists?.find(({ id }) => String(id) === String(selectedId)) ?? lists?.[0]);

  // Reload when the picker closes: it may have added a piece or a list.
  const isPicking = usePicker().piece !== null;
  // The reload is the effect's cleanup: it does nothing when the picker opens and runs when
  // `isPicking` turns false.
  useEffect(() => (isPicking ? () => void reload() : undefined), [isPicking, reload]);

  // While lines of a named list are marked, the piece bar and host are given `BULK_BAR_SPACE` on
  // top of this, to clear the bulk bar: a padding of 34 becomes 104.
  const bottom = useBottomPadding();
  // Lets the last card scroll clear of what floats above it. With a bottom padding of 34 that is
  // 122, or 254 while pieces are selected and their bar needs room.
  const paddingBottom = bottom + (pieces.selectedCount ? 220 : 88);
  const openDialog = () => setCreating(true);
  const select = (id: Id) => {
    setSelectedId(id);
    // Marks are keys of lines in one list, so they mean nothing in the next.
    setMarks([]);
  };
  const showCreated = async (id: Id | null) => {
    // The reload has to come first: until the new list is among `lists`, selecting its id would
    // show the first list instead. Without an id, the selection stays as it is.
    await reload();
    if (id !== null) select(id);
  };
  // Loaded lists come before everything else, so a later error appears inline above them. Only
  // without them, or when all is empty, does the screen show the error, the skeleton or the
  // invitation to create a list, in that order. The key on `ListContent` gives each list fresh
  // state.
  return (
    <Screen
      title="My Wishlists"
      icon="sparkles"
      subtitle="Save & manage your dream collections"
      onBack={goBack}
      right={<Act icon="add" label="New" onPress={openDialog} style={styles.create} />}
      scroll={false}
    >
      {lists && !isEmpty ? (
        <>
          <View style={styles.chips}>
            <ChipRow inset={SCREEN_MARGIN}>
              {hasSaved ? (
                <Chip
                  icon="heart-outline"
                  label="Saved pieces"
                  active={!selected}
                  onPress={() => select(SAVED)}
                >
                  <Badge text={String(saved.lines?.length)} style={styles.count} />
                </Chip>
              ) : null}
              {lists.map(({ id, name, item_count }) => (
                <Chip
                  key={id}
                  icon="diamond-outline"
                  label={name}
                  translate={false}
                  active={id === selected?.id}
                  onPress={() => select(id)}
                >
                  {item_count === null ? null : (
                    <Badge text={String(item_count)} style={styles.count} />
                  )}
                </Chip>
              ))}
              <IconButton
                icon="ellipsis-horizontal"
                label="New wishlist"
                variant="round"
                size={44}
                iconSize={18}
                onPress={openDialog}
              />
            </ChipRow>
          </View>
          {error ? (
            <View style={styles.error}>
              <InlineError message={error} action="Retry" onAction={reload} />
            </View>
          ) : null}
          {selected ? (
            <ListContent
              key={selected.id}
              list={selected}
              reloadLists={reload}
              actions={pieces.actions}
              marks={marks}
              onMarks={setMarks}
              paddingBottom={paddingBottom}
            />
          ) : (
            <SavedList saved={saved} actions={pieces.actions} paddingBottom={paddingBottom} />
          )}
        </>
      ) : error ? (
        <FeedbackState error message={error} onRetry={reload} />
      ) : state ? (
        <ListSkeleton count={4} />
      ) : (
        <FeedbackState
          icon="heart-outline"
          title="No wishlists yet"
          message="Create a collection to start saving."
        >
          <ActionButton title="+ New Wishlist" onPress={openDialog} />
        </FeedbackState>
      )}
      <BottomOverlayContext value={selected && marks.length ? bottom + BULK_BAR_SPACE : bottom}>
        {pieces.bar}
        {pieces.host}
      </BottomOverlayContext>
      <NewListDialog
        visible={creating}
        onClose={() => setCreating(false)}
        onCreated={(id) => void showCreated(id)}
      />
    </Screen>
  );
}

/**
 * `create` stops the button from stretching, as `Act` would by default, so it keeps its own width
 * in the header.
 */
const styles = StyleSheet.create({
  center: { justifyContent: 'center' },
  create: { flexGrow: 0, marginRight: 8, paddingHorizontal: 10 },
  chips: { paddingBottom: 6 },
  count: { alignSelf: 'center', marginLeft: 8, paddingHorizontal: 7, paddingVertical: 1 },
  error: { paddingHorizontal: SCREEN_MARGIN },
});
