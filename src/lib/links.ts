import { encodeComponent } from './uri';

const WEB_LINK = /^https?:\/\/[^\s/\\]/i;

// An allowlist, because any installed app can register a scheme, and `javascript:`, `intent:` and
// `file:` are unsafe. The last pattern is for the firms' own apps, which can take over the session.
const APP_LINK =
  /^(tel|sms|smsto|mailto|geo|market|upi|whatsapp|tg|line|viber|skype|weixin|kakaotalk|zalo|fb-messenger|[a-z]+-(erp|customer)):/i;

/** Whether this is an http or https URL with a host. */
export const isWebLink = (url: string) => WEB_LINK.test(url.trim());

/** Whether a link from a server or another app may be opened. */
export const isSafeLink = (url: string) => isWebLink(url) || APP_LINK.test(url.trim());

/** Lower-cases the scheme: Android would find no app for "HTTPS://…". */
export const normalizeLink = (url: string) =>
  url.trim().replace(/^[^:]+:/, (scheme) => scheme.toLowerCase());

/** The digits of a phone number with a country code; '' for any other. */
function internationalNumber(phone: string): string {
  const number = phone.replace(/\(0\)|[^\d+]/g, '');
  const [, marked, long] = /^(?:\+|00)([1-9]\d+)$|^([1-9]\d{10,})$/.exec(number) ?? [];
  return marked ?? long ?? '';
}

/**
 * WhatsApp's click-to-chat link. A number without a country code is left out, so the user picks
 * the chat: WhatsApp would read its first digits as a country code and open a stranger's chat.
 */
export const whatsAppLink = (phone: string, text: string) =>
  `https://wa.me/${internationalNumber(phone)}?text=${encodeComponent(text)}`;

/** The recipient is encoded too, or it could add a `?bcc=` of its own. */
export const mailtoLink = (to: string, subject: string, body: string, cc = '') =>
  `mailto:${encodeComponent(to)}?${cc && `cc=${encodeComponent(cc)}&`}subject=${encodeComponent(subject)}&body=${encodeComponent(body)}`;
