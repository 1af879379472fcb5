import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { useSession } from '@/context/app';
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
import { useBackOrTab } from '@/ui/navigation/tabSwitch';
import { View } from '@/ui/View';

import { Act } from './Act';
import { ListContent } from './ListContent';
import { NewListDialog } from './NewListDialog';
import { readList } from './wishlist';

export const WishlistCollections = () =>
  useSession().isAuthed ? <NamedLists /> : <SignInPrompt />;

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

function NamedLists() {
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
  const [selectedId, setSelectedId] = useState<Id | null>(null);
  const [marks, setMarks] = useState<readonly string[]>([]);
  const [creating, setCreating] = useState(false);

  const selected = lists?.find(({ id }) => String(id) === String(selectedId)) ?? lists?.[0];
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
      {lists && selected ? (
        <>
          <View style={styles.chips}>
            <ChipRow inset={SCREEN_MARGIN}>
              {lists.map(({ id, name, item_count }) => (
                <Chip
                  key={id}
                  icon="diamond-outline"
                  label={name}
                  translate={false}
                  active={id === selected.id}
                  onPress={() => select(id)}
                >
                  <Badge text={String(item_count)} style={styles.count} />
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
          <ListContent
            key={selected.id}
            list={selected}
            pieces={pieces}
            marks={marks}
            onMarks={setMarks}
          />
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
      {pieces.bar}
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
