import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';

import { useSession } from '@/context/app';
import { getWishlist, readList, usePicker } from '@/context/shopping/wishlist';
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
import { Screen, SCREEN_MARGIN } from '@/ui/layout/Screen';
import { useNav } from '@/ui/navigation/nav';
import { useBackOrTab, type MainTabProps } from '@/ui/navigation/tabSwitch';
import { View } from '@/ui/View';

import { Act } from './Act';
import { ListContent } from './ListContent';
import { NewListDialog } from './NewListDialog';
import { SavedList } from './SavedList';
import { useSavedPieces } from './useSavedPieces';

type Props = Pick<MainTabProps, 'params'>;

export const WishlistCollections = ({ params }: Props) =>
  useSession().isAuthed ? <NamedLists params={params} /> : <SignInPrompt />;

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

/** Selects the saved pieces instead of a named list. */
const SAVED = 'saved pieces';

function NamedLists({ params }: Props) {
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
  const [selectedId, setSelectedId] = useState<Id | null>(null);
  const [marks, setMarks] = useState<readonly string[]>([]);
  const [creating, setCreating] = useState(false);

  const hasSaved = !!saved.lines?.length;
  const isLoaded = !!lists && (!!saved.lines || saved.error !== null);
  const isEmpty = !lists?.length && !hasSaved && saved.error === null;
  // Chosen once: a tap on a heart must not switch lists.
  if (isLoaded && !isEmpty && selectedId === null) {
    setSelectedId(hasSaved ? SAVED : (lists[0]?.id ?? SAVED));
  }
  // "View" after a tap on a heart leads here also while the tab is open.
  const [openedWith, setOpenedWith] = useState(params);
  if (params !== openedWith) {
    setOpenedWith(params);
    if (getWishlist().count) setSelectedId(SAVED);
  }
  const selected =
    selectedId === SAVED
      ? undefined
      : (lists?.find(({ id }) => String(id) === String(selectedId)) ?? lists?.[0]);

  // The picker may have added a piece to a list, or a list.
  const isPicking = usePicker().piece !== null;
  useEffect(() => (isPicking ? () => void reload() : undefined), [isPicking, reload]);

  const openDialog = () => setCreating(true);
  const select = (id: Id) => {
    setSelectedId(id);
    setMarks([]);
  };
  const showCreated = async (id: Id | null) => {
    await reload();
    if (id !== null) select(id);
  };
  return (
    <Screen
      title="My Wishlists"
      subtitle="Save & manage your dream collections"
      onBack={goBack}
      right={<Act icon="add" label="New" onPress={openDialog} style={styles.create} />}
      scroll={false}
    >
      {isLoaded && !isEmpty ? (
        <>
          <View style={styles.chips}>
            <ChipRow inset={SCREEN_MARGIN}>
              <Chip
                icon="heart-outline"
                label="Saved pieces"
                active={!selected}
                onPress={() => select(SAVED)}
              >
                {saved.lines ? (
                  <Badge text={String(saved.lines.length)} style={styles.count} />
                ) : null}
              </Chip>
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
            />
          ) : (
            <SavedList saved={saved} actions={pieces.actions} />
          )}
        </>
      ) : error ? (
        <FeedbackState error message={error} onRetry={reload} />
      ) : state || !isLoaded ? (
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
      {pieces.host}
      <NewListDialog
        visible={creating}
        onClose={() => setCreating(false)}
        onCreated={(id) => void showCreated(id)}
      />
    </Screen>
  );
}

const styles = StyleSheet.create({
  center: { justifyContent: 'center' },
  create: { flexGrow: 0, marginRight: 8, paddingHorizontal: 10 },
  chips: { paddingBottom: 6 },
  count: { alignSelf: 'center', marginLeft: 8, paddingHorizontal: 7, paddingVertical: 1 },
  error: { paddingHorizontal: SCREEN_MARGIN },
});
