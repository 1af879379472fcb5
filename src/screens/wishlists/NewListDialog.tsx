/*
 * Asks for the name and an optional description of a new wishlist and creates it on the server.
 * `useWrite` runs the request and supplies the busy state and the error text. On success the
 * fields are emptied and the dialog closes before the parent learns the new id.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { asId, asRecord, type Id } from '@/net/reading';
import { api } from '@/net/storefront';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { unconfirmed } from '@/ui/data/unconfirmed';
import { useWrite } from '@/ui/data/useWrite';
import { Field } from '@/ui/forms/Field';
import { FormLock } from '@/ui/forms/FormLock';
import { FormMessage } from '@/ui/forms/FormMessage';
import { dismissKeyboard } from '@/ui/keyboard';
import { HStack } from '@/ui/layout/HStack';
import { Dialog } from '@/ui/overlays/Dialog';

interface NewListDialogProps {
  visible: boolean;
  onClose: () => void;
  /** `id` is null if the response was lost: the list may have been created. */
  onCreated: (id: Id | null) => void;
}

export function NewListDialog({ visible, onClose, onCreated }: NewListDialogProps) {
  // Emptied only after a success, so a cancelled or failed attempt keeps the text while the
  // component stays mounted.
  const [name, setName] = useState('');
  const [description, setDescription] = useState('');
  const create = useWrite(api.createWishlist, {
    visible,
    unconfirmed: unconfirmed('the list', 'saved', 'at your wishlists'),
    // Leaves the dialog open with its message, while the parent can already refresh its lists.
    onUnconfirmed: () => onCreated(null),
    onDone: (response) => {
      setName('');
      setDescription('');
      onClose();
      // The id may be at the top level or inside `wishlist`: a response of { wishlist: { id: 7 } }
      // gives 7.
      onCreated(asId(response.id) ?? asId(asRecord(response.wishlist).id));
    },
  });
  // Both texts are trimmed before sending, and a name of only spaces sends nothing. A tap on the
  // backdrop just hides the keyboard, so it can't discard what was typed.
  return (
    <Dialog
      visible={visible}
      title="New Wishlist"
      closable={false}
      onClose={onClose}
      onBackdropPress={dismissKeyboard}
    >
      <FormLock busy={create.busy}>
        <Field
          placeholder="Wishlist name"
          autoCapitalize="words"
          value={name}
          onChangeText={setName}
        />
        <Field
          placeholder="Description (optional)"
          autoCapitalize="sentences"
          value={description}
          onChangeText={setDescription}
        />
      </FormLock>
      <FormMessage text={create.error ?? ''} />
      <HStack gap={10}>
        <ActionButton title="Cancel" variant="outline" onPress={onClose} style={styles.button} />
        <ActionButton
          title="Create"
          loading={create.busy}
          onPress={() => (name.trim() ? create.run(name.trim(), description.trim()) : undefined)}
          style={styles.button}
        />
      </HStack>
    </Dialog>
  );
}

const styles = StyleSheet.create({ button: { flex: 1 } });
