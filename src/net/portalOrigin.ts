import { API_ORIGIN } from '@/config';
import { isLocalOrigin } from '@/config/edition';
import { editionSite } from '@/config/site';

/** The business portal's origin: the firm's web site, or the local development server. */
export const wlOrigin = (): string => (isLocalOrigin(API_ORIGIN) ? API_ORIGIN : editionSite());
