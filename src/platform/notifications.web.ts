/*
 * Simulates notifications in a browser. Permission, tokens and incoming events come from the
 * device module, while reminders are kept as JSON in a table and fire through page timers. A timer
 * that comes due emits the same "received" event that `onReceived` listens to, so both kinds take
 * one path. Because timers end with the page, the first `onReceived` call starts them again from
 * the table.
 */
import { buildExtra } from './appInfo';
import { recordCall, deviceStart, emit, hasQueuedReply, on, reply } from './device';
import { openTable } from './table';
import type {
  AppNotification,
  NotificationChannel,
  Permission,
  Presentation,
  Reminder,
} from './types';

export const canNotify = () => true;

let status: Permission = 'undetermined';
on('device', 'reset', () => (status = 'undetermined'));

/** A queued reply resets the status, so that the app prompts again. */
export const permission = async (): Promise<Permission> =>
  hasQueuedReply('notifications', 'permission') ? 'undetermined' : status;

export async function requestPermission(): Promise<Permission> {
  // Only an undecided status defaults to granted. An earlier denial is its own fallback, so asking
  // again doesn't overturn it by default.
  const fallback = status === 'undetermined' ? 'granted' : status;
  status = recordCall<Permission>('notifications', 'permission', {}, fallback);
  return status;
}

export async function setChannel(_channel: NotificationChannel) {}
export async function presentWhileOpen(_presentation: Presentation) {}

export async function deviceToken(provider: 'expo' | 'fcm', projectId?: string) {
  // Expo throws this error too.
  if (provider === 'expo' && !(projectId || buildExtra.eas?.projectId)) {
    throw new Error('No "projectId" found.');
  }
  return reply('notifications', 'token', `browser-${provider}`);
}

type Data = Record<string, unknown>;
let count = 0;
const toAppNotification = (data: Data = {}): AppNotification => ({ id: `notice-${++count}`, data });

export function onReceived(listener: (notification: AppNotification) => void) {
  void ensureTimers();
  return on<Data>('notifications', 'received', (data) => listener(toAppNotification(data)));
}

export const onTapped = (listener: (notification: AppNotification) => void) =>
  on<Data>('notifications', 'tapped', (data) => listener(toAppNotification(data)));

export async function launchTap(): Promise<AppNotification | null> {
  const data = deviceStart().launch?.notice;
  return data ? { id: `launch-${Date.now()}`, data } : null;
}

interface Scheduled {
  title: string;
  body: string;
  at: string;
  data: Data;
}
const reminders = openTable('reminders');

export async function scheduleReminder({ title, body, at, data = {} }: Reminder): Promise<string> {
  const reminder: Scheduled = { title, body, at: at.toISOString(), data };
  // The counter keeps the default ids of two reminders apart when they are scheduled in the same
  // millisecond.
  const id = recordCall('notifications', 'schedule', reminder, `reminder-${Date.now()}-${++count}`);
  await reminders.setItem(id, JSON.stringify(reminder));
  startTimer(id, reminder);
  return id;
}

export async function scheduledReminders(): Promise<AppNotification[]> {
  const ids = await reminders.getAllKeys();
  const all = await Promise.all(ids.map(async (id) => ({ id, ...(await readReminder(id)) })));
  return all.map(({ id, title, body, data = {} }) => ({ id, title, body, data }));
}

export async function cancelReminder(id: string): Promise<void> {
  recordCall('notifications', 'cancel', { id }, undefined);
  await reminders.removeItem(id);
}

export async function dismissShown() {
  recordCall('notifications', 'dismiss', {}, undefined);
}

const readReminder = async (id: string) =>
  JSON.parse((await reminders.getItem(id)) ?? 'null') as Scheduled | null;

let timersStarted: Promise<void> | undefined;
/**
 * Keeps the promise, so that further subscribers don't start the stored timers again.
 */
const ensureTimers = () => (timersStarted ??= startAllTimers());

async function startAllTimers() {
  for (const id of await reminders.getAllKeys()) {
    const reminder = await readReminder(id);
    if (reminder) startTimer(id, reminder);
  }
}

const MAX_TIMEOUT_MS = 2 ** 31 - 1;

/** A reminder that falls due while the app is open is received like any other notification. */
function startTimer(id: string, { title, body, at, data }: Scheduled) {
  const delay = Date.parse(at) - Date.now();
  // Browsers hold the delay as a signed 32-bit number, and a longer one would fire at once. A
  // reminder more than about 24.8 days away therefore stays in the table until a later page load
  // finds it near enough.
  if (delay > MAX_TIMEOUT_MS) return;
  setTimeout(async () => {
    // Cancelling removes the entry but not the timer, so the table decides whether the reminder
    // still exists.
    if (!(await readReminder(id))) return;
    await reminders.removeItem(id);
    // A reminder that was already overdue when its timer was set is removed silently: due 5
    // seconds earlier, its delay is -5000, and nothing is emitted.
    if (delay >= 0) emit('notifications', 'received', { title, body, ...data });
  }, delay);
}
