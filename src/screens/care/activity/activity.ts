/** Appointments and open tasks side by side, for the home tab's card and the feed. */
import { addDays, formatDate, toDay } from '@/lib/dates';
import { joined } from '@/lib/text';
import { asList } from '@/net/reading';
import { api } from '@/net/storefront';
import { failureOf } from '@/ui/data/unwrap';
import type { IconName } from '@/ui/Icon';

import { isWalkIn, readAppointment, slotDate, type Appointment } from '../appointments/calendar';
import { dayAndTime, dueTime, readTasks, type AppTask } from '../tasks/task';

/**
 * The input of the functions below, which work from `now` and never read the clock, so one value
 * always gives the same result.
 */
export interface Activity {
  appointments: Appointment[];
  tasks: AppTask[];
  /** The time that "due" and "next" refer to. */
  now: Date;
}

/** If one request fails, the other's result still shows. */
export async function loadActivity(days: Parameters<typeof api.appointments>[0]) {
  // The requests run side by side. A failure is tolerated when it arrives as a reply without
  // `success`; a rejected promise would reject the whole load.
  const [calendar, tasks] = await Promise.all([api.appointments(days), api.appTasks(0)]);
  return {
    appointments: asList(calendar.appointments, readAppointment),
    tasks: readTasks(tasks),
    now: new Date(),
    answered: !!(calendar.success || tasks.success),
    isStale: !!(calendar._stale || tasks._stale),
    failure: failureOf(calendar) ?? failureOf(tasks),
  };
}

/**
 * The order of the keys is the order of the cells on the card. `as const` keeps each route a
 * literal type, while `satisfies` still checks the shape of every entry.
 */
export const ACTIVITY_KINDS = {
  appointment: {
    one: 'Appointment',
    many: 'Appointments',
    icon: 'calendar',
    route: 'Appointments',
  },
  walkin: { one: 'Walk-in', many: 'Walk-ins', icon: 'walk', route: 'Appointments' },
  reminder: { one: 'Reminder', many: 'Reminders', icon: 'alarm', route: 'Tasks' },
  task: { one: 'Task', many: 'Tasks', icon: 'checkbox', route: 'Tasks' },
} as const satisfies Record<string, { one: string; many: string; icon: IconName; route: string }>;

export type ActivityKind = keyof typeof ACTIVITY_KINDS;
/**
 * `Object.keys` is typed as plain strings, hence the cast; string keys like these keep the order
 * in which they are written.
 */
export const KIND_ORDER = Object.keys(ACTIVITY_KINDS) as ActivityKind[];

export interface ActivityItem {
  /**
   * Prefixed with `a` or `t`, since an appointment and a task may both have the number 1 and would
   * clash in one list.
   */
  id: string;
  kind: ActivityKind;
  title: string;
  /**
   * Falls back to the name of the kind when the record has no details.
   */
  sub: string;
  /**
   * Null when no usable time could be read; such an item is never due and never next.
   */
  at: Date | null;
}

/**
 * `isWalkIn` accepts spellings such as "Walk-in", so the raw kind must not be used as a key of
 * `ACTIVITY_KINDS`.
 */
function fromAppointment(appointment: Appointment): ActivityItem {
  const { id, customer_name, notes, customer_phone, appt_date, start_time } = appointment;
  const kind = isWalkIn(appointment) ? 'walkin' : 'appointment';
  const sub = notes || customer_phone || ACTIVITY_KINDS[kind].one;
  return { id: `a${id}`, kind, title: customer_name, sub, at: slotDate(appt_date, start_time) };
}

function fromTask({ id, kind, title, assignee, detail, due_at }: AppTask): ActivityItem {
  const sub = joined(assignee, detail) || ACTIVITY_KINDS[kind].one;
  return { id: `t${id}`, kind, title, sub, at: dueTime(due_at) };
}

/** Earliest first and undated last; ties keep the server's order, appointments before tasks. */
export function activityItems({ appointments, tasks }: Activity): ActivityItem[] {
  // Two undated items get the same number and differ by 0, so their index decides.
  const time = ({ at }: ActivityItem) => at?.getTime() ?? Number.MAX_SAFE_INTEGER;
  // Joining the lists before numbering them puts appointments ahead in a tie: after four
  // appointments the first task has index 4. The result is a new array, and the input lists stay
  // as they were.
  return [...appointments.map(fromAppointment), ...tasks.map(fromTask)]
    .map((item, index) => ({ item, index }))
    .sort((a, b) => time(a.item) - time(b.item) || a.index - b.index)
    .map(({ item }) => item);
}

/** The card's figures. Reminders count once they are due; the total includes them all. */
export function activitySummary(activity: Activity) {
  const { now } = activity;
  const items = activityItems(activity);
  // A reminder due exactly at `now` counts, and one without a time does not.
  const counted = items.filter(({ kind, at }) => kind !== 'reminder' || (at && at <= now));
  // The items are already sorted, so the first match for `next` is the earliest. One that starts
  // exactly at `now` still qualifies.
  return {
    total: items.length,
    cells: KIND_ORDER.map((kind) => ({
      kind,
      count: counted.filter((item) => item.kind === kind).length,
    })),
    next: items.find(({ kind, at }) => kind === 'appointment' && at && at >= now),
  };
}

/**
 * Compares calendar days, not hours: at 23:00, an item at 00:30 the next day is "Tomorrow". Every
 * other day is left to `dayAndTime`.
 */
export const when = (at: Date, now: Date) =>
  toDay(at) === toDay(addDays(now, 1))
    ? `Tomorrow ${formatDate(at, 'HH:mm')}`
    : dayAndTime(at, now);
