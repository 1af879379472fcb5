/** Parses the firm's contact channels into links that are safe to open. */
import { encodeComponent, encodeUrl } from '@/lib/uri';
import { asList, asRecord, asText } from '@/net/reading';
import type { ApiResult } from '@/net/result';

import type { IconName } from './Icon';

export interface ContactButton {
  /** The server's key in lower case, such as "whatsapp"; it need not be in `CONTACT_CHANNELS`. */
  channel: string;
  /** The number, handle or address. */
  target: string;
  /** Empty when the server sent none. */
  label: string;
  icon: IconName;
  color: string;
  link: string;
}

interface Channel {
  icon: IconName;
  color: string;
  linkTo: (target: string) => string;
}

const encodeHandle = (target: string) => encodeComponent(target.replace(/^@/, ''));
/** "+" and "@" stay unescaped in phone numbers and email addresses. */
const encodeAddress = (target: string) =>
  encodeComponent(target).replace(/%2B|%40/g, decodeURIComponent);

/** A web address without its scheme, such as "house.example/shop". */
const BARE_ADDRESS = /^[^\s/:?#@]+\.[a-z]{2,}([/?#:]|$)/i;

const CUSTOM: Channel = {
  icon: 'link',
  color: '#8e6d2c',
  linkTo: (target) => (BARE_ADDRESS.test(target) ? `https://${target}` : target),
};

export const CONTACT_CHANNELS: Record<string, Channel> = {
  whatsapp: {
    icon: 'logo-whatsapp',
    color: '#25D366',
    linkTo: (target) => `https://wa.me/${target.replace(/[^\d+]/g, '')}`,
  },
  call: { icon: 'call', color: '#0ea5e9', linkTo: (target) => `tel:${encodeAddress(target)}` },
  sms: {
    icon: 'chatbubble-ellipses',
    color: '#6366f1',
    linkTo: (target) => `sms:${encodeAddress(target)}`,
  },
  line: {
    icon: 'chatbubbles',
    color: '#06C755',
    linkTo: (target) => `https://line.me/R/ti/p/${encodeComponent(target)}`,
  },
  telegram: {
    icon: 'paper-plane',
    color: '#229ED9',
    linkTo: (target) => `https://t.me/${encodeHandle(target)}`,
  },
  messenger: {
    icon: 'logo-facebook',
    color: '#0084FF',
    linkTo: (target) => `https://m.me/${encodeHandle(target)}`,
  },
  email: { icon: 'mail', color: '#ea4335', linkTo: (target) => `mailto:${encodeAddress(target)}` },
  instagram: {
    icon: 'logo-instagram',
    color: '#E1306C',
    linkTo: (target) => `https://www.instagram.com/${encodeHandle(target)}`,
  },
  facebook: {
    icon: 'logo-facebook',
    color: '#1877F2',
    // A page without a name of its own is at "pages/House/7" or "profile.php?id=61".
    linkTo: (target) => `https://www.facebook.com/${encodeUrl(target.replace(/^@/, ''))}`,
  },
  maps: {
    icon: 'location',
    color: '#22c55e',
    linkTo: (target) => `https://maps.google.com/?q=${encodeComponent(target)}`,
  },
  custom: CUSTOM,
};

/** Web, phone, messaging and map links only: no scripts, files or intents. */
const ALLOWED_SCHEME =
  /^(https?|mailto|tel|sms|geo|whatsapp|tg|line|viber|skype|weixin|kakaotalk|zalo|fb-messenger):/i;

export function readContact(value: unknown): ContactButton | null {
  const { channel, type, value: target, url, link: other, label, color } = asRecord(value);
  const kind = (asText(channel) || asText(type)).trim().toLowerCase();
  const to = (asText(target) || asText(url) || asText(other)).trim();
  if (!kind || !to) return null;
  const known = Object.hasOwn(CONTACT_CHANNELS, kind)
    ? (CONTACT_CHANNELS[kind] as Channel)
    : CUSTOM;
  // Some firms send a full link instead of a number or a handle.
  const link = ALLOWED_SCHEME.test(to) ? to : known.linkTo(to);
  if (!ALLOWED_SCHEME.test(link)) return null;
  return {
    channel: kind,
    target: to,
    label: asText(label),
    icon: known.icon,
    color: asText(color) || known.color,
    link,
  };
}

export const readContacts = (response: ApiResult<'buttons'>): ContactButton[] =>
  response.success === true ? asList(response.buttons, readContact) : [];
