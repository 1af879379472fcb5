import { openLink } from '@/platform/links';

export interface SiteFrameProps {
  /** A page of the firm's own site. */
  url: string;
  /** The accessibility label. */
  title: string;
  /** Receives messages posted by this origin; those of other origins are ignored. */
  onMessage?: (text: string) => void;
}

export const siteOrigin = (url: string) => /^https?:\/\/[^/?#\\]+/i.exec(url)?.[0].toLowerCase();

/**
 * Whether a web view that shows `page` may load `url`. It stays on its site: other links open in the
 * browser, mail app or dialler, and other schemes are blocked.
 */
export function staysOnSite(page: string, url: string): boolean {
  if (siteOrigin(url) === siteOrigin(page) || url === 'about:blank') return true;
  if (/^(https?|mailto|tel):/i.test(url)) void openLink(url);
  return false;
}
