/*
 * Offers customers sign-in through Google, Apple or a mobile number, and a link to create an
 * account. Only the mobile number starts a real sign-in, through the dialog of `usePhoneSignIn`,
 * which is rendered at the end. The other two show an alert that points to the ways that work.
 */
import { useConfig, useLanguage } from '@/context/app';
import { showAlert } from '@/platform/alerts';
import { useNav } from '@/ui/navigation/nav';

import { onOff } from '../onOff';
import { OtherWays } from '../OtherWays';
import { usePhoneSignIn } from '../phone/usePhoneSignIn';
import { Prompt } from '../Prompt';

/**
 * Returns a handler instead of showing the alert, so it can be called while rendering.
 */
const notYet = (label: string) => () =>
  showAlert(
    `${label} Sign-In`,
    `${label} login needs OAuth setup. For now, please use Mobile Number or email login.`,
  );

/** How customers come in without a password, or for the first time. */
export function CustomerWays() {
  const { feat, moduleConfig } = useConfig();
  const { t } = useLanguage();
  const nav = useNav();
  const phone = usePhoneSignIn();
  const own = moduleConfig('login');
  // Both the feature flag and the module's own setting must be on. Otherwise the entry in `ways`
  // is `false` instead of a button.
  const shows = (way: string) => feat('login', way) && onOff(own[way]);
  return (
    <>
      <OtherWays
        title={t('or_continue_with', 'or continue with')}
        ways={[
          shows('social_google') && {
            icon: 'logo-google',
            label: 'Google',
            onPress: notYet('Google'),
          },
          shows('social_apple') && { icon: 'logo-apple', label: 'Apple', onPress: notYet('Apple') },
          shows('social_mobile') && {
            icon: 'phone-portrait-outline',
            label: t('mobile_number', 'Mobile Number'),
            onPress: phone.open,
            own: true,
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
