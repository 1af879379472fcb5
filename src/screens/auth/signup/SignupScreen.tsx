/*
 * Draws the registration card from the firm's configuration and connects it to the state that
 * useSignup holds. The rules from that hook decide whether the phone, confirmation and terms rows
 * appear, and the same rules decide what is checked on submit. Pressing the button runs
 * form.submit; a refusal, local or from the server, comes back as form.error and is shown above
 * the button. A successful registration sets createdEmail, which mounts AccountCreated, and
 * leaving that leads to the sign-in screen.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { useConfig, useLanguage } from '@/context/app';
import { asText } from '@/net/reading';
import { useTheme } from '@/theme/current';
import { lightCardTheme } from '@/theme/lightCardTheme';
import { GlowButton } from '@/ui/buttons/GlowButton';
import { Field, PasswordField } from '@/ui/forms/Field';
import { FormLock } from '@/ui/forms/FormLock';
import { FormMessage } from '@/ui/forms/FormMessage';
import { HStack } from '@/ui/layout/HStack';
import { useTopInset } from '@/ui/layout/insets';
import { Screen } from '@/ui/layout/Screen';
import { useNav } from '@/ui/navigation/nav';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { AccountCreated } from './AccountCreated';
import { DEFAULT_FIRM_NAME } from './signup';
import { TermsRow } from './TermsRow';
import { useSignup } from './useSignup';
import { AltSignInMethods } from '../AltSignInMethods';
import { BackButton } from '../BackButton';
import { Logo } from '../Brand';
import { FormCard } from '../FormCard';
import { Prompt } from '../Prompt';

/** Registers an account, which the firm must approve before it can be used. */
export function SignupScreen() {
  const { config, feat, moduleConfig } = useConfig();
  const { t } = useLanguage();
  const nav = useNav();
  // The fields, terms row, message, button and prompt in the card get this theme as a prop, so a
  // control added there needs it too.
  const cardTheme = lightCardTheme(useTheme());
  // createdEmail is an empty string until the server accepts the registration, so it doubles as
  // the flag that shows AccountCreated.
  const { form, rules, accepted, setAccepted, createdEmail } = useSignup();
  // Shared by both password fields. Only the first one gets a handler to change it, so the
  // confirmation is revealed and hidden together with the password.
  const [passwordVisible, setPasswordVisible] = useState(false);
  // The values are read through asText and an empty result falls back: without
  // default_country_code the phone prefix is "+91", and without a title the card says "Create Your
  // Account".
  const options = moduleConfig('signup');
  // Uses || rather than ??, so an empty string also falls through: app_name '' with name 'Velmora'
  // gives 'Velmora'. TermsRow puts the same name into the built-in legal texts.
  const firmName = config.app.app_name || config.app.name || DEFAULT_FIRM_NAME;
  // Replaces this screen instead of stacking the sign-in above it, so that going back does not
  // return to a finished or abandoned form.
  const toSignIn = () => nav?.replace('Login');
  // Comes from a hook at render time, so it cannot live in the static styles below and is merged
  // after them.
  const paddingTop = useTopInset(8);

  // With space-between, the empty view at the right end takes the third place in the top row,
  // which keeps the logo between the two ends instead of at the right edge.
  return (
    <Screen header={null} width={480} style={[styles.screen, { paddingTop }]}>
      <HStack justify="space-between">
        <BackButton onPress={nav?.goBack} />
        {feat('signup', 'brand_logo') && <Logo style={styles.logo} />}
        <View style={styles.spacer} />
      </HStack>
      <FormCard
        title={asText(options.title) || 'Create Your Account'}
        subtitle={
          asText(options.subtitle) || (
            <>
              <Text>Join </Text>
              <Text translate={false}>{firmName}</Text>
              <Text> and experience brilliance like never before.</Text>
            </>
          )
        }
        showHeading={feat('signup', 'heading_copy')}
      >
        <View role="form" style={styles.form}>
          <FormLock busy={form.busy}>
            <Field
              {...form.field('name')}
              theme={cardTheme}
              icon="person-outline"
              placeholder="Enter your full name"
              autoCapitalize="words"
              autoComplete="name"
            />
            <Field
              {...form.field('email')}
              theme={cardTheme}
              icon="mail-outline"
              placeholder={t('email_ph', 'Enter your email address')}
              keyboardType="email-address"
              // Otherwise password managers save the phone number as the username.
              autoComplete="username"
            />
            {rules.hasPhone && (
              <Field
                {...form.field('phone')}
                theme={cardTheme}
                icon="call-outline"
                prefix={
                  feat('signup', 'country_selector')
                    ? asText(options.default_country_code) || '+91'
                    : undefined
                }
                placeholder="Enter your mobile number"
                keyboardType="phone-pad"
                autoComplete="tel"
              />
            )}
            <PasswordField
              {...form.field('password')}
              theme={cardTheme}
              revealed={passwordVisible}
              onRevealedChange={setPasswordVisible}
              placeholder="Create a strong password"
              autoComplete="new-password"
            />
            {rules.hasConfirmation && (
              <PasswordField
                {...form.field('confirmation')}
                theme={cardTheme}
                revealed={passwordVisible}
                icon="shield-checkmark-outline"
                placeholder="Confirm your password"
                accessibilityLabel="Confirm your password"
                autoComplete="new-password"
              />
            )}
            {rules.hasTerms && (
              <TermsRow
                accepted={accepted}
                onChange={setAccepted}
                firmName={firmName}
                theme={cardTheme}
              />
            )}
            <FormMessage text={form.error?.text} theme={cardTheme} />
            <GlowButton
              theme={cardTheme}
              title={t('create_account', 'Create Account')}
              icon="arrow-forward"
              loading={form.busy}
              onPress={form.submit}
            />
          </FormLock>
        </View>
        <AltSignInMethods
          module="signup"
          theme={cardTheme}
          title="Or sign up with"
          phone={{ feature: 'social_phone', label: 'Phone OTP' }}
          notConfigured={(provider) => [
            `${provider} Sign-Up`,
            `${provider} signup needs OAuth setup (client credentials). For now, please use Phone OTP or the form above.`,
          ]}
        />
        {feat('signup', 'signin_prompt') && (
          <Prompt
            theme={cardTheme}
            text="Already have an account?"
            link="Sign In"
            onPress={toSignIn}
          />
        )}
      </FormCard>
      {createdEmail ? <AccountCreated email={createdEmail} onLeave={toSignIn} /> : null}
    </Screen>
  );
}

const styles = StyleSheet.create({
  screen: { gap: 14 },
  logo: { width: 100, height: 56 },
  spacer: { width: 48 },
  form: { gap: 12 },
});
