/*
 * Checks the slots and days derived from a show, the validation of both sheets, and how a day's
 * appointments are sorted. Most cases are small changes to a valid record, so each row of a table
 * shows the effect of one field. An empty validation message means that the input is accepted.
 */
import { describe, expect, it } from 'vitest';

import { daySchedule, NEW_SHOW, readAppointment, showDays, slotDate, slotsFor } from './calendar';
import { appointmentValidation, showValidation } from './validation';

describe('a show', () => {
  it.each([
    [undefined, 8, '17:00-18:00'],
    [{ slot_minutes: 45 }, 10, '16:45-17:30'],
    [{ slot_minutes: 4 }, 8, '17:00-18:00'],
    [{ slot_minutes: '7.9', day_end: '10:15' }, 2, '10:07-10:14'],
    [{ day_start: '16:xx' }, 2, '17:00-18:00'],
    [{ day_start: 'xx:00' }, 0, undefined],
    [{ day_end: '10:00' }, 0, undefined],
  ])('%j has %i slots, the last %s', (show, count, last) => {
    // A length of 7.9 is cut to 7, giving 10:00 to 10:07 and 10:07 to 10:14; a third slot would
    // end at 10:21, after 10:15. A length of 4 is below the minimum of 5, so the default of 60
    // applies. Unreadable minutes count as 0, but unreadable hours give no slots.
    const slots = slotsFor(show).map(({ start, end }) => `${start}-${end}`);
    expect([slots.length, slots.at(-1)]).toEqual([count, last]);
  });

  it.each([
    ['2024-09-27', 4],
    ['2024-12-01', 21],
    ['', 14],
    ['2024-09-01', 1],
  ])('from 24 September to "%s" offers %i days', (ends_on, count) => {
    // An end before the start still leaves the first day. The second argument has no effect here,
    // because the show has a start date.
    const days = showDays({ starts_on: '2024-09-24', ends_on }, new Date(2024, 0, 1));
    expect([days.length, days[0]]).toEqual([count, new Date(2024, 8, 24)]);
  });

  it.each([
    [{ starts_on: '2024-09-24', ends_on: '2024-09-24' }, /^$/],
    [{ name: ' ' }, /name is required/],
    [{ slot_minutes: '' }, /slot length/],
    [{ day_end: '10:00' }, /day times/],
    [{ starts_on: '2024-09-24', ends_on: '2024-09-23' }, /show dates/],
    [{ ends_on: '2024-04-31' }, /show dates/],
  ])('%j is checked: %s', (change, message) =>
    expect(showValidation({ ...NEW_SHOW, name: 'Basel', ...change })).toMatch(message),
  );
});

describe('an appointment', () => {
  // The blank date is accepted because the validation is also given a day, 29 February 2024, which
  // exists only in leap years.
  const draft = {
    kind: 'booking',
    customer_name: 'Ana',
    appt_date: '',
    start_time: '10:00',
    end_time: '11:00',
  };

  it.each([
    [{}, /^$/],
    [{ kind: 'walkin', start_time: '' }, /^$/],
    [{ customer_name: ' ' }, /name is required/],
    [{ appt_date: '2023-02-29' }, /valid date/],
    [{ appt_date: '0099-01-01' }, /valid date/],
    [{ customer_email: ' ' }, /email/],
    [{ start_time: '9:00' }, /times/],
    [{ end_time: '10:00' }, /times/],
    [{ kind: 'Walk-in', end_time: '24:00' }, /times/],
  ])('%j is checked: %s', (change, message) =>
    expect(appointmentValidation({ ...draft, ...change }, '2024-02-29')).toMatch(message),
  );

  it('is listed exactly once, also when it fills no slot', () => {
    // The ids are the positions in this list, 0 to 5.
    const records = [
      { kind: 'Walk-in', start_time: '11:00:00' },
      { kind: 'booking', start_time: '11:00:00' },
      { kind: 'booking', start_time: '11:00' },
      { kind: 'booking', start_time: '10:30' },
      { kind: 'booking' },
      { kind: 'walkin' },
    ].map((record, id) => readAppointment({ ...record, id })!);
    // Without a show the slots run hourly from 10:00. Records 1 and 2 both want 11:00 and the
    // first gets it, while record 3 starts between two slots. Record 4 has no start time and is
    // listed with the walk-ins.
    const { slots, walkIns, unslotted, booked } = daySchedule(undefined, records);
    // Free slots yield an empty array, which `flatMap` drops.
    expect(slots.flatMap(({ booking }) => booking?.id ?? [])).toEqual([1]);
    expect(walkIns.map(({ id }) => id)).toEqual([0, 4, 5]);
    expect(unslotted.map(({ id }) => id)).toEqual([2, 3]);
    expect(booked).toBe(5);
  });

  it('starts at a local time, if it has one', () => {
    // Only the date part is read, so the "Z" does not shift the hour, and "10" means 10:00.
    expect(slotDate('2025-03-01T00:00:00Z', '10')).toEqual(new Date(2025, 2, 1, 10));
    expect([slotDate('2025-03-01', ''), slotDate('', '10:00')]).toEqual([null, null]);
  });
});
