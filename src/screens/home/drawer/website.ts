import { API_ORIGIN } from '@/config';
import { asRecord, firstText } from '@/net/reading';

/** The firm's web site, or the server's origin when the store names none. */
export function resolveWebsite(store: unknown): string {
  const site = firstText(asRecord(store), 'website', 'site_url', 'web_url', 'url');
  if (!site) return API_ORIGIN;
  return /^https?:\/\//i.test(site) ? site : `https://${site}`;
}
