/*
 * Collects a kind, a subject and an optional text, and sends them to the showroom. send checks the
 * form and hands it to useWrite, which runs sendRequest; the outcome comes back through the
 * callbacks as an alert, a cleared form or a reload. The busy flag of the write drives both the
 * form lock and the button's loading state.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { asRecord, asText, firstText } from '@/net/reading';
import { api } from '@/net/storefront';
import { showAlert } from '@/platform/alerts';
import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { unconfirmed } from '@/ui/data/unconfirmed';
import { Failure } from '@/ui/data/unwrap';
import { useWrite } from '@/ui/data/useWrite';
import { Field } from '@/ui/forms/Field';
import { FormLock } from '@/ui/forms/FormLock';
import { Icon } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';

import { REQUEST_KINDS, type RequestPrefill } from './request';
import { NEUTRAL } from '../tints';

type Form = Required<RequestPrefill>;

const note = (text: string) => showAlert('Request', text);

/** Resolves with the text to show. A stored request counts as sent, even without `success`. */
async function sendRequest({ kind, subject, body }: Form): Promise<string> {
  // Trimming happens on the way out, so the fields keep the text as it was typed.
  const response = await api.myRequestSend({ kind, subject: subject.trim(), body: body.trim() });
  if (!response.success && !response.request) {
    const reason = firstText(asRecord(response), 'error', 'message');
    throw new Failure(reason || 'Could not send — try again.', response);
  }
  return asText(response.answer) || 'Sent — the showroom’s reply will appear here.';
}

export function RequestForm({ prefill, reload }: { prefill: Form; reload: () => unknown }) {
  const theme = useTheme();
  const styles = useStyles(makeStyles);
  // prefill is read on the first render alone. The parent builds a new object on each of its
  // renders, and none of them overwrites what has been typed.
  const [form, setForm] = useState(prefill);
  const change = (fields: RequestPrefill) => setForm((old) => ({ ...old, ...fields }));
  const write = useWrite(sendRequest, {
    onDone: (answer) => {
      // The fields are cleared on success alone; after a failure the text stays, ready to be sent
      // again.
      setForm({ kind: '', subject: '', body: '' });
      note(answer);
      reload();
    },
    onFailed: note,
    unconfirmed: unconfirmed('the request', 'sent', 'at what you have asked'),
    onUnconfirmed: reload,
  });

  // A subject of nothing but spaces is refused, while the details may be empty. Just the presence
  // of a kind is tested, so a prefilled one without a chip passes.
  function send() {
    if (!form.kind) note('First choose what this is about.');
    else if (!form.subject.trim()) note('Write one line — what do you need?');
    else void write.run(form);
  }

  return (
    <FormLock busy={write.busy}>
      <HStack wrap gap={8}>
        {REQUEST_KINDS.map(({ key, label, icon }) => {
          // For a kind without a chip none is marked; tapping one replaces that kind.
          const selected = key === form.kind;
          return (
            <Touchable
              key={key}
              accessibilityState={{ selected }}
              onPress={() => change({ kind: key })}
              style={[styles.chip, selected && styles.selected]}
            >
              <Icon name={icon} size={16} color={selected ? theme.primary : NEUTRAL} />
              <Text variant="label" tone={selected ? 'ink' : 'sub'}>
                {label}
              </Text>
            </Touchable>
          );
        })}
      </HStack>
      <Field
        placeholder="One line — e.g. best rate for 18K yellow gold rings"
        autoCapitalize="sentences"
        value={form.subject}
        onChangeText={(subject) => change({ subject })}
      />
      <Field
        placeholder="Anything else to add? Write it here (optional)"
        multiline
        autoCapitalize="sentences"
        value={form.body}
        onChangeText={(body) => change({ body })}
        style={styles.details}
      />
      <ActionButton title="Send" icon="send" loading={write.busy} onPress={send} />
    </FormLock>
  );
}

/**
 * selected follows chip in the style array, so its border and background win. The fixed pale
 * background is for light themes; dark ones take the surface colour.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    chip: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 6,
      minHeight: 44,
      paddingHorizontal: 13,
      borderWidth: 1.2,
      borderRadius: 22,
      borderColor: t.line,
      backgroundColor: t.card,
    },
    selected: { borderColor: t.primary, backgroundColor: t.dark ? t.surface : '#fff8ec' },
    details: { height: 96, paddingTop: 12 },
  });
