import { expect, it } from 'vitest';

import { ago } from './picks';

it.each([
  ['2026-09-05 08:59:00', 'today'],
  ['2026-09-05 23:00:00', 'today'],
  ['2026-09-04 18:00:00', 'today'],
  ['2026-09-04 09:00:00', 'yesterday'],
  ['2026-08-31 08:00:00', '5 days ago'],
  ['', ''],
  ['soon', ''],
])('a pick sent at "%s" is from %j', (time, text) => {
  expect(ago(time, new Date(2026, 8, 5, 9))).toBe(text);
});
