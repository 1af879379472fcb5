/** Appointments, tasks and requests are dated in local time, without a zone. */
const pad = (value: number) => String(value).padStart(2, '0');

export const MINUTE = 60_000;
export const HOUR = 60 * MINUTE;

/** "2026-01-31", so many days after `at`. */
export function localDay(at: number, days = 0) {
  const date = new Date(at);
  date.setDate(date.getDate() + days);
  return `${date.getFullYear()}-${pad(date.getMonth() + 1)}-${pad(date.getDate())}`;
}

/** "2026-01-31 09:30:00". */
export const localTime = (at: number) =>
  `${localDay(at)} ${new Date(at).toTimeString().slice(0, 5)}:00`;
