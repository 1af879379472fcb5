import { API_ORIGIN, COMPANY_CODE } from '@/config';
import { isLocalOrigin, siteOf } from '@/config/media';

/** The business portal's origin: the firm's web site, or the local development server. */
export function wlOrigin(): string {
  if (isLocalOrigin(API_ORIGIN)) return API_ORIGIN;
  const company = COMPANY_CODE.toUpperCase();
  const companySite = company === 'QZ' || company === 'VELMORA' ? siteOf(company) : '';
  return companySite || siteOf(/quenza/i.test(API_ORIGIN) ? 'QZ' : 'VELMORA');
}
