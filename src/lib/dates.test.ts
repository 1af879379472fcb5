/*
 * Checks how dates are read, formatted and tidied, by pairing inputs with the text or moment
 * expected. Input without a zone is compared in local time and input with one against a `Date.UTC`
 * moment, so the results don't depend on the machine's time zone. Text that can't be read must
 * come back as it was.
 */
import { expect, it } from 'vitest';

import { dateText, formatDate, readDate, shortDate, typedDate, typedTime } from './dates';

// A string is cut by its leading digits and never converted, so 23:30Z stays 5 March in any time
// zone. Month 13 has no name, so that text comes back whole.
it.each([
  ['2026-09-05', '5 Sep 2026'],
  ['2024-03-05T23:30:00Z', '5 Mar 2024'],
  ['2024-12-31 23:59:59', '31 Dec 2024'],
  ['05/03/2024', '05/03/2024'],
  ['2024-13-05', '2024-13-05'],
  [new Date(2026, 4, 1), '1 May 2026'],
  [0, '—'],
  ['', '—'],
  [null, '—'],
])('shortDate(%j) is %s', (value, text) => {
  expect(shortDate(value)).toBe(text);
});

it.each([
  ['5 Sep 2026', '2026-09-05 00:00'],
  ['05-sept-2026 12:15 AM', '2026-09-05 00:15'],
  ['September 5, 2026, 4:30 pm', '2026-09-05 16:30'],
  ['2026-12-20 04:30 PM', '2026-12-20 16:30'],
  ['2026/09/05', '2026-09-05 00:00'],
  ['2026-9-5T09:30', '2026-09-05 09:30'],
])('reads %j in any engine', (text, expected) => {
  expect(formatDate(readDate(text)!, 'yyyy-MM-dd HH:mm')).toBe(expected);
});

// 30 February rolls over to 2 March, and "Sat" gives month -1, so the rebuilt date no longer
// matches its parts. Day-first digits match none of the day forms.
it.each([
  '2026-28-12 10:00',
  '2026-02-30',
  '0000-00-00 00:00:00',
  '2026-09-05 24:30',
  '2026-09-05x',
  '05-09-2026',
  '05/09/2026',
  '2026-09',
  '5 Sat 2026',
  'Week 12',
  '20260905',
  '13:00 pm',
])('%j is no date, and shows as it came', (text) => {
  expect(readDate(text)).toBeNull();
  expect(dateText(text, 'd MMM yyyy')).toBe(text);
});

it.each([
  ['dd MMM yyyy, HH:mm', '05 Sep 2026, 09:07'],
  ['dd MMMM yyyy', '05 September 2026'],
  ['EEE MMM dd yyyy', 'Sat Sep 05 2026'],
  ['yyyy-MM-dd HH:mm:ss', '2026-09-05 09:07:03'],
  ['d/M HH:mm', '5/9 09:07'],
  ['d-MMM', '5-Sep'],
  ['h:mm a', '9:07 AM'],
])('%s gives %s', (pattern, text) => {
  expect(formatDate(new Date(2026, 8, 5, 9, 7, 3), pattern)).toBe(text);
});

it('counts noon and midnight as twelve', () => {
  const hours = [0, 12, 23].map((hour) => formatDate(new Date(2026, 0, 1, hour), 'h a'));
  expect(hours).toEqual(['12 AM', '12 PM', '11 PM']);
});

it('parses server formats, and a date without a time as local', () => {
  expect(readDate('2026-09-05 09:30:00')).toEqual(new Date(2026, 8, 5, 9, 30));
  expect(readDate('2026-09-05')).toEqual(new Date(2026, 8, 5));
  const moment = new Date(Date.UTC(2026, 8, 5, 9, 30));
  expect(readDate('2026-09-05T09:30:00Z')).toEqual(moment);
  // The offset is 5 * 60 + 30 = 330 minutes, and 15:00 less that is 09:30 UTC.
  expect(readDate('2026-09-05 15:00:00 +05:30')).toEqual(moment);
  expect(readDate('2026-09-05 09:30:00+00')).toEqual(moment);
  expect(readDate('2026-09-05 09:30 UTC')).toEqual(moment);
  expect(readDate('2026-09-05T09:30:00.250Z')).toEqual(new Date(+moment + 250));
  expect(readDate('Sat, 05 Sep 2026 09:30:00 GMT')).toEqual(moment);
  expect(dateText('not a date', 'dd MMM yyyy')).toBe('not a date');
  expect([dateText('', 'HH:mm'), dateText(null, 'HH:mm')]).toEqual(['', '']);
});

// The day comes first, so 5/12 is 5 December; the year 26 is padded to 2026.
it.each([
  ['5/12/2026', '2026-12-05'],
  [' 05.12.26 ', '2026-12-05'],
  ['٠٥-١٢-٢٠٢٦', '2026-12-05'],
  ['2026-12-5', '2026-12-05'],
  ['5 Dec 2026', '2026-12-05'],
  ['5/12/2026 9.30', '2026-12-05 09:30'],
])('takes the typed %j for %s', (typed, date) => {
  expect(typedDate(typed)).toBe(date);
});

// An empty time leaves only the day that `typedTime` puts in front, which has no time part to
// return.
it.each(['5/12/20', '5/12/202', '31/2/2026', '12/25/2026', '5/12-2026', 'next week', '12', ''])(
  'leaves %j as it was typed',
  (typed) => expect([typedDate(typed), typedTime(typed)]).toEqual([typed, typed]),
);

it.each([
  ['9:30', '09:30'],
  ['9.30', '09:30'],
  ['๙:๓๐', '09:30'],
  ['2:30 pm', '14:30'],
  ['25:00', '25:00'],
  ['9:3', '9:3'],
])('takes the typed time %j for %s', (typed, time) => {
  expect(typedTime(typed)).toBe(time);
});
