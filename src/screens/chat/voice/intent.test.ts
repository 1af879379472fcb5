import { expect, test } from 'vitest';

import { findAssignee, parseVoiceIntent, VOICE_SUGGESTIONS } from './intent';
import { parseWhen, timeText, toSql } from './when';

const now = new Date(2026, 2, 5, 12, 0, 40);
const users = [
  { id: 1, name: '' },
  { id: 2, name: 'Priya Shah' },
  { id: 3, name: 'Mehul Jain' },
  { id: 4, name: 'Mehul' },
];

test.each<[string, object]>([
  ['  ', { kind: 'none' }],
  ['madad chahiye', { kind: 'help' }],
  ['can you help', { kind: 'ask', question: 'can you help' }],
  ['I assigned the report', { kind: 'ask' }],
  [
    'Assign the stock report to Priya',
    { kind: 'task', assignee_id: 2, say: 'Assign “the stock report” to Priya Shah?' },
  ],
  [
    'Ravi ko report check karne ka task assign kar do',
    { title: 'report check karne ka', assignee: 'Ravi', assignee_id: null },
  ],
  ['रवि ko stock ko check assign karo', { assignee: 'रवि', title: 'stock ko check' }],
  [
    'remind me to call Ravi at 5 pm',
    { say: `Set a reminder for “call Ravi” at ${timeText(new Date(2026, 2, 5, 17))}?` },
  ],
  ['remind me in 10 minutes to call', { title: 'remind me in 10 minutes to call' }],
  ['remind me tomorrow at 10 am', { title: 'tomorrow' }],
  ['plz reminder set karo dawai at 9 pm', { title: 'dawai' }],
  ['show reminders', { kind: 'reminder', title: 'show reminders', when: null }],
  ['Build a catalogue of diamond rings', { kind: 'catalogue', query: 'diamond rings' }],
  ['diamond rings ka catalogue banao', { query: 'diamond rings' }],
  ['catalogue banao', { query: '', say: 'Open the catalogue builder?' }],
  ['scan list', { screen: 'Exhibition', tab: null, say: 'Open exhibition counter?' }],
  ['exhibition kholo', { screen: null, tab: 'exhibition' }],
  ['my homework', { tab: 'home' }],
])('understands "%s"', (text, intent) => {
  expect(parseVoiceIntent(text, { users, now })).toMatchObject(intent);
});

test('each suggestion does what it says', () => {
  const intents = VOICE_SUGGESTIONS.map((text) => parseVoiceIntent(text));
  expect(
    intents.map((intent) => (intent.kind === 'open' ? (intent.tab ?? intent.screen) : intent.kind)),
  ).toEqual([
    'shop',
    'wishlist',
    'orders',
    'Categories',
    'catalogue',
    'ItemCertificates',
    'TalkToUs',
    'help',
  ]);
});

test('an exact name wins over an earlier partial one', () => {
  expect(findAssignee('assign work to mehul', users).user?.id).toBe(4);
});

test.each([
  ['in 2 hours', '2026-03-05 14:00:00'],
  ['3 din baad', '2026-03-08 12:00:00'],
  ['at 5 pm or in 5mins', '2026-03-05 12:05:00'],
  ['at 7', '2026-03-06 07:00:00'],
  ['at 9 raat', '2026-03-05 21:00:00'],
  ['at 9 baje raat', '2026-03-06 09:00:00'],
  ['kal 11 baje', '2026-03-06 10:00:00'],
  ['at 12 am', '2026-03-06 00:00:00'],
  ['tomorrow 6.30 pm', '2026-03-06 18:30:00'],
  ['report nikalo at 5 pm', '2026-03-06 17:00:00'],
  ['some time', null],
])('reads the time in "%s"', (text, expected) => {
  const when = parseWhen(text, now);
  expect(when && toSql(when)).toBe(expected);
});
