import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { editsOf } from '@/lib/edits';
import { showAlert } from '@/platform/alerts';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { unconfirmed } from '@/ui/data/unconfirmed';
import { Field } from '@/ui/forms/Field';
import { FormLock } from '@/ui/forms/FormLock';
import { LabelledField } from '@/ui/forms/Labelled';
import { HStack } from '@/ui/layout/HStack';
import { View } from '@/ui/View';

import type { BusinessProfile, Edits, ProfileChangeRequest } from './profile';
import { KV, Section } from '../kit/blocks';
import { NeutralButton, RowLink } from '../kit/controls';
import { usePortalPost } from '../kit/usePortalPost';

const MULTILINE = ['address', 'bank_address1'];

/** Call it in the screen: the form unmounts when a reload fails, and its text has to survive. */
export function useChangeRequest(onSent: () => unknown) {
  /** Null while not editing. */
  const [edits, setEdits] = useState<Edits | null>(null);
  const [note, setNote] = useState('');
  const post = usePortalPost('business-profile', {
    unconfirmed: unconfirmed('the change', 'sent', 'for a pending change here'),
    onUnconfirmed: onSent,
  });

  const send = async ({ details }: BusinessProfile) => {
    const stored = Object.fromEntries(details.map(({ key, value }) => [key, value]));
    const changes = editsOf(stored, edits ?? {});
    if (!Object.keys(changes).length) return showAlert('No changes', 'Edit a field first.');
    if (!(await post.run({ changes, note } satisfies ProfileChangeRequest))) return;
    showAlert('Sent for review', 'Our team will update your records and let you know.');
    setEdits(null);
    setNote('');
    void onSent();
  };

  return { edits, setEdits, note, setNote, send, busy: post.busy };
}

interface ContactDetailsProps {
  business: BusinessProfile;
  request: ReturnType<typeof useChangeRequest>;
}

export function ContactDetails({ business, request }: ContactDetailsProps) {
  const { edits, setEdits, busy } = request;
  const requestChange = (
    <RowLink
      title="Request change"
      accessibilityLabel="Request business details change"
      onPress={() => setEdits({})}
    />
  );
  return (
    <Section
      title="Contact, tax & bank details"
      right={business.mayChange && !edits ? requestChange : null}
      index={2}
    >
      {edits ? (
        <FormLock busy={busy}>
          <View style={styles.form}>
            {business.details.map(({ key, label, value }) => (
              <LabelledField
                key={key}
                label={label}
                multiline={MULTILINE.includes(key)}
                value={edits[key] ?? value}
                onChangeText={(text) => setEdits((typed) => ({ ...typed, [key]: text }))}
                style={MULTILINE.includes(key) && styles.multiline}
              />
            ))}
            <Field
              placeholder="Note for our team (optional)"
              autoCapitalize="sentences"
              autoCorrect
              value={request.note}
              onChangeText={request.setNote}
            />
            <HStack gap={10}>
              <NeutralButton title="Cancel" onPress={() => setEdits(null)} />
              <ActionButton
                title={busy ? 'Sending…' : 'Send for review'}
                onPress={() => request.send(business)}
                style={styles.send}
              />
            </HStack>
          </View>
        </FormLock>
      ) : (
        business.details.map(({ key, label, value }) => <KV key={key} k={label} v={value} />)
      )}
    </Section>
  );
}

const styles = StyleSheet.create({
  form: { gap: 12, marginTop: 6 },
  multiline: { height: 88, paddingVertical: 12 },
  send: { flex: 1 },
});
