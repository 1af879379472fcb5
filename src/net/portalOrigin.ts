import { API_ORIGIN, COMPANY_CODE } from '@/config';
import { isLocalOrigin, siteOf } from '@/config/media';

/** Where the business portal lives: on the firm's web site, or on the development server in use. */
export function wlOrigin(): string {
  if (isLocalOrigin(API_ORIGIN)) return API_ORIGIN;
  const company = COMPANY_CODE.toUpperCase();
  const own = company === 'QZ' || company === 'VELMORA' ? siteOf(company) : '';
  return own || siteOf(/quenza/i.test(API_ORIGIN) ? 'QZ' : 'VELMORA');
}
