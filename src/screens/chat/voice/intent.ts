/** The grammar of voice commands, in English and Hinglish. */
import type { Id } from '@/net/reading';

import { parseWhen, timeText } from './when';

export interface AppUser {
  id: Id | null;
  name: string;
}

/** Tried from top to bottom; a row's first phrase is its label. */
const VOICE_TARGETS = [
  {
    screen: 'Exhibition',
    phrases: ['exhibition counter', 'counter kholo', 'counter open', 'scan list'],
  },
  { tab: 'exhibition', phrases: ['exhibition', 'exhibition hub', 'exhibition kholo'] },
  {
    screen: 'Proforma',
    phrases: ['proforma', 'proforma invoice', 'invoice list', 'proforma kholo'],
  },
  {
    screen: 'ItemCertificates',
    phrases: ['certificate', 'certificates', 'item certificates', 'certificate kholo'],
  },
  { screen: 'Exhibition', phrases: ['browse stock', 'stock search', 'show stock'] },
  { tab: 'shop', phrases: ['collection', 'shop', 'products', 'collection kholo'] },
  { screen: 'Categories', phrases: ['categories', 'category', 'category kholo'] },
  { tab: 'wishlist', phrases: ['wishlist', 'saved items'] },
  { tab: 'orders', phrases: ['orders', 'my orders', 'show orders'] },
  { screen: 'TalkToUs', phrases: ['contact', 'talk to us', 'support', 'boutique'] },
  { screen: 'AccountHub', phrases: ['profile', 'settings', 'account settings'] },
  { screen: 'Tasks', phrases: ['tasks', 'my tasks', 'task list'] },
  { tab: 'home', phrases: ['home', 'dashboard', 'ghar'] },
] as const;

type TargetScreen = Extract<(typeof VOICE_TARGETS)[number], { screen: string }>['screen'];

export const VOICE_SUGGESTIONS = [
  'Show me the collection',
  'Open my wishlist',
  'Show my orders',
  'Show categories',
  'Build a catalogue of diamond rings',
  'Show certificates',
  'Talk to us',
  'Help',
];

export type TaskIntent = { title: string; when: Date | null; say: string } & (
  { kind: 'task'; assignee: string; assignee_id: Id | null } | { kind: 'reminder' }
);

/** An intent that the user confirms before it runs; `say` is the question. */
export type ActionIntent =
  | TaskIntent
  | { kind: 'catalogue'; query: string; say: string }
  | ({ kind: 'open'; label: string; say: string } & (
      { screen: TargetScreen; tab: null } | { screen: null; tab: string }
    ));

type VoiceIntent =
  | { kind: 'none' }
  | { kind: 'help' }
  | { kind: 'ask'; question: string; say: string }
  | ActionIntent;

export function parseVoiceIntent(
  text: unknown,
  { users = [], now = new Date() }: { users?: readonly AppUser[]; now?: Date } = {},
): VoiceIntent {
  const command = String(text ?? '').trim();
  const lower = command.toLowerCase();
  if (!command) return { kind: 'none' };
  if (/^(help|madad|what can you do|kya kar sakte ho)/.test(lower)) return { kind: 'help' };
  if (/(assign|saunp|de do|dedo)\b/.test(lower) && /task|kaam|work|report|check/.test(lower)) {
    return parseTask(command, users, now);
  }
  if (/remind|yaad dila|alarm/.test(lower)) return parseReminder(command, now);
  if (/[ck]atalog/.test(lower)) return parseCatalogue(command);

  const target = VOICE_TARGETS.find(({ phrases }) =>
    phrases.some((phrase) => lower.includes(phrase)),
  );
  if (!target) return { kind: 'ask', question: command, say: command };
  const [label] = target.phrases;
  const place =
    'tab' in target ? { screen: null, tab: target.tab } : { screen: target.screen, tab: null };
  return { kind: 'open', ...place, label, say: `Open ${label}?` };
}

/** They find the name in "Ravi ko …" and in "… to Priya". */
const NAME_KO = /([\u0900-\u097f\w. -]{2,40}?)\s+ko\s+/i;
const TO_NAME = /\bto\s+([\w. -]{2,40})$/i;

export function findAssignee(text: string, users: readonly AppUser[] = []) {
  const heard = (NAME_KO.exec(text) ?? TO_NAME.exec(text))?.[1]?.trim() ?? '';
  if (!heard) return { name: '', user: null };
  const wanted = heard.toLowerCase();
  const find = (test: (name: string) => boolean) =>
    users.find(({ name }) => name && test(name.toLowerCase()));
  const user =
    find((name) => name === wanted) ??
    find((name) => name.includes(wanted) || wanted.includes(name));
  return { name: user?.name ?? heard, user: user ?? null };
}

/** " to Priya · due 5 Sep 2026, 5:00 PM", without the parts that are unknown. */
export const assignment = (assignee: string, when: Date | null) =>
  (assignee && ` to ${assignee}`) + (when ? ` · due ${timeText(when)}` : '');

function parseTask(command: string, users: readonly AppUser[], now: Date): TaskIntent {
  const { name: assignee, user } = findAssignee(command, users);
  const when = parseWhen(command, now);
  const title =
    command
      .replace(NAME_KO, '')
      .replace(/\b(assign kar do|assign karo|assign|task|kar do|karo)\b/gi, '')
      .replace(TO_NAME, '')
      .trim() || command;
  const say = `Assign “${title}”${assignment(assignee, when)}?`;
  return { kind: 'task', title, assignee, assignee_id: user?.id ?? null, when, say };
}

function parseReminder(command: string, now: Date): TaskIntent {
  const when = parseWhen(command, now);
  const title =
    command
      .replace(/^(please|plz|kripya)\s+/i, '')
      .replace(/^(reminder set kar(do|o)?|yaad dila(na|do|de)?|remind me|reminder|remind)\s*/i, '')
      .replace(/^(to|for|ke liye|ki|ka)\s+/i, '')
      .replace(/\b(in|after|baad|at|baje)\b.*$/is, '')
      .trim() || command;
  const time = when ? ` at ${timeText(when)}` : ' (no time heard — will be saved without one)';
  return { kind: 'reminder', title, when, say: `Set a reminder for “${title}”${time}?` };
}

/** Removed from a command in this order; what remains is the search text. */
const CATALOGUE_WORDS = [
  /\b(ka|ki|ke|kaa)\s+(catalogue|catalog|katalog)\b/gi,
  /catalogue|catalog|katalog/i,
  /\b(banao|create it|banade|bana|make|create|build|prepare|taiyar karo|nikalo|nikal do)\b/gi,
  /\b(bhejo|bhej do|send|share|karo|kar do|do|de do)\b/gi,
  /\b(search|dhundo|dhund|find|show|dikhao|dikha|lao|laao)\b/gi,
  /\b(kholo|khol|open|dekho|dekhna|chahiye)\b/gi,
  /\b(a|an|the|of|for|me|mujhe|liye|ke|ka|ki|image|wala|wale|vala)\b/gi,
  /\s+/g,
];

function parseCatalogue(text: string): ActionIntent {
  const plain = text.replace(/\b(please|plz|kripya)\b/gi, '');
  const query = CATALOGUE_WORDS.reduce((rest, words) => rest.replace(words, ' '), plain).trim();
  const say = query
    ? `Search “${query}” and build a catalogue from what you pick?`
    : 'Open the catalogue builder?';
  return { kind: 'catalogue', query, say };
}
