/** Shows, their slots and appointments. Days are "YYYY-MM-DD" and times "HH:MM", both local. */
import { addDays, pad2, parseDay, toDay } from '@/lib/dates';
import { withEdits } from '@/lib/edits';
import { asId, asNumber, asRecord, asText, type Fields, type Id } from '@/net/reading';

/** Keeps the server's other fields, because a record is sent back whole. */
export interface AppointmentDraft extends Fields {
  id?: Id;
  kind: string;
  appt_date: string;
  customer_name: string;
  start_time?: string;
  end_time?: string;
  customer_phone?: string;
  customer_email?: string;
  notes?: string;
}
export type Appointment = Required<AppointmentDraft>;

export interface ShowDraft extends Fields {
  id?: Id;
  name: string;
  city?: string;
  starts_on?: string;
  ends_on?: string;
  day_start: string;
  day_end: string;
  slot_minutes: number | string;
}
export type Show = Required<ShowDraft>;

export interface AppointmentSlot {
  start: string;
  end: string;
}

export const NEW_SHOW = { name: '', slot_minutes: 60, day_start: '10:00', day_end: '18:00' };
const MAX_SHOW_DAYS = 21;
const OPEN_ENDED_DAYS = 14;

const hhmm = (time: unknown) => asText(time).slice(0, 5);
const dayOf = (date: unknown) => asText(date).slice(0, 10);

export function readAppointment(value: unknown): Appointment | null {
  const record = asRecord(value);
  const id = asId(record.id);
  if (id === null) return null;
  return {
    ...record,
    id,
    kind: asText(record.kind),
    appt_date: dayOf(record.appt_date),
    start_time: hhmm(record.start_time),
    end_time: hhmm(record.end_time),
    customer_name: asText(record.customer_name),
    customer_phone: asText(record.customer_phone),
    customer_email: asText(record.customer_email),
    notes: asText(record.notes),
  };
}

export function readShow(value: unknown): Show | null {
  const record = asRecord(value);
  const id = asId(record.id);
  if (id === null) return null;
  return {
    ...record,
    id,
    name: asText(record.name),
    city: asText(record.city),
    starts_on: dayOf(record.starts_on),
    ends_on: dayOf(record.ends_on),
    day_start: hhmm(record.day_start) || NEW_SHOW.day_start,
    day_end: hhmm(record.day_end) || NEW_SHOW.day_end,
    slot_minutes: asNumber(record.slot_minutes) || NEW_SHOW.slot_minutes,
  };
}

/** Edited as one, or a changed start could meet the end that a colleague has set. */
const SPANS = [
  ['appt_date', 'start_time', 'end_time'],
  ['starts_on', 'ends_on'],
  ['day_start', 'day_end'],
];

/** The latest version of an appointment or show, with what was changed in its sheet. */
export function withSheetEdits<T extends Fields>(latest: T, shown: T, edited: T): T {
  const spans = SPANS.filter((span) => span.some((name) => edited[name] !== shown[name])).flat();
  const times = Object.fromEntries(spans.map((name) => [name, edited[name]]));
  return { ...withEdits(latest, shown, edited), ...times };
}

export const isWalkIn = ({ kind }: Pick<AppointmentDraft, 'kind'>) =>
  kind.toLowerCase().replace(/[^a-z]/g, '') === 'walkin';

export const isSlotLength = (minutes: number) => minutes >= 5 && minutes <= 720;

/** NaN when the hours are not a number. */
function minuteOfDay(time: string) {
  const [hours, minutes] = hhmm(time).split(':');
  return asNumber(hours, NaN) * 60 + asNumber(minutes);
}

const timeText = (minute: number) => `${pad2(Math.floor(minute / 60))}:${pad2(minute % 60)}`;

export function slotsFor(show?: Partial<ShowDraft>): AppointmentSlot[] {
  const minutes = asNumber(show?.slot_minutes);
  const length = isSlotLength(minutes) ? Math.floor(minutes) : NEW_SHOW.slot_minutes;
  const dayStart = minuteOfDay(show?.day_start || NEW_SHOW.day_start);
  const dayEnd = minuteOfDay(show?.day_end || NEW_SHOW.day_end);
  const slots = [];
  for (let start = dayStart; start + length <= dayEnd; start += length) {
    slots.push({ start: timeText(start), end: timeText(start + length) });
  }
  return slots;
}

export function showDays(show: Partial<ShowDraft> | undefined, today: Date): Date[] {
  const first = parseDay(show?.starts_on ?? '') ?? today;
  const last = parseDay(show?.ends_on ?? '');
  const length = last ? MAX_SHOW_DAYS : OPEN_ENDED_DAYS;
  const days = Array.from({ length }, (_, index) => addDays(first, index));
  return days.filter((day, index) => index === 0 || !last || toDay(day) <= toDay(last));
}

/** When a slot starts; null without a usable date and time. */
export function slotDate(date: string, time = ''): Date | null {
  const [year, month, day] = dayOf(date).split('-').map(Number);
  const minute = minuteOfDay(time);
  if (!year || !month || !day || Number.isNaN(minute)) return null;
  return new Date(year, month - 1, day, 0, minute);
}

const bookedAt = (start: string, appointments: readonly Appointment[]) =>
  appointments.find((one) => !isWalkIn(one) && one.start_time === start);

/** Sorts one day's appointments into the screen's sections; each appears exactly once. */
export function daySchedule(show: Show | undefined, appointments: readonly Appointment[]) {
  const slots = slotsFor(show).map((slot) => ({
    ...slot,
    booking: bookedAt(slot.start, appointments),
  }));
  const walkIns = appointments.filter((one) => isWalkIn(one) || !one.start_time);
  const listed = new Set([...walkIns, ...slots.map(({ booking }) => booking)]);
  return {
    slots,
    walkIns,
    /** Bookings that start between two slots, or in a slot that another booking fills. */
    unslotted: appointments.filter((one) => !listed.has(one)),
    booked: appointments.filter(({ kind }) => kind !== 'walkin').length,
  };
}
