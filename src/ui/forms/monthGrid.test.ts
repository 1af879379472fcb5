/*
 * Checks the calendar's date helpers with tables of cases: which texts count as a day, how a month
 * fills its grid, how moving between months respects limits, and how a day is replaced within a
 * text.
 */
import { expect, it } from 'vitest';

import { parseDay, toDay } from '@/lib/dates';

import { addMonths, clampMonth, monthGrid, replaceDay } from './monthGrid';

/**
 * Makes a mistyped day in a table fail the test, rather than passing null on.
 */
const date = (day: string) => parseDay(day) ?? expect.fail(`${day} is not a day`);

it.each(['2026-02-29', '2026-13-01', '2026-9-5', '2026-09-05 10:00', 'next week', ''])(
  'rejects "%s" as a day',
  (text) => expect(parseDay(text)).toBeNull(),
);

it.each([
  ['2028-02-15', 2, 29],
  ['2026-02-01', 0, 28],
  ['2026-08-31', 6, 31],
])('lays out the month of %s', (day, firstColumn, length) => {
  // Null cells pad the grid, so the first filled one shows the weekday column, with Sunday as 0.
  const cells = monthGrid(date(day)).flat();
  expect(cells.findIndex(Boolean)).toBe(firstColumn);
  expect(cells.flatMap((cell) => cell?.getDate() ?? [])).toEqual(
    Array.from({ length }, (_, index) => index + 1),
  );
});

it.each([
  ['2026-01-31', 1, {}, '2026-02-01'],
  ['2026-01-31', -1, {}, '2025-12-01'],
  ['2026-09-05', -12, { min: '2026-03-20' }, '2026-03-01'],
  ['2026-09-05', 12, { max: '2026-11-02' }, '2026-11-01'],
  ['2026-09-05', 1, { min: '2027-0' }, '2026-10-01'],
])('moves from %s by %i months within %j', (day, count, range, expected) => {
  // Twelve months before 2026-09-05 is 2025-09-01; that lies before the March limit, so March 2026
  // is expected.
  expect(toDay(clampMonth(addMonths(date(day), count), range))).toBe(expected);
});

it.each([
  ['2026-01-02 14:30', '2026-09-05 14:30'],
  ['2026-01-02', '2026-09-05'],
  ['sometime in 2026', '2026-09-05'],
])('replaces the day in "%s"', (text, expected) => {
  expect(replaceDay(text, '2026-09-05')).toBe(expected);
});
