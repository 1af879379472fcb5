import { ask, deviceStart, emit, isPlanned, on, reply } from './device';
import { openTable } from './table';
import type { Notice, NoticeChannel, Permission, Presentation, Reminder } from './types';

export const canNotify = () => true;

let allowed: Permission = 'undetermined';
on('device', 'reset', () => (allowed = 'undetermined'));

/** A planned answer puts the question anew. */
export const permission = async (): Promise<Permission> =>
  isPlanned('notifications', 'permission') ? 'undetermined' : allowed;

export async function askPermission(): Promise<Permission> {
  const otherwise = allowed === 'undetermined' ? 'granted' : allowed;
  allowed = ask<Permission>('notifications', 'permission', {}, otherwise);
  return allowed;
}

export async function setChannel(_channel: NoticeChannel) {}
export async function presentWhileOpen(_presentation: Presentation) {}

export const deviceToken = async (provider: 'expo' | 'fcm', _projectId?: string) =>
  reply('notifications', 'token', `browser-${provider}`);

type Data = Record<string, unknown>;
let count = 0;
const noticeOf = (data: Data = {}): Notice => ({ id: `notice-${++count}`, data });

export function onReceived(listener: (notice: Notice) => void) {
  void waitForReminders();
  return on<Data>('notifications', 'received', (data) => listener(noticeOf(data)));
}

export const onTapped = (listener: (notice: Notice) => void) =>
  on<Data>('notifications', 'tapped', (data) => listener(noticeOf(data)));

export async function launchTap(): Promise<Notice | null> {
  const data = deviceStart().launch?.notice;
  return data ? { id: 'launch', data } : null;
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
  const id = ask('notifications', 'schedule', reminder, `reminder-${Date.now()}-${++count}`);
  await reminders.setItem(id, JSON.stringify(reminder));
  waitFor(id, reminder);
  return id;
}

export async function scheduledReminders(): Promise<Notice[]> {
  const ids = await reminders.getAllKeys();
  const all = await Promise.all(ids.map(async (id) => ({ id, ...(await scheduled(id)) })));
  return all.map(({ id, title, body, data = {} }) => ({ id, title, body, data }));
}

export async function cancelReminder(id: string): Promise<void> {
  ask('notifications', 'cancel', { id }, undefined);
  await reminders.removeItem(id);
}

const scheduled = async (id: string) =>
  JSON.parse((await reminders.getItem(id)) ?? 'null') as Scheduled | null;

let waiting: Promise<void> | undefined;
const waitForReminders = () => (waiting ??= waitForAll());

async function waitForAll() {
  for (const id of await reminders.getAllKeys()) {
    const reminder = await scheduled(id);
    if (reminder) waitFor(id, reminder);
  }
}

const LONGEST_TIMER = 2 ** 31 - 1;

/** A reminder that falls due while the app is open comes in like any other notice. */
function waitFor(id: string, { title, body, at, data }: Scheduled) {
  const delay = Date.parse(at) - Date.now();
  if (delay > LONGEST_TIMER) return;
  setTimeout(async () => {
    if (!(await scheduled(id))) return;
    await reminders.removeItem(id);
    if (delay >= 0) emit('notifications', 'received', { title, body, ...data });
  }, delay);
}
