/*
 * Provides the consultation form's state, its dialog and the card that invites the user to open
 * it. The hook outlives the dialog's visibility, so contact details and an unfinished request
 * survive closing. Submitting validates the fields, sends the question through useWrite, and
 * reports the outcome in the dialog or as a toast. The dialog itself holds no state and works from
 * the hook's result.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { useSession } from '@/context/app';
import { firstText } from '@/net/reading';
import { messageOf } from '@/net/result';
import { api } from '@/net/storefront';
import { useTheme } from '@/theme/current';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { unconfirmed } from '@/ui/data/unconfirmed';
import { Failure } from '@/ui/data/unwrap';
import { useWrite } from '@/ui/data/useWrite';
import { Field } from '@/ui/forms/Field';
import { FormLock } from '@/ui/forms/FormLock';
import { FormMessage } from '@/ui/forms/FormMessage';
import { useForm } from '@/ui/forms/useForm';
import { Icon } from '@/ui/Icon';
import { dismissKeyboard } from '@/ui/keyboard';
import { Dialog } from '@/ui/overlays/Dialog';
import { showToast } from '@/ui/overlays/Toast';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import type { ClassicPiece } from './piece';
import { Panel } from '../detail/Panel';

const MAYBE_SENT = unconfirmed('your request', 'sent', 'for our reply');
const THANKS = 'Thank you! Our concierge will reach out to you shortly.';

/**
 * Resolves when the reply has either success or ok set. Otherwise it throws a Failure with the
 * server's message or the fallback, along with the response.
 */
async function submitConsult(question: Parameters<typeof api.askQuestion>[0]) {
  const response = await api.askQuestion(question);
  if (response.success || response.ok) return;
  throw new Failure(messageOf(response, 'Could not submit — please try again.'), response);
}

/** The consultation form's state. The contact details are kept when it closes. */
export function useConsultation(piece: ClassicPiece) {
  const { user } = useSession();
  const [isOpen, setOpen] = useState(false);
  const [subject, setSubject] = useState('');
  // The outcome of the last request. Validation errors are kept apart, in the form's own error.
  const [status, setStatus] = useState<{ text: string; success: boolean } | null>(null);
  const pieceName = firstText(piece.product, 'name') || piece.code;
  // Names the piece for the staff, such as "Ring (R12)", with the id in place of a missing code.
  const reference = `${pieceName} (${piece.code || piece.id})`;

  // With the dialog closed its status line can't be seen, so the result is shown as a toast.
  const report = (text: string, success: boolean) =>
    isOpen ? setStatus({ text, success }) : showToast(text, { success });
  const send = useWrite(submitConsult, {
    onDone: () => report(THANKS, true),
    onFailed: (message) => report(message, false),
    unconfirmed: MAYBE_SENT,
  });
  // The signed-in user's details prefill the form; a guest starts with empty fields.
  const form = useForm(
    {
      name: user?.name ?? '',
      email: user?.email ?? '',
      phone: user?.phone ?? '',
      message: '',
    },
    async (values) => {
      const [name, email, phone] = [values.name.trim(), values.email.trim(), values.phone.trim()];
      // Clears the previous outcome so that it doesn't show beside a new attempt.
      setStatus(null);
      // A name and at least one way to reply are required, after trimming. A name of spaces marks
      // the name field; a valid name with neither contact marks both email and phone.
      if (!name || !(email || phone)) {
        const text = 'Please enter your name and an email or phone.';
        return { text, fields: name ? ['email', 'phone'] : ['name'] };
      }
      // The subject and the piece travel inside the text. Asking for advice with the message "Size
      // 12?" gives "[Consultation] Size 12?", then a line "Piece: Ring (R12)".
      const message = `[${subject}] ${values.message}\nPiece: ${reference}`;
      await send.run({ stock_id: piece.id, name, email, phone, message });
      // Null means no validation error; the outcome of sending arrives through report.
      return null;
    },
  );

  // Opens the dialog first, so it appears even when the early return keeps the old text. After a
  // failed price enquiry, asking for the price again keeps the edited message, while asking for
  // advice replaces it. Name, email and phone are not touched in either case.
  function openConsult(newSubject: string, message = '') {
    setOpen(true);
    // Keep what was typed if the request is in flight or has failed.
    if (form.busy || (send.error !== null && newSubject === subject)) return;
    setStatus(null);
    form.setError(null);
    form.setValue('message', message);
    setSubject(newSubject);
  }

  return {
    isOpen,
    subject,
    pieceName,
    form,
    status,
    // Only hides the dialog; a request in flight goes on.
    close: () => setOpen(false),
    askForAdvice: () => openConsult('Consultation'),
    askForPrice: () =>
      openConsult('Best Price Enquiry', `Please share the best price for ${reference}.`),
  };
}

/**
 * The fallback title serves until a subject is set. Success has its own line, and otherwise a
 * validation error takes precedence over a failed request's text.
 */
export function ConsultationDialog({ model }: { model: ReturnType<typeof useConsultation> }) {
  const { form, status } = model;
  return (
    <Dialog
      visible={model.isOpen}
      title={model.subject || 'Request Consultation'}
      width={460}
      onClose={model.close}
      onBackdropPress={dismissKeyboard}
      style={styles.form}
    >
      <Text variant="small" tone="sub">
        {`Share your details and our concierge will assist you with ${model.pieceName}.`}
      </Text>
      <FormLock busy={form.busy}>
        <Field {...form.field('name')} placeholder="Your name" autoCapitalize="words" />
        <Field {...form.field('email')} placeholder="Email" keyboardType="email-address" />
        <Field {...form.field('phone')} placeholder="Phone (optional)" keyboardType="phone-pad" />
        <Field
          {...form.field('message')}
          multiline
          autoCorrect
          autoCapitalize="sentences"
          returnKeyType="default"
          submitBehavior="newline"
          onSubmitEditing={undefined}
          placeholder="Your message — size, customization, pricing…"
          style={styles.message}
        />
      </FormLock>
      <ActionButton title="Send Request" icon="send" loading={form.busy} onPress={form.submit} />
      {status?.success ? (
        <Text aria-live="polite" variant="label" tone="success">
          {status.text}
        </Text>
      ) : (
        <FormMessage text={form.error?.text ?? status?.text} />
      )}
    </Dialog>
  );
}

export function ConsultationCard({ onPress }: { onPress: () => void }) {
  const { primary, sub } = useTheme();
  return (
    <Touchable onPress={onPress}>
      <Panel style={styles.card}>
        <Icon name="headset-outline" size={26} color={primary} />
        <View style={styles.texts}>
          <Text variant="subheading">Request a Consultation</Text>
          <Text variant="small" tone="sub">
            {"Questions about size, customization or pricing? We'll help."}
          </Text>
        </View>
        <Icon name="chevron-forward" size={18} color={sub} />
      </Panel>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  form: { gap: 10 },
  message: { height: 70, minHeight: 70 },
  card: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  texts: { flex: 1, gap: 2 },
});
