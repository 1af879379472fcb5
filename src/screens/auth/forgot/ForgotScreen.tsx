import { StyleSheet } from 'react-native';

import { useConfig, useLanguage } from '@/context/app';
import { useTheme } from '@/theme/current';
import { topInset } from '@/theme/insets';
import { lightCardTheme } from '@/theme/lightCardTheme';
import { GlowButton } from '@/ui/buttons/GlowButton';
import { Field, PasswordField } from '@/ui/forms/Field';
import { FormMessage } from '@/ui/forms/FormMessage';
import { Screen } from '@/ui/layout/Screen';
import { useNav } from '@/ui/navigation/nav';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { BackButton } from '../BackButton';
import { Brand } from '../Brand';
import { CodeField } from '../CodeField';
import { Info } from '../Info';
import { PaperCard } from '../PaperCard';
import { TextLink } from '../Prompt';
import { useReset } from './useReset';

/** A new password for those who have forgotten theirs, by a code that comes by mail. */
export function ForgotScreen() {
  const { feat } = useConfig();
  const { t } = useLanguage();
  const nav = useNav();
  const sheet = lightCardTheme(useTheme());
  const { form, busy, asksEmail, info, resend, backToEmail } = useReset();
  const button = asksEmail
    ? ({ title: 'Send Code', icon: 'paper-plane-outline' } as const)
    : ({ title: 'Reset Password', icon: 'checkmark' } as const);

  return (
    <Screen header={null} width={480} style={styles.page}>
      <BackButton onPress={asksEmail ? nav?.goBack : backToEmail} />
      <Brand name={t('customer_portal', 'CUSTOMER PORTAL')} style={styles.logo} />
      <PaperCard
        title={asksEmail ? 'Reset Password' : 'Enter Reset Code'}
        subtitle={
          asksEmail ? (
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
          {asksEmail ? (
            <Field
              {...form.field('email')}
              key="email"
              theme={sheet}
              icon="mail-outline"
              placeholder={t('email_ph', 'Enter your email address')}
              keyboardType="email-address"
              autoComplete="username"
            />
          ) : (
            <>
              <Info text={info} theme={sheet} />
              <CodeField {...form.field('code')} theme={sheet} />
              <PasswordField
                {...form.field('password')}
                theme={sheet}
                placeholder="New password"
                accessibilityLabel="New password"
                autoComplete="new-password"
              />
            </>
          )}
          <FormMessage text={form.refusal?.text} theme={sheet} />
          <GlowButton {...button} theme={sheet} loading={busy} onPress={form.submit} />
        </View>
        <View>
          {!asksEmail && feat('forgot', 'resend_code') && (
            <TextLink title="Resend code" onPress={resend} theme={sheet} />
          )}
          <TextLink
            quiet
            title="Back to Login"
            onPress={() => nav?.replace('Login')}
            theme={sheet}
          />
        </View>
      </PaperCard>
    </Screen>
  );
}

const styles = StyleSheet.create({
  page: { paddingTop: topInset(8), gap: 14 },
  logo: { width: 128, height: 80 },
  form: { gap: 12 },
});
