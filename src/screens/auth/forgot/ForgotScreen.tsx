/*
 * Shows the two steps of a password reset on one screen: first the email address, then the emailed
 * code and a new password. `useReset` holds the step, the values and the requests, and this
 * component only chooses what to display from `isEmailStep`. One button submits whichever step is
 * current, so its title and icon change with the step, while the handler stays `form.submit`.
 */
import { StyleSheet } from 'react-native';

import { useConfig, useLanguage } from '@/context/app';
import { useTheme } from '@/theme/current';
import { lightCardTheme } from '@/theme/lightCardTheme';
import { GlowButton } from '@/ui/buttons/GlowButton';
import { TextLink } from '@/ui/buttons/TextLink';
import { Field, PasswordField } from '@/ui/forms/Field';
import { FormLock } from '@/ui/forms/FormLock';
import { FormMessage } from '@/ui/forms/FormMessage';
import { useTopInset } from '@/ui/layout/insets';
import { Screen } from '@/ui/layout/Screen';
import { useNav } from '@/ui/navigation/nav';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { useReset } from './useReset';
import { BackButton } from '../BackButton';
import { Brand } from '../Brand';
import { CodeField } from '../CodeField';
import { FormCard } from '../FormCard';
import { InfoBanner } from '../InfoBanner';

/** Resets a password with a code sent by email. */
export function ForgotScreen() {
  const { feat } = useConfig();
  const { t } = useLanguage();
  const nav = useNav();
  // Passed to each control in the card by hand, so a control added there needs it too.
  const cardTheme = lightCardTheme(useTheme());
  // `busy` covers both submitting and resending, so either one locks the fields and shows the
  // button as loading.
  const { form, busy, isEmailStep, info, resend, backToEmail } = useReset();
  // `as const` keeps the icon names as literal types, which would otherwise widen to `string`
  // before they are spread into the button.
  const button = isEmailStep
    ? ({ title: 'Send Code', icon: 'paper-plane-outline' } as const)
    : ({ title: 'Reset Password', icon: 'checkmark' } as const);
  const paddingTop = useTopInset(8);

  // The back button depends on the step: it leaves the screen from the email step, but returns to
  // that step from the code step, so a mistyped address can be corrected. The address in the
  // subtitle has a `Text` of its own with translation off, because it is the user's input and not
  // a phrase. Resending is offered only at the code step, and only if the `resend_code` feature is
  // on. Props after a `form.field` spread win over those in it.
  return (
    <Screen header={null} width={480} style={[styles.screen, { paddingTop }]}>
      <BackButton onPress={isEmailStep ? nav?.goBack : backToEmail} />
      <Brand name={t('customer_portal', 'CUSTOMER PORTAL')} logoStyle={styles.logo} />
      <FormCard
        title={isEmailStep ? 'Reset Password' : 'Enter Reset Code'}
        subtitle={
          isEmailStep ? (
            "Enter your email and we'll send you a 6-digit code to reset your password."
          ) : (
            <>
              <Text>We sent a code to </Text>
              <Text translate={false}>{form.values.email}</Text>
              <Text>. Enter it below with your new password.</Text>
            </>
          )
        }
      >
        <View role="form" style={styles.form}>
          <FormLock busy={busy}>
            {isEmailStep ? (
              <Field
                {...form.field('email')}
                key="email"
                theme={cardTheme}
                icon="mail-outline"
                placeholder={t('email_ph', 'Enter your email address')}
                keyboardType="email-address"
                autoComplete="username"
              />
            ) : (
              <>
                <InfoBanner text={info} theme={cardTheme} />
                <CodeField {...form.field('code')} theme={cardTheme} />
                <PasswordField
                  {...form.field('password')}
                  theme={cardTheme}
                  placeholder="New password"
                  accessibilityLabel="New password"
                  autoComplete="new-password"
                />
              </>
            )}
            <FormMessage text={form.error?.text} theme={cardTheme} />
            <GlowButton {...button} theme={cardTheme} loading={busy} onPress={form.submit} />
          </FormLock>
        </View>
        <View>
          {!isEmailStep && feat('forgot', 'resend_code') && (
            <TextLink title="Resend code" onPress={resend} theme={cardTheme} />
          )}
          <TextLink
            quiet
            title="Back to Login"
            onPress={() => nav?.replace('Login')}
            theme={cardTheme}
          />
        </View>
      </FormCard>
    </Screen>
  );
}

const styles = StyleSheet.create({
  screen: { gap: 14 },
  logo: { width: 128, height: 80 },
  form: { gap: 12 },
});
