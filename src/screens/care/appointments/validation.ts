/** Each check returns the message of the first rule that fails, or "". */
import { parseDay } from '@/lib/dates';

import { isSlotLength, type AppointmentDraft, type ShowDraft } from './calendar';

const STRICT_TIME = /^([01]\d|2[0-3]):[0-5]\d$/;
const EMAIL = /^[^\s@]+@[^\s@]+\.[^\s@]+$/;

const isTimeSpan = (start = '', end = '') =>
  STRICT_TIME.test(start) && STRICT_TIME.test(end) && end > start;

/** Years below 100 are refused, because `Date` reads them as 19xx. */
const validAppointmentDate = (text = '') => (parseDay(text)?.getFullYear() ?? 0) >= 100;

export function appointmentValidation(draft: AppointmentDraft, fallbackDay: string): string {
  if (!draft.customer_name.trim()) return 'Customer name is required.';
  if (!validAppointmentDate(draft.appt_date || fallbackDay)) {
    return 'Enter a valid date as YYYY-MM-DD.';
  }
  if (draft.customer_email && !EMAIL.test(draft.customer_email.trim())) {
    return 'Enter a valid customer email.';
  }
  if (draft.kind === 'walkin' || isTimeSpan(draft.start_time, draft.end_time)) return '';
  return 'Enter valid start and end times; the end must follow the start.';
}

export function showValidation(draft: ShowDraft): string {
  const { name, day_start, day_end, starts_on, ends_on } = draft;
  const minutes = Number(draft.slot_minutes);
  if (!name.trim()) return 'Show name is required.';
  if (!isTimeSpan(day_start, day_end) || !Number.isInteger(minutes) || !isSlotLength(minutes)) {
    return 'Enter valid day times and a slot length from 5 to 720 minutes.';
  }
  const malformed = [starts_on, ends_on].some((day) => day && !validAppointmentDate(day));
  if (malformed || (starts_on && ends_on && ends_on < starts_on)) {
    return 'Enter valid show dates; the end date must follow the start.';
  }
  return '';
}
