import { ask, deviceStart, on } from './device';
import type { Notice, NoticeChannel, Permission, Presentation, Reminder } from './types';

export const canNotify = () => true;
export const permission = async (): Promise<Permission> => 'undetermined';
export const askPermission = async (): Promise<Permission> =>
  ask<Permission>('notifications', 'permission', {}, 'granted');
export async function setChannel(_channel: NoticeChannel) {}
export const deviceToken = async (provider: 'expo' | 'fcm', _projectId?: string) =>
  `browser-${provider}`;
export async function presentWhileOpen(_presentation: Presentation) {}

const noticeOf = (data: Record<string, unknown> = {}): Notice => ({ id: 'browser', data });
export const onReceived = (listener: (notice: Notice) => void) =>
  on<Record<string, unknown>>('notifications', 'received', (data) => listener(noticeOf(data)));
export const onTapped = (listener: (notice: Notice) => void) =>
  on<Record<string, unknown>>('notifications', 'tapped', (data) => listener(noticeOf(data)));
export async function launchTap(): Promise<Notice | null> {
  const data = deviceStart().launch?.notice;
  return data ? noticeOf(data) : null;
}

export const scheduleReminder = async (_reminder: Reminder): Promise<string> => '';
export const scheduledReminders = async (): Promise<Notice[]> => [];
export const cancelReminder = async (_id: string): Promise<void> => {};
