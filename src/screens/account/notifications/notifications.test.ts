import { expect, test } from 'vitest';

import { timeAgo } from './inbox';
import { prefSummary, latestWith, readPref, typedLead } from './reminders';

test.each([
  ['2026-09-20 13:00:00', 'just now'],
  ['2026-09-20 11:59:01', 'just now'],
  ['2026-09-20T11:59:00', '1m ago'],
  ['2026-09-20 10:59:00', '1h ago'],
  ['2026-09-19 11:00:00', '1 day ago'],
  ['2026-09-14 11:00:00', '6 days ago'],
  ['2026-09-05 11:00:00', '05 Sep'],
  ['', ''],
])('%s is "%s"', (createdAt, age) => {
  expect(timeAgo(createdAt, new Date(2026, 8, 20, 12).getTime())).toBe(age);
});

test.each([
  ['', 'Warns at the exact time'],
  ['1a2', 'Warns 12 min before'],
  ['90', 'Warns 1.5 hr before'],
  ['1440', 'Warns 1 day before'],
  ['99999', 'Warns 168 hr before'],
])('the typed lead time "%s" reads "%s"', (typed, summary) => {
  expect(prefSummary(readPref({ enabled: 1, lead_minutes: typedLead(typed) }))).toBe(summary);
});

test('a save changes only what was edited, in the list as another phone has left it', () => {
  const [order, task] = [
    { type: 'order', lead_minutes: 5 },
    { type: 'task', lead_minutes: 5 },
  ];
  const edited = [{ ...readPref(order), lead_minutes: 30 }, readPref(task)];
  const latest = [readPref({ ...order, enabled: 1 }), readPref({ ...task, lead_minutes: 60 })];
  expect(latestWith(latest, edited)).toEqual([
    { type: 'order', enabled: 1, lead_minutes: 30 },
    { type: 'task', lead_minutes: 60 },
  ]);
});
