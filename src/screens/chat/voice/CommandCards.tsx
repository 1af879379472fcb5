/*
 * Draws the cards of the voice command screen: the editable command, an error strip and the
 * confirmation of a pending action. The components hold no state; text, phase and intent come in
 * as props, and presses go back out through callbacks. CaptionedCard is the shared frame, which
 * the screen can also use for content of its own.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { joined } from '@/lib/text';
import { useTheme } from '@/theme/current';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { GlowSpinner } from '@/ui/feedback/GlowSpinner';
import { FormLock } from '@/ui/forms/FormLock';
import { Icon } from '@/ui/Icon';
import { Card } from '@/ui/layout/Card';
import { HStack } from '@/ui/layout/HStack';
import { Text } from '@/ui/Text';
import { TextInput } from '@/ui/TextInput';
import { View } from '@/ui/View';

import type { Phase } from './commandCenter';
import type { ActionIntent } from './intent';
import { timeText } from './when';

export function CaptionedCard({ caption, children }: { caption: string; children: ReactNode }) {
  return (
    <Card style={styles.card}>
      <Text variant="overline" tone="sub">
        {caption}
      </Text>
      {children}
    </Card>
  );
}

interface CommandCardProps {
  text: string;
  phase: Phase;
  onChange: (text: string) => void;
  onClear: () => void;
  onSend: () => unknown;
}

/**
 * While busy, the text is locked and a spinner takes the place of Send, so the same command can't
 * be sent twice. Clear stays pressable in every phase, so onClear has to cope with a command that
 * is still running.
 */
export function CommandCard({ text, phase, onChange, onClear, onSend }: CommandCardProps) {
  const { ink, faint, line, input, primary, onPrimary } = useTheme();
  // The phases in which a request is being worked on; in the others the text can be edited and
  // sent.
  const busy = phase === 'understanding' || phase === 'processing';
  return (
    <CaptionedCard caption="YOUR COMMAND">
      <FormLock busy={busy}>
        <TextInput
          multiline
          accessibilityLabel="Command"
          placeholder="Speak, or type a command…"
          placeholderTextColor={faint}
          value={text}
          onChangeText={onChange}
          style={[styles.input, { color: ink, borderColor: line, backgroundColor: input }]}
        />
      </FormLock>
      <HStack gap={10}>
        <ActionButton title="Clear" variant="outline" onPress={onClear} style={styles.button} />
        {busy ? (
          <View style={[styles.button, styles.busy, { backgroundColor: primary }]}>
            <GlowSpinner size={20} color={onPrimary} />
          </View>
        ) : (
          <ActionButton
            title="Send"
            icon="send"
            disabled={!text.trim()}
            onPress={() => void onSend()}
            style={styles.button}
          />
        )}
      </HStack>
    </CaptionedCard>
  );
}

/**
 * The alert role lets screen readers announce the text when it appears. Its colours are fixed
 * rather than themed, so text and background must be changed together.
 */
export function ErrorStrip({ text }: { text: string }) {
  return (
    <HStack gap={8} style={styles.error}>
      <Icon name="alert-circle" size={18} color="#b91c1c" />
      <Text role="alert" variant="label" style={styles.errorText}>
        {text}
      </Text>
    </HStack>
  );
}

/**
 * Sums up an intent's details in one line, or returns an empty string for an `open` intent, whose
 * card then has no such line. A catalogue intent without a query says that the user picks the
 * pieces.
 */
function marksOf(intent: ActionIntent) {
  if (intent.kind === 'open') return '';
  if (intent.kind === 'catalogue') {
    return `Catalogue · ${intent.query ? `search “${intent.query}”` : 'pick pieces yourself'}`;
  }
  // Stays falsy when the intent has no time, and is then left out of the line.
  const time = intent.when && timeText(intent.when);
  if (intent.kind === 'reminder') return time ? `Reminder · ${time}` : 'Reminder';
  const { assignee, assignee_id } = intent;
  // A null id marks a name that matched no user. "Asha" with a null id and no time gives "Task ·
  // Asha (not a portal user)", while with an id the name stands alone.
  const person = assignee && assignee_id === null ? `${assignee} (not a portal user)` : assignee;
  return joined('Task', person, time);
}

interface ConfirmCardProps {
  intent: ActionIntent;
  onCancel: () => void;
  onConfirm: () => unknown;
}

/**
 * Shows what is about to happen before anything is carried out. The sentence goes through
 * translation for an `open` intent alone; for the other kinds it is shown as it stands, and so are
 * the marks.
 */
export function ConfirmCard({ intent, onCancel, onConfirm }: ConfirmCardProps) {
  const marks = marksOf(intent);
  return (
    <CaptionedCard caption="CONFIRM">
      <Text variant="subheading" translate={intent.kind === 'open'}>
        {intent.say}
      </Text>
      {marks ? (
        <Text variant="small" tone="sub" translate={false}>
          {marks}
        </Text>
      ) : null}
      <HStack gap={10}>
        <ActionButton title="Cancel" variant="outline" onPress={onCancel} style={styles.button} />
        <ActionButton
          title="Confirm"
          icon="checkmark"
          color="#16a34a"
          onPress={onConfirm}
          style={styles.button}
        />
      </HStack>
    </CaptionedCard>
  );
}

/**
 * The busy box copies the button's place in the row: `button` gives both halves equal width, and
 * minHeight keeps the row from collapsing around the small spinner.
 */
const styles = StyleSheet.create({
  card: { gap: 10 },
  input: {
    minHeight: 68,
    padding: 12,
    borderWidth: 1,
    borderRadius: 12,
    fontSize: 15,
    lineHeight: 21,
    textAlignVertical: 'top',
  },
  button: { flex: 1, paddingHorizontal: 16 },
  busy: {
    minHeight: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 14,
    opacity: 0.55,
  },
  error: { padding: 12, borderRadius: 12, backgroundColor: '#fee2e2' },
  errorText: { flex: 1, color: '#b91c1c' },
});
