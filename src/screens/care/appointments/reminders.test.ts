import { expect, it, vi } from 'vitest';

import { api } from '@/net/storefront';
import { resetDevice } from '@/platform/device';
import { scheduledReminders } from '@/platform/notifications';
import { toDay } from '@/ui/forms/monthGrid';

import { addDays, readAppointment } from './calendar';
import { followAppointments, scheduleApptReminder } from './reminders';

it('reminders follow appointments that a colleague has moved or cancelled', async () => {
  resetDevice();
  __device.answer('notifications', 'permission', 'granted');
  const day = (count: number) => toDay(addDays(new Date(), count));
  const booked = (id: number, appt_date: string, start_time = '10:00') =>
    readAppointment({ id, kind: 'booking', customer_name: `No. ${id}`, appt_date, start_time })!;
  const kept = booked(1, day(1));
  const later = booked(4, day(100));
  for (const one of [kept, booked(2, day(1)), booked(3, day(1)), later]) {
    await scheduleApptReminder(one);
  }
  const bodies = async () => (await scheduledReminders()).map(({ body }) => body).sort();

  const load = vi.spyOn(api, 'appointments').mockResolvedValue({ success: false });
  await followAppointments();
  expect(await bodies()).toHaveLength(4);

  load.mockResolvedValue({ success: true, appointments: [kept, booked(2, day(3), '15:00')] });
  await followAppointments();
  expect(await bodies()).toEqual(['No. 1 · 10:00', 'No. 2 · 15:00', 'No. 4 · 10:00']);
  expect(__device.log.filter(({ action }) => action === 'schedule')).toHaveLength(5);
});
