/** A local notification shortly before an appointment. Nothing here throws. */
import { scheduleLocalReminder } from '@/context/notifications/push';
import { createTaskQueue } from '@/lib/queue';
import { asId, asList, asText, type Id } from '@/net/reading';
import { api } from '@/net/storefront';
import { cancelReminder, canNotify, scheduledReminders } from '@/platform/notifications';
import { toDay } from '@/ui/forms/monthGrid';

import { addDays, calendarDay, readAppointment, slotDate, type AppointmentDraft } from './calendar';

const LEAD_MINUTES = 10;
/** How far ahead changed appointments are looked for. */
const DAYS_AHEAD = 90;

const bodyOf = ({ customer_name, start_time, notes }: AppointmentDraft) =>
  `${customer_name} · ${start_time}${notes ? ` — ${notes}` : ''}`;

export async function cancelApptReminder(id: Id | undefined): Promise<void> {
  if (id === undefined || !canNotify()) return;
  try {
    for (const reminder of await scheduledReminders()) {
      if (asText(reminder.data.apptId) === String(id)) await cancelReminder(reminder.id);
    }
  } catch {
    // The reminder then fires; there is nothing that the user could do about it.
  }
}

/** Replaces the appointment's reminder; returns when the new one fires, or null if none was set. */
export async function scheduleApptReminder(appointment: AppointmentDraft): Promise<Date | null> {
  const { id, appt_date, start_time } = appointment;
  // First, so that an appointment moved into the past doesn't ring at its old time.
  await cancelApptReminder(id);
  const start = slotDate(appt_date, start_time);
  if (!start) return null;

  const at = new Date(start.getTime() - LEAD_MINUTES * 60_000);
  const title = `Appointment in ${LEAD_MINUTES} minutes`;
  const data = { apptId: asText(id), screen: 'Appointments', ...calendarDay(appointment) };
  return (await scheduleLocalReminder(title, bodyOf(appointment), at, { data })) ? at : null;
}

const oneAtATime = createTaskQueue();

/** Colleagues move and cancel appointments too, and this phone's reminders follow. */
export const followAppointments = () => oneAtATime(follow);

async function follow() {
  const reminders = canNotify() ? await scheduledReminders().catch(() => []) : [];
  const [from, to] = [0, DAYS_AHEAD].map((days) => toDay(addDays(new Date(), days)));
  const near = reminders.filter(({ data }) => data.apptId && asText(data.date) < to!);
  if (!near.length) return;
  const { success, appointments } = await api.appointments({ from, to });
  if (!success || !Array.isArray(appointments)) return;
  const latest = asList(appointments, readAppointment);
  for (const { body, data } of near) {
    const appointment = latest.find(({ id }) => String(id) === asText(data.apptId));
    if (!appointment) await cancelApptReminder(asId(data.apptId) ?? undefined);
    else if (bodyOf(appointment) !== body || appointment.appt_date !== data.date) {
      await scheduleApptReminder(appointment);
    }
  }
}
