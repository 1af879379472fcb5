import { useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

import type { NamedWishlist, PieceLike } from '@/context/shopping/types';
import {
  saveToNewList,
  loadPickerLists,
  usePicker,
  useWishlist,
} from '@/context/shopping/wishlist';
import { asRecord, asText } from '@/net/reading';
import type { AppTheme } from '@/theme/build';
import { useTheme } from '@/theme/current';
import { lightCardTheme } from '@/theme/lightCardTheme';

import { Dialog } from './Dialog';
import { showToast } from './Toast';
import { unconfirmed } from '../data/unconfirmed';
import { useWrite } from '../data/useWrite';
import { FeedbackState } from '../feedback/FeedbackState';
import { Field } from '../forms/Field';
import { FormLock } from '../forms/FormLock';
import { Icon } from '../Icon';
import { Text } from '../Text';
import { Touchable } from '../Touchable';

const ORANGE = '#E07820';
const CREAM = '#FFFBF4';
/** For the outcome of a save, which closes the picker. */
const REPORT = {
  unconfirmed: unconfirmed('the piece', 'saved', 'at your wishlists'),
  onFailed: () => showToast('This piece could not be saved to the list. Please try again.'),
};

/** Dialog for choosing which wishlist a piece is saved to; it can open over any screen. */
export function SavePicker() {
  const { piece } = usePicker();
  return piece == null ? null : <OpenPicker piece={piece} />;
}

function OpenPicker({ piece }: { piece: PieceLike }) {
  const { loading, error } = usePicker();
  const { lists, promptSave } = useWishlist();
  const theme: AppTheme = { ...lightCardTheme(useTheme()), card: CREAM };
  const close = () => promptSave(null);
  const { name, title } = asRecord(piece);
  const subtitle = asText(name) || asText(title);

  return (
    <Dialog
      visible
      title="Save to wishlist"
      theme={theme}
      onClose={close}
      onBackdropPress={close}
      footer={<NewList piece={piece} theme={theme} />}
      style={styles.content}
    >
      {subtitle ? (
        <Text variant="small" numberOfLines={1} translate={false} style={styles.piece}>
          {subtitle}
        </Text>
      ) : null}
      {!lists.length && (loading || error !== null) ? (
        <FeedbackState
          state={loading ? { loading } : { error: true, message: error ?? '' }}
          onRetry={loadPickerLists}
          color={ORANGE}
          ink={theme.ink}
          muted={theme.sub}
        />
      ) : (
        <ScrollView nestedScrollEnabled style={styles.lists}>
          {lists.map((list) => (
            <ListRow key={list.id} list={list} piece={piece} />
          ))}
        </ScrollView>
      )}
    </Dialog>
  );
}

function ListRow({ list, piece }: { list: NamedWishlist; piece: PieceLike }) {
  const { saveTo } = useWishlist();
  const { run } = useWrite(() => saveTo(list.id, piece), REPORT);
  return (
    <Touchable onPress={() => run()} style={styles.row}>
      <Icon name="heart-outline" size={20} color={ORANGE} />
      <Text numberOfLines={1} translate={false} style={styles.name}>
        {list.name}
      </Text>
      <Text variant="small" style={styles.count}>
        {list.item_count ?? ''}
      </Text>
    </Touchable>
  );
}

function NewList({ piece, theme }: { piece: PieceLike; theme: AppTheme }) {
  const [name, setName] = useState('');
  const isBlank = !name.trim();
  const { run, busy } = useWrite(() => saveToNewList(name, piece), {
    ...REPORT,
    onDone: () => setName(''),
  });
  const save = () => void (isBlank || run());
  return (
    <FormLock busy={busy}>
      <Field
        theme={theme}
        placeholder="New wishlist name"
        autoCapitalize="sentences"
        returnKeyType="done"
        value={name}
        onChangeText={setName}
        onSubmitEditing={save}
        right={
          <Touchable
            accessibilityLabel="Make this wishlist"
            disabled={isBlank}
            onPress={save}
            style={[styles.add, isBlank && styles.disabled]}
          >
            <Icon name="add" size={22} color="#17243f" />
          </Touchable>
        }
      />
    </FormLock>
  );
}

const styles = StyleSheet.create({
  content: { gap: 6, paddingBottom: 12 },
  piece: { color: '#5b6472' },
  lists: { maxHeight: 260 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 52 },
  name: { flex: 1, fontSize: 15.5, lineHeight: 22, color: '#17243f' },
  count: { color: '#5b6472' },
  add: {
    width: 48,
    height: 40,
    marginRight: -6,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
    backgroundColor: ORANGE,
  },
  disabled: { opacity: 0.5 },
});
