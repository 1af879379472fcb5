import { useConfig, useLanguage } from '@/context/app';
import { onOff } from '@/lib/onOff';
import { showAlert } from '@/platform/alerts';
import { useNav } from '@/ui/navigation/nav';

import { AltSignInMethods } from '../AltSignInMethods';
import { usePhoneSignIn } from '../phone/usePhoneSignIn';
import { Prompt } from '../Prompt';

const alertNotConfigured = (label: string) => () =>
  showAlert(
    `${label} Sign-In`,
    `${label} login needs OAuth setup. For now, please use Mobile Number or email login.`,
  );

/** The alternatives to a password, and the link to sign up. */
export function CustomerOptions() {
  const { feat, moduleConfig } = useConfig();
  const { t } = useLanguage();
  const nav = useNav();
  const phone = usePhoneSignIn();
  const options = moduleConfig('login');
  const hasFeature = (method: string) => feat('login', method) && onOff(options[method]);
  return (
    <>
      <AltSignInMethods
        title={t('or_continue_with', 'or continue with')}
        methods={[
          hasFeature('social_google') && {
            icon: 'logo-google',
            label: 'Google',
            onPress: alertNotConfigured('Google'),
          },
          hasFeature('social_apple') && {
            icon: 'logo-apple',
            label: 'Apple',
            onPress: alertNotConfigured('Apple'),
          },
          hasFeature('social_mobile') && {
            icon: 'phone-portrait-outline',
            label: t('mobile_number', 'Mobile Number'),
            onPress: phone.open,
            firstParty: true,
          },
        ]}
      />
      {feat('login', 'signup_prompt') && (
        <Prompt
          text={t('dont_have_account', "Don't have an account? ").trim()}
          link={t('create_account', 'Create Account')}
          onPress={() => nav?.navigate('Signup')}
        />
      )}
      {phone.dialog}
    </>
  );
}
