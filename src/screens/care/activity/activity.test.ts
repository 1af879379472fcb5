/*
 * Checks the feed's order, the card's figures and the wording of times against one fixed moment.
 * The records pass through the real readers first, so the tests also cover how raw server values
 * are understood.
 */
import { expect, it } from 'vitest';

import { activityItems, activitySummary, when } from './activity';
import { readAppointment } from '../appointments/calendar';
import { fmtWhen, readTasks } from '../tasks/task';

/**
 * Months count from 0, so this is 5 March 2025, 11:00 local time.
 */
const now = new Date(2025, 2, 5, 11);
const activity = {
  now,
  appointments: [
    { id: 1, kind: 'booking', start_time: '14:00:00' },
    { id: 2, kind: 'booking', start_time: '09:00' },
    { id: 3, kind: 'Walk-in', start_time: '11:00' },
    { id: 4, kind: 'walkin' },
  ].map((record) => readAppointment({ ...record, appt_date: '2025-03-05' })!),
  tasks: readTasks({
    tasks: [
      { id: 1, kind: 'reminder', due_at: 'stand 12' },
      { id: 2, kind: 'reminder', due_at: '2025-03-05 11:00' },
      { id: 3, kind: 'reminder', due_at: '2025-03-05T11:01:00' },
      { id: 4, kind: 'chore' },
    ],
  }),
};

it('orders the feed by time, appointments first and undated items last', () => {
  // Appointment 3 and reminder 2 are both at 11:00, and the appointment goes first. Reminder 1 has
  // free text as its due time, so it sorts with the undated items.
  const order = activityItems(activity).map(({ id }) => id);
  expect(order.join(' ')).toBe('a2 a3 t2 t3 a1 a4 t1 t4');
});

it('counts only due reminders, and never takes a walk-in for the next appointment', () => {
  // Reminder 2 is due exactly now and counts; reminder 3 is a minute early and reminder 1 has no
  // time. Walk-in 3 starts right now but is passed over for `a1`.
  const { total, cells, next } = activitySummary(activity);
  expect([total, cells.map(({ count }) => count), next?.id]).toEqual([8, [2, 2, 1, 1], 'a1']);
});

it('writes times relative to today, and free text as it is', () => {
  // `when` has a word for tomorrow, while `fmtWhen` writes the same day as 6/3.
  const times = [5, 6, 7].map((day) => when(new Date(2025, 2, day, 9, 5), now));
  expect(times).toEqual(['Today 09:05', 'Tomorrow 09:05', '7/3 09:05']);
  expect([fmtWhen('2025-03-06 14:00', now), fmtWhen('stand 12', now)]).toEqual([
    '6/3 14:00',
    'stand 12',
  ]);
});
