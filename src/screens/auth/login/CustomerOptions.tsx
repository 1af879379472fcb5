/*
 * Lists the ways into the shop besides a password, below the login form's own fields. The labels
 * go through `t` with English defaults, and `notConfigured` supplies the title and text for a
 * provider that isn't set up. The sign-up prompt appears only if its feature is on.
 */
import { useConfig, useLanguage } from '@/context/app';
import { useNav } from '@/ui/navigation/nav';

import { AltSignInMethods } from '../AltSignInMethods';
import { Prompt } from '../Prompt';

/** The alternatives to a password, and the link to sign up. */
export function CustomerOptions() {
  const { feat } = useConfig();
  const { t } = useLanguage();
  const nav = useNav();
  return (
    <>
      <AltSignInMethods
        module="login"
        title={t('or_continue_with', 'or continue with')}
        phone={{ feature: 'social_mobile', label: t('mobile_number', 'Mobile Number') }}
        notConfigured={(provider) => [
          `${provider} Sign-In`,
          `${provider} login needs OAuth setup. For now, please use Mobile Number or email login.`,
        ]}
      />
      {feat('login', 'signup_prompt') && (
        <Prompt
          text={t('dont_have_account', "Don't have an account? ").trim()}
          link={t('create_account', 'Create Account')}
          onPress={() => nav?.navigate('Signup')}
        />
      )}
    </>
  );
}
