import { StyleSheet } from 'react-native';

import { ActionButton } from '@/ui/buttons/ActionButton';
import { FormMessage } from '@/ui/forms/FormMessage';
import { HStack } from '@/ui/layout/HStack';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { DELETE } from '../../tints';

export interface Note {
  text: string;
  failed?: boolean;
}

interface SheetFooterProps {
  note?: Note;
  busy: boolean;
  saveTitle: string;
  onSave: () => void;
  /** Without it there is no delete button. */
  deleteTitle?: string;
  onDelete: () => void;
}

/** The status line sits above the buttons, where it shows however far the form has scrolled. */
export function SheetFooter({
  note,
  busy,
  saveTitle,
  onSave,
  deleteTitle,
  onDelete,
}: SheetFooterProps) {
  return (
    <View style={styles.footer}>
      <FormMessage text={note?.failed ? note.text : ''} />
      {note && !note.failed ? (
        <Text aria-live="polite" variant="label" tone="primary" style={styles.note}>
          {note.text}
        </Text>
      ) : null}
      <HStack gap={10}>
        {deleteTitle ? (
          <ActionButton
            title={deleteTitle}
            variant="outline"
            color={DELETE}
            disabled={busy}
            onPress={onDelete}
          />
        ) : null}
        <ActionButton title={saveTitle} loading={busy} onPress={onSave} style={styles.save} />
      </HStack>
    </View>
  );
}

const styles = StyleSheet.create({
  footer: { gap: 10 },
  note: { textAlign: 'center' },
  save: { flex: 1 },
});
