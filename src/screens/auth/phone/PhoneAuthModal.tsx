/*
 * Shows a dialog that signs the user in by mobile number in two steps, first the number and then
 * the code sent to it. usePhoneCode holds the step and the form, and the inner component draws
 * whichever step is current. The outer component counts the openings and uses the count as a key,
 * which gives the inner one fresh state.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { stylesFor, useTheme } from '@/theme/current';
import { lightCardTheme } from '@/theme/lightCardTheme';
import { GlowButton } from '@/ui/buttons/GlowButton';
import { TextLink } from '@/ui/buttons/TextLink';
import { Field } from '@/ui/forms/Field';
import { FormLock } from '@/ui/forms/FormLock';
import { FormMessage } from '@/ui/forms/FormMessage';
import { Dialog } from '@/ui/overlays/Dialog';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { usePhoneCode, VERIFIER_ID } from './usePhoneCode';
import { CodeField } from '../CodeField';
import { InfoBanner } from '../InfoBanner';

export interface PhoneAuthModalProps {
  /**
   * The parent owns this flag: closing only calls onClose, and the parent must then pass false.
   */
  visible: boolean;
  onClose?: () => void;
  /** Called right after the dialog has closed. */
  onSuccess?: () => void;
}

/** Sign-in by mobile number and SMS code. The form is reset each time it opens. */
export function PhoneAuthModal(props: PhoneAuthModalProps) {
  // Starting from false means that a dialog mounted already open still counts as an opening, and
  // its count goes to 1.
  const [previous, setPrevious] = useState({ visible: false, openCount: 0 });
  const { visible } = props;
  // React allows a component to set its own state while rendering, and renders it again before its
  // children. The condition prevents a loop, since both values match on the second pass. An effect
  // would let the old form appear for a moment.
  if (visible !== previous.visible)
    setPrevious({ visible, openCount: previous.openCount + Number(visible) });
  // Opening adds 1 and closing adds 0, so open, close, open gives 1, 1, 2. The contents therefore
  // stay in place while the dialog closes and are replaced at the next opening.
  return <PhoneSteps key={previous.openCount} {...props} />;
}

function PhoneSteps({ visible, onClose = () => {}, onSuccess }: PhoneAuthModalProps) {
  // This theme is handed to the dialog and its controls one by one, so a control added here needs
  // it too in order to match.
  const cardTheme = lightCardTheme(useTheme());
  const styles = stylesFor(cardTheme, makeStyles);
  const { form, step, info, countryCode, phone, startOver } = usePhoneCode(() => {
    // Closing comes first, so the parent has already been told to hide the dialog when onSuccess
    // moves on to another page.
    onClose();
    onSuccess?.();
  });
  const isNumberStep = step === 'number';
  // The view with VERIFIER_ID stands outside the branch for the steps, so it stays mounted when
  // the step changes. Its absolute position keeps it from taking up room in the layout.
  return (
    <Dialog
      visible={visible}
      title={isNumberStep ? 'Mobile Login' : 'Verify Code'}
      icon="phone-portrait-outline"
      theme={cardTheme}
      onClose={onClose}
    >
      <FormLock busy={form.busy}>
        {isNumberStep ? (
          <>
            <Text variant="body" style={styles.text}>
              Enter your mobile number to receive a verification code.
            </Text>
            <Field
              {...form.field('number')}
              key="number"
              autoFocus
              theme={cardTheme}
              icon="call-outline"
              prefix={countryCode}
              placeholder="Enter mobile number"
              keyboardType="phone-pad"
              autoComplete="tel"
            />
          </>
        ) : (
          <>
            <Text variant="body" style={styles.text}>
              <Text>Enter the 6-digit code sent to </Text>
              <Text translate={false} style={styles.phone}>
                {phone}
              </Text>
              .
            </Text>
            <InfoBanner text={info} theme={cardTheme} />
            <CodeField
              {...form.field('code')}
              theme={cardTheme}
              maxLength={6}
              style={form.values.code ? styles.code : null}
            />
          </>
        )}
      </FormLock>
      <FormMessage text={form.error?.text} theme={cardTheme} />
      <View nativeID={VERIFIER_ID} style={styles.verifier} />
      <GlowButton
        noGlow
        theme={cardTheme}
        title={isNumberStep ? 'Send Code' : 'Verify & Continue'}
        icon={isNumberStep ? 'paper-plane-outline' : 'checkmark'}
        loading={form.busy}
        onPress={form.submit}
      />
      {!isNumberStep && (
        <TextLink title="Change number / Resend code" onPress={startOver} theme={cardTheme} />
      )}
    </Dialog>
  );
}

/**
 * The code style is applied only once something has been typed, so the wide letter spacing doesn't
 * affect an empty field.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    text: { color: t.sub },
    phone: { color: t.ink, fontWeight: '700' },
    code: { fontSize: 17, fontWeight: '700', letterSpacing: 5 },
    verifier: { position: 'absolute' },
  });
