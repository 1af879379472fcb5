import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { useConfig, useLanguage } from '@/context/app';
import { asText } from '@/net/reading';
import { showAlert } from '@/platform/alerts';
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
import { Logo } from '../Brand';
import { onOff } from '../onOff';
import { OtherWays } from '../OtherWays';
import { PaperCard } from '../PaperCard';
import { usePhoneSignIn } from '../phone/usePhoneSignIn';
import { Prompt } from '../Prompt';
import { AccountCreated } from './AccountCreated';
import { HOUSE } from './signup';
import { TermsRow } from './TermsRow';
import { useSignup } from './useSignup';

/** Asks for an account, which the firm approves before anybody can sign in to it. */
export function SignupScreen() {
  const { config, feat, moduleConfig } = useConfig();
  const { t } = useLanguage();
  const nav = useNav();
  const sheet = lightCardTheme(useTheme());
  const { form, rules, accepted, setAccepted, created } = useSignup();
  const [shown, setShown] = useState(false);
  const own = moduleConfig('signup');
  const house = config.app.app_name || config.app.name || HOUSE;
  const toSignIn = () => nav?.replace('Login');

  return (
    <Screen header={null} width={480} style={styles.page}>
      <View style={styles.top}>
        <BackButton onPress={nav?.goBack} />
        {feat('signup', 'brand_logo') && <Logo style={styles.logo} />}
        <View style={styles.balance} />
      </View>
      <PaperCard
        title={asText(own.title) || 'Create Your Account'}
        subtitle={
          asText(own.subtitle) || (
            <>
              <Text>Join </Text>
              <Text translate={false}>{house}</Text>
              <Text> and experience brilliance like never before.</Text>
            </>
          )
        }
        headed={feat('signup', 'heading_copy')}
      >
        <View role="form" style={styles.form}>
          <Field
            {...form.field('name')}
            theme={sheet}
            icon="person-outline"
            placeholder="Enter your full name"
            autoCapitalize="words"
            autoComplete="name"
          />
          <Field
            {...form.field('email')}
            theme={sheet}
            icon="mail-outline"
            placeholder={t('email_ph', 'Enter your email address')}
            keyboardType="email-address"
            // Else password managers keep the account under the number below.
            autoComplete="username"
          />
          {rules.hasPhone && (
            <Field
              {...form.field('phone')}
              theme={sheet}
              icon="call-outline"
              prefix={
                feat('signup', 'country_selector')
                  ? asText(own.default_country_code) || '+91'
                  : undefined
              }
              placeholder="Enter your mobile number"
              keyboardType="phone-pad"
              autoComplete="tel"
            />
          )}
          <PasswordField
            {...form.field('password')}
            theme={sheet}
            shown={shown}
            onShow={setShown}
            placeholder="Create a strong password"
            autoComplete="new-password"
          />
          {rules.hasConfirmation && (
            <PasswordField
              {...form.field('confirmation')}
              theme={sheet}
              shown={shown}
              icon="shield-checkmark-outline"
              placeholder="Confirm your password"
              accessibilityLabel="Confirm your password"
              autoComplete="new-password"
            />
          )}
          {rules.hasTerms && (
            <TermsRow accepted={accepted} onChange={setAccepted} house={house} theme={sheet} />
          )}
          <FormMessage text={form.refusal?.text} theme={sheet} />
          <GlowButton
            theme={sheet}
            title={t('create_account', 'Create Account')}
            icon="arrow-forward"
            loading={form.busy}
            onPress={form.submit}
          />
        </View>
        <OtherSignups />
        {feat('signup', 'signin_prompt') && (
          <Prompt theme={sheet} text="Already have an account?" link="Sign In" onPress={toSignIn} />
        )}
      </PaperCard>
      {created ? <AccountCreated email={created} onLeave={toSignIn} /> : null}
    </Screen>
  );
}

const notYet = (label: string) => () =>
  showAlert(
    `${label} Sign-Up`,
    `${label} signup needs OAuth setup (client credentials). For now, please use Phone OTP or the form above.`,
  );

function OtherSignups() {
  const { feat, moduleConfig } = useConfig();
  const phone = usePhoneSignIn();
  const own = moduleConfig('signup');
  const shows = (way: string) => feat('signup', way) && onOff(own[way]);
  return (
    <>
      <OtherWays
        theme={lightCardTheme(useTheme())}
        title="Or sign up with"
        ways={[
          shows('social_google') && {
            icon: 'logo-google',
            label: 'Google',
            onPress: notYet('Google'),
          },
          shows('social_apple') && { icon: 'logo-apple', label: 'Apple', onPress: notYet('Apple') },
          shows('social_phone') && {
            icon: 'phone-portrait-outline',
            label: 'Phone OTP',
            onPress: phone.open,
            own: true,
          },
        ]}
      />
      {phone.dialog}
    </>
  );
}

const styles = StyleSheet.create({
  page: { paddingTop: topInset(8), gap: 14 },
  top: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  logo: { width: 100, height: 56 },
  balance: { width: 48 },
  form: { gap: 12 },
});
