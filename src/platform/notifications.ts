import { requireOptionalNativeModule } from 'expo';
import type { Notification } from 'expo-notifications';

import { buildExtra } from './appInfo';
import type {
  Notice,
  NoticeChannel,
  Permission,
  Presentation,
  Reminder,
  Unsubscribe,
} from './types';

const service = () => import('expo-notifications');

/** Whether this build can receive notices at all. */
export const canNotify = () => requireOptionalNativeModule('ExpoPushTokenManager') !== null;

export const permission = async (): Promise<Permission> =>
  (await (await service()).getPermissionsAsync()).status;
export const askPermission = async (): Promise<Permission> =>
  (await (await service()).requestPermissionsAsync()).status;

export async function setChannel({ id, name, vibration, light, sound }: NoticeChannel) {
  const { AndroidImportance, setNotificationChannelAsync } = await service();
  await setNotificationChannelAsync(id, {
    name,
    importance: AndroidImportance.HIGH,
    vibrationPattern: vibration,
    lightColor: light,
    sound,
  });
}

/** The phone's address for notices: the push relay's ("expo") or the raw one ("fcm"). */
export async function deviceToken(provider: 'expo' | 'fcm', projectId?: string): Promise<string> {
  const { getDevicePushTokenAsync, getExpoPushTokenAsync } = await service();
  if (provider === 'fcm') return String((await getDevicePushTokenAsync()).data);
  const project = projectId || buildExtra.eas?.projectId;
  return (await getExpoPushTokenAsync(project ? { projectId: project } : {})).data;
}

/** What the phone itself shows of notices that come in while the app is open. */
export async function presentWhileOpen({ alert, sound, badge }: Presentation) {
  (await service()).setNotificationHandler({
    handleNotification: async () => ({
      shouldShowBanner: alert,
      shouldShowList: alert,
      shouldPlaySound: sound,
      shouldSetBadge: badge,
    }),
  });
}

const noticeOf = ({ request: { identifier, content } }: Notification): Notice => ({
  id: identifier,
  title: content.title ?? undefined,
  body: content.body ?? undefined,
  data: content.data ?? {},
});

/** Hears of notices that come in while the app is open. */
export function onReceived(listener: (notice: Notice) => void): Unsubscribe {
  const listening = service().then((notifications) =>
    notifications.addNotificationReceivedListener((notice) => listener(noticeOf(notice))),
  );
  return () => void listening.then((received) => received.remove());
}

/** Hears of taps on notices, but for the one that started the app. */
export function onTapped(listener: (notice: Notice) => void): Unsubscribe {
  const listening = service().then((notifications) =>
    notifications.addNotificationResponseReceivedListener((tap) =>
      listener(noticeOf(tap.notification)),
    ),
  );
  return () => void listening.then((tapped) => tapped.remove());
}

/** The notice whose tap started the app. */
export async function launchTap(): Promise<Notice | null> {
  const tap = (await service()).getLastNotificationResponse();
  return tap && noticeOf(tap.notification);
}

/** Has the phone show a notice at a later time; answers its id. */
export async function scheduleReminder({
  title,
  body,
  at,
  channel,
  sound,
  data,
}: Reminder): Promise<string> {
  const { SchedulableTriggerInputTypes, scheduleNotificationAsync } = await service();
  return scheduleNotificationAsync({
    content: { title, body, sound, data },
    trigger: { type: SchedulableTriggerInputTypes.DATE, date: at, channelId: channel },
  });
}

export async function scheduledReminders(): Promise<Notice[]> {
  const requests = await (await service()).getAllScheduledNotificationsAsync();
  return requests.map((request) => noticeOf({ date: 0, request }));
}

export async function cancelReminder(id: string): Promise<void> {
  await (await service()).cancelScheduledNotificationAsync(id);
}
