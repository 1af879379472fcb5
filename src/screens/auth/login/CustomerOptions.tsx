import { useConfig, useLanguage } from '@/context/app';
import { onOff } from '@/lib/onOff';
import { useNav } from '@/ui/navigation/nav';

import { PhoneSignIn } from '../phone/PhoneSignIn';
import { Prompt } from '../Prompt';

/** The alternative to a password, and the link to sign up. */
export function CustomerOptions() {
  const { feat, moduleConfig } = useConfig();
  const { t } = useLanguage();
  const nav = useNav();
  return (
    <>
      {feat('login', 'social_mobile') && onOff(moduleConfig('login').social_mobile) && (
        <PhoneSignIn
          title={t('or_continue_with', 'or continue with')}
          label={t('mobile_number', 'Mobile Number')}
        />
      )}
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
