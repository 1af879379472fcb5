import { encodeComponent } from './uri';

const WEB_LINK = /^https?:\/\/[^\s/\\]/i;

// A list of what is allowed: besides `javascript:`, `intent:` and `file:`, any installed app can
// register a scheme. The last hands a session over to a firm's paired app.
const APP_LINK =
  /^(tel|sms|smsto|mailto|geo|market|upi|whatsapp|tg|line|viber|skype|weixin|kakaotalk|zalo|fb-messenger|[a-z]+-(erp|customer)):/i;

/** Whether this is an http or https URL with a host. */
export const isWebLink = (url: string) => WEB_LINK.test(url.trim());

/** Whether a link from outside may be handed to the system. */
export const isSafeLink = (url: string) => isWebLink(url) || APP_LINK.test(url.trim());

/** Android matches schemes by exact case, so "HTTPS://…" would find no app. */
export const normalizeLink = (url: string) =>
  url.trim().replace(/^[^:]+:/, (scheme) => scheme.toLowerCase());

/** The digits of a number that has a country code, else "". */
function internationalNumber(phone: string): string {
  const number = phone.replace(/\(0\)|[^\d+]/g, '');
  const [, marked, long] = /^(?:\+|00)([1-9]\d+)$|^([1-9]\d{10,})$/.exec(number) ?? [];
  return marked ?? long ?? '';
}

/**
 * WhatsApp's click-to-chat link. Without an international number the user picks the chat: WhatsApp
 * would take the first digits of a local one for another country's code.
 */
export const whatsAppLink = (phone: string, text: string) =>
  `https://wa.me/${internationalNumber(phone)}?text=${encodeComponent(text)}`;

/** The recipient is encoded too, or it could add a `?bcc=` of its own. */
export const mailtoLink = (to: string, subject: string, body: string, cc = '') =>
  `mailto:${encodeComponent(to)}?${cc && `cc=${encodeComponent(cc)}&`}subject=${encodeComponent(subject)}&body=${encodeComponent(body)}`;
