import { StyleSheet } from 'react-native';

import { ActionButton } from '@/ui/buttons/ActionButton';
import { HStack } from '@/ui/layout/HStack';

import { DELETE } from '../../tints';

interface SheetFooterProps {
  busy: boolean;
  saveTitle: string;
  onSave: () => void;
  /** Without it there is no delete button. */
  deleteTitle?: string;
  onDelete: () => void;
}

export function SheetFooter({ busy, saveTitle, onSave, deleteTitle, onDelete }: SheetFooterProps) {
  return (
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
  );
}

const styles = StyleSheet.create({ save: { flex: 1 } });
