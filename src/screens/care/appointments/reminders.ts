/** A local notification shortly before an appointment. Nothing here throws. */
import { scheduleLocalReminder } from '@/context/notifications/push';
import { asText, type Id } from '@/net/reading';
import { cancelReminder, canNotify, scheduledReminders } from '@/platform/notifications';

import { slotDate, type AppointmentDraft } from './calendar';

const LEAD_MINUTES = 10;

export async function cancelApptReminder(id: Id | undefined): Promise<void> {
  if (id === undefined || !canNotify()) return;
  try {
    for (const reminder of await scheduledReminders()) {
      if (asText(reminder.data.apptId) === String(id)) await cancelReminder(reminder.id);
    }
  } catch {
    // The reminder stays; the user couldn't do anything about it.
  }
}

/** Replaces the appointment's reminder; returns when the new one fires, or null if none was set. */
export async function scheduleApptReminder(appointment: AppointmentDraft): Promise<Date | null> {
  const { id, appt_date, start_time, customer_name, notes } = appointment;
  // Even if no new one is set, as for an appointment that was moved into the past.
  await cancelApptReminder(id);
  const start = slotDate(appt_date, start_time);
  if (!start) return null;

  const at = new Date(start.getTime() - LEAD_MINUTES * 60_000);
  const title = `Appointment in ${LEAD_MINUTES} minutes`;
  const body = `${customer_name} · ${start_time}${notes ? ` — ${notes}` : ''}`;
  const data = { apptId: asText(id), screen: 'Appointments' };
  return (await scheduleLocalReminder(title, body, at, { data })) ? at : null;
}
