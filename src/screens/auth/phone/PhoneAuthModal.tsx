import { useState } from 'react';
import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { stylesFor, useTheme } from '@/theme/current';
import { lightCardTheme } from '@/theme/lightCardTheme';
import { GlowButton } from '@/ui/buttons/GlowButton';
import { Field } from '@/ui/forms/Field';
import { FormMessage } from '@/ui/forms/FormMessage';
import { Dialog } from '@/ui/overlays/Dialog';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { CodeField } from '../CodeField';
import { Info } from '../Info';
import { TextLink } from '../Prompt';
import { usePhoneCode, VERIFIER_ID } from './usePhoneCode';

export interface PhoneAuthModalProps {
  visible: boolean;
  onClose?: () => void;
  /** Called right after the dialog has closed. */
  onSuccess?: () => void;
}

/** Signing in with a mobile number and the code that is sent to it. It always opens empty. */
export function PhoneAuthModal(props: PhoneAuthModalProps) {
  const [last, setLast] = useState({ visible: false, opened: 0 });
  const { visible } = props;
  if (visible !== last.visible) setLast({ visible, opened: last.opened + Number(visible) });
  return <PhoneSteps key={last.opened} {...props} />;
}

function PhoneSteps({ visible, onClose = () => {}, onSuccess }: PhoneAuthModalProps) {
  const sheet = lightCardTheme(useTheme());
  const styles = stylesFor(sheet, makeStyles);
  const { form, step, info, countryCode, phone, startOver } = usePhoneCode(() => {
    onClose();
    onSuccess?.();
  });
  const asksNumber = step === 'number';
  return (
    <Dialog
      visible={visible}
      title={asksNumber ? 'Mobile Login' : 'Verify Code'}
      icon="phone-portrait-outline"
      theme={sheet}
      onClose={onClose}
    >
      {asksNumber ? (
        <>
          <Text style={styles.text}>Enter your mobile number to receive a verification code.</Text>
          <Field
            {...form.field('number')}
            key="number"
            autoFocus
            theme={sheet}
            icon="call-outline"
            prefix={countryCode}
            placeholder="Enter mobile number"
            keyboardType="phone-pad"
            autoComplete="tel"
          />
        </>
      ) : (
        <>
          <Text style={styles.text}>
            <Text>Enter the 6-digit code sent to </Text>
            <Text translate={false} style={styles.phone}>
              {phone}
            </Text>
            .
          </Text>
          <Info text={info} theme={sheet} />
          <CodeField
            {...form.field('code')}
            theme={sheet}
            maxLength={6}
            style={form.values.code ? styles.code : null}
          />
        </>
      )}
      <FormMessage text={form.refusal?.text} theme={sheet} />
      <View nativeID={VERIFIER_ID} style={styles.verifier} />
      <GlowButton
        still
        theme={sheet}
        title={asksNumber ? 'Send Code' : 'Verify & Continue'}
        icon={asksNumber ? 'paper-plane-outline' : 'checkmark'}
        loading={form.busy}
        onPress={form.submit}
      />
      {!asksNumber && (
        <TextLink title="Change number / Resend code" onPress={startOver} theme={sheet} />
      )}
    </Dialog>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    text: { color: t.sub, fontSize: 14, lineHeight: 21 },
    phone: { color: t.ink, fontWeight: '700' },
    code: { fontSize: 17, fontWeight: '700', letterSpacing: 5 },
    verifier: { position: 'absolute' },
  });
