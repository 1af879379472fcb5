import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { useConfig, useLanguage } from '@/context/app';
import { GlowButton } from '@/ui/buttons/GlowButton';
import { CheckRow, Field, PasswordField } from '@/ui/forms/Field';
import { FormMessage } from '@/ui/forms/FormMessage';
import { useNav } from '@/ui/navigation/nav';
import { View } from '@/ui/View';

import { onOff } from '../onOff';
import { TextLink } from '../Prompt';
import type { useSignIn } from './useSignIn';

type SignInFormProps = Pick<ReturnType<typeof useSignIn>, 'role' | 'form' | 'message'>;

export function SignInForm({ role, form, message }: SignInFormProps) {
  const { feat, moduleConfig } = useConfig();
  const { t } = useLanguage();
  const nav = useNav();
  const [remember, setRemember] = useState(true);
  const own = moduleConfig('login');
  const isCustomer = role.key === 'customer';
  return (
    // In a browser this makes it a form, which password managers look for.
    <View role="form" style={styles.form}>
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
      <View style={styles.row}>
        {feat('login', 'remember_me') && onOff(own.show_remember) ? (
          <CheckRow
            label={t('remember_me', 'Remember me')}
            checked={remember}
            onChange={setRemember}
          />
        ) : null}
        {isCustomer && feat('login', 'forgot_link') && onOff(own.show_forgot) && (
          <View style={styles.end}>
            <TextLink
              title={t('forgot_password', 'Forgot Password?')}
              onPress={() => nav?.navigate('Forgot')}
            />
          </View>
        )}
      </View>
      <FormMessage text={message} />
      <GlowButton
        plain
        icon="arrow-forward"
        title={isCustomer ? t('login', 'Login') : `Sign in to ${role.label}`}
        busyTitle={t('signing_in', 'Signing in…')}
        loading={form.busy}
        onPress={form.submit}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  form: { gap: 12 },
  row: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: 12,
    marginVertical: -6,
  },
  end: { marginLeft: 'auto' },
});
