/** The firm's contact channels: what the server names, as links that the phone may open. */
import { asList, asRecord, asText } from '@/net/reading';
import type { ApiResult } from '@/net/result';
import type { IconName } from '@/ui/Icon';

export interface Contact {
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

const handle = (target: string) => encodeURIComponent(target.replace(/^@/, ''));
/** In a number or a mail address, "+" and "@" stand for themselves. */
const address = (target: string) =>
  encodeURIComponent(target).replace(/%2B|%40/g, decodeURIComponent);

const CUSTOM: Channel = { icon: 'link', color: '#8e6d2c', linkTo: (target) => target };

const CHANNELS: Record<string, Channel> = {
  whatsapp: {
    icon: 'logo-whatsapp',
    color: '#25D366',
    linkTo: (target) => `https://wa.me/${target.replace(/[^\d+]/g, '')}`,
  },
  call: { icon: 'call', color: '#0ea5e9', linkTo: (target) => `tel:${address(target)}` },
  sms: {
    icon: 'chatbubble-ellipses',
    color: '#6366f1',
    linkTo: (target) => `sms:${address(target)}`,
  },
  line: {
    icon: 'chatbubbles',
    color: '#06C755',
    linkTo: (target) => `https://line.me/R/ti/p/${encodeURIComponent(target)}`,
  },
  telegram: {
    icon: 'paper-plane',
    color: '#229ED9',
    linkTo: (target) => `https://t.me/${handle(target)}`,
  },
  messenger: {
    icon: 'logo-facebook',
    color: '#0084FF',
    linkTo: (target) => `https://m.me/${handle(target)}`,
  },
  email: { icon: 'mail', color: '#ea4335', linkTo: (target) => `mailto:${address(target)}` },
  instagram: {
    icon: 'logo-instagram',
    color: '#E1306C',
    linkTo: (target) => `https://www.instagram.com/${handle(target)}`,
  },
  maps: {
    icon: 'location',
    color: '#22c55e',
    linkTo: (target) => `https://maps.google.com/?q=${encodeURIComponent(target)}`,
  },
  custom: CUSTOM,
};

/** The web, a call, a message or a map: nothing that runs a script, reads a file or starts an app's insides. */
const MEANT_FOR_PEOPLE =
  /^(https?|mailto|tel|sms|geo|whatsapp|tg|line|viber|skype|weixin|kakaotalk|zalo|fb-messenger):/i;

function readContact(value: unknown): Contact | null {
  const { channel, type, value: target, url, link: other, label, color } = asRecord(value);
  const kind = (asText(channel) || asText(type)).trim().toLowerCase();
  const to = (asText(target) || asText(url) || asText(other)).trim();
  if (!kind || !to) return null;
  const known = Object.hasOwn(CHANNELS, kind) ? (CHANNELS[kind] as Channel) : CUSTOM;
  // Some firms name the whole link where others name a number or a handle.
  const link = MEANT_FOR_PEOPLE.test(to) ? to : known.linkTo(to);
  if (!MEANT_FOR_PEOPLE.test(link)) return null;
  return {
    label: asText(label) || kind,
    icon: known.icon,
    color: asText(color) || known.color,
    link,
  };
}

export const readContacts = (answer: ApiResult<'buttons'>): Contact[] =>
  answer.success === true ? asList(answer.buttons, readContact) : [];
