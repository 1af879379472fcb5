/** The onboarding API client. The server authenticates by a session cookie. */
import { account } from './account';
import { content } from './content';
import { sales } from './sales';

export { ONBOARDING_BASE } from '@/config';
export { getOnboardingCookie, loadOnboardingCookie, setOnboardingCookie } from './cookie';
export { obreq } from './core';
export {
  onboardingLogin,
  onboardingResend,
  onboardingVerify,
  type OnboardingSignInResult,
} from './signIn';
export { uploadSiteCmsImage } from './upload';

export const onboardingApi = { ...account, ...sales, ...content };
