/*
 * Draws the email and password form and keeps no state of its own: values and submission go
 * through the form object that it is given. Fingerprint and face supply the quick buttons above
 * the fields and the enrolment offers below them. Feature flags and page settings decide which
 * small controls appear, and the role changes the wording.
 */
import { StyleSheet } from 'react-native';

import { useConfig, useLanguage } from '@/context/app';
import { onOff } from '@/lib/onOff';
import { GlowButton } from '@/ui/buttons/GlowButton';
import { TextLink } from '@/ui/buttons/TextLink';
import { CheckRow, Field, PasswordField } from '@/ui/forms/Field';
import { FormLock } from '@/ui/forms/FormLock';
import { FormMessage } from '@/ui/forms/FormMessage';
import { HStack } from '@/ui/layout/HStack';
import { useNav } from '@/ui/navigation/nav';
import { View } from '@/ui/View';

import { EnrolmentOffers, QuickButtons } from './DeviceSignIn';
import type { useSignIn } from './useSignIn';

/**
 * Taken from the hook's return type, so renaming a value there fails to compile here. LoginScreen
 * may still spread the whole object, because TypeScript doesn't reject extra properties in a JSX
 * spread.
 */
type SignInFormProps = Omit<ReturnType<typeof useSignIn>, 'roles' | 'choose'>;

export function SignInForm({
  role,
  form,
  face,
  fingerprint,
  busy,
  message,
  remember,
  setRemember,
}: SignInFormProps) {
  const { feat, moduleConfig } = useConfig();
  const { t } = useLanguage();
  const nav = useNav();
  // An unset show_remember or show_forgot counts as on, while 0 or "0" hides the control. The
  // feature flag must be on as well.
  const options = moduleConfig('login');
  // Other roles get no forgot link, and their button names the role, as in "Sign in to Workplace".
  const isCustomer = role.key === 'customer';
  return (
    // In a browser this makes it a form, which password managers look for.
    <View role="form" style={styles.form}>
      <FormLock busy={busy}>
        <QuickButtons face={face} fingerprint={fingerprint} />
        <Field
          {...form.field('email')}
          icon="mail-outline"
          placeholder={
            role.key === 'hrm'
              ? t('employee_email_ph', 'Employee email')
              : t('email_ph', 'Enter your email address')
          }
          accessibilityLabel="Email or mobile number"
          keyboardType="email-address"
          autoComplete="username"
        />
        <PasswordField
          {...form.field('password')}
          placeholder={t('password_ph', 'Enter your password')}
          autoComplete="current-password"
        />
        <HStack wrap style={styles.row}>
          {feat('login', 'remember_me') && onOff(options.show_remember) ? (
            <CheckRow
              label={t('remember_me', 'Remember me')}
              checked={remember}
              onChange={setRemember}
            />
          ) : null}
          {isCustomer && feat('login', 'forgot_link') && onOff(options.show_forgot) && (
            <View style={styles.end}>
              <TextLink
                title={t('forgot_password', 'Forgot Password?')}
                onPress={() => nav?.navigate('Forgot')}
              />
            </View>
          )}
        </HStack>
        <EnrolmentOffers face={face} fingerprint={fingerprint} />
        <FormMessage text={message} />
        <GlowButton
          plain
          icon="arrow-forward"
          title={isCustomer ? t('login', 'Login') : `Sign in to ${role.label}`}
          busyTitle={t('signing_in', 'Signing in…')}
          loading={busy}
          onPress={form.submit}
        />
      </FormLock>
    </View>
  );
}

/**
 * The auto margin keeps the forgot link at the right even when the remember box is absent.
 */
const styles = StyleSheet.create({
  form: { gap: 12 },
  row: { columnGap: 12, marginVertical: -6 },
  end: { marginLeft: 'auto' },
});
