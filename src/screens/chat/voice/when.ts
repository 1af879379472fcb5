import { formatDate } from '@/lib/dates';

const OFFSET = /(\d{1,3})\s*(?:(min)|(hour|hr|ghant[ae])|din|day)/;
const AT_TIME = /(?:at|baje?)\s*(\d{1,2})(?:[:.](\d\d))?\s*(am|pm|baje)?/;
const BARE_TIME = /(\d{1,2})(?:[:.](\d\d))?\s*(am|pm)\b/;

/** The time that a phrase such as "in 10 minutes", "kal" or "at 5 pm" means. */
export function parseWhen(text: string, now = new Date()): Date | null {
  const lower = text.toLowerCase();
  const when = new Date(now.getTime());

  const offset = OFFSET.exec(lower);
  if (offset) {
    const [, count, minutes, hours] = offset;
    if (minutes) when.setMinutes(when.getMinutes() + Number(count));
    else if (hours) when.setHours(when.getHours() + Number(count));
    else when.setDate(when.getDate() + Number(count));
    return when;
  }

  const tomorrow = /kal|tomorrow/.test(lower);
  const time = AT_TIME.exec(lower) ?? BARE_TIME.exec(lower);
  if (time) when.setHours(hourOf(Number(time[1]), time[3], lower), Number(time[2] ?? 0), 0, 0);
  else if (tomorrow) when.setHours(10, 0, 0, 0);
  else return null;
  if (tomorrow || when <= now) when.setDate(when.getDate() + 1);
  return when;
}

function hourOf(hour: number, suffix: string | undefined, text: string) {
  if (suffix === 'am' && hour === 12) return 0;
  const isLate = suffix ? suffix === 'pm' : /shaa?m|raat|evening|night/.test(text);
  return isLate && hour < 12 ? hour + 12 : hour;
}

/** In the phone's own format, such as "Mar 5, 2026, 5:00 PM". */
export const timeText = (time: Date) =>
  time.toLocaleString(undefined, {
    day: 'numeric',
    month: 'short',
    year: 'numeric',
    hour: 'numeric',
    minute: '2-digit',
  });

/** A task's `due_at`. */
export const toSql = (time: Date) => formatDate(time, 'yyyy-MM-dd HH:mm:00');
