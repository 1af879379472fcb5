/*
 * Wraps expo-notifications behind the app's own types: permission, channels, push tokens, incoming
 * notifications and local reminders. Each function loads the library through `service` and then
 * makes its call, while `toAppNotification` reduces the library's objects to the few fields the
 * app uses. The two subscriptions return their unsubscribe function at once, although the library
 * may still be loading.
 */
import { requireOptionalNativeModule } from 'expo';
import type { Notification } from 'expo-notifications';

import { buildExtra } from './appInfo';
import type {
  AppNotification,
  NotificationChannel,
  Permission,
  Presentation,
  Reminder,
  Unsubscribe,
} from './types';

/**
 * Repeated calls get the same module, as import() caches it. `canNotify` does without it, so
 * support can be checked before the library is loaded.
 */
const service = () => import('expo-notifications');

/** Whether this build includes the push notification module. */
export const canNotify = () => requireOptionalNativeModule('ExpoPushTokenManager') !== null;

export const permission = async (): Promise<Permission> =>
  (await (await service()).getPermissionsAsync()).status;
export const requestPermission = async (): Promise<Permission> =>
  (await (await service()).requestPermissionsAsync()).status;

export async function setChannel({ id, name, vibration, light, sound }: NotificationChannel) {
  const { AndroidImportance, setNotificationChannelAsync } = await service();
  // Android keeps the sound, vibration and light of a channel that already exists, so changed
  // values need a new id to take effect.
  await setNotificationChannelAsync(id, {
    name,
    importance: AndroidImportance.HIGH,
    vibrationPattern: vibration,
    lightColor: light,
    sound,
  });
}

/** The Expo push token ("expo") or the native one ("fcm"). */
export async function deviceToken(provider: 'expo' | 'fcm', projectId?: string): Promise<string> {
  const { getDevicePushTokenAsync, getExpoPushTokenAsync } = await service();
  if (provider === 'fcm') return String((await getDevicePushTokenAsync()).data);
  // An empty `projectId` falls back to the build's own as well, hence || and not ??. With neither,
  // the option is left out altogether.
  const project = projectId || buildExtra.eas?.projectId;
  return (await getExpoPushTokenAsync(project ? { projectId: project } : {})).data;
}

/** Sets how the system presents notifications while the app is in the foreground. */
export async function presentWhileOpen({ alert, sound, badge }: Presentation) {
  (await service()).setNotificationHandler({
    // One `alert` flag decides both the banner and the entry in the notification list.
    handleNotification: async () => ({
      shouldShowBanner: alert,
      shouldShowList: alert,
      shouldPlaySound: sound,
      shouldSetBadge: badge,
    }),
  });
}

/**
 * Null titles and bodies become undefined and null data becomes an empty object, so a listener can
 * read `data` without a check.
 */
const toAppNotification = ({
  request: { identifier, content },
}: Notification): AppNotification => ({
  id: identifier,
  title: content.title ?? undefined,
  body: content.body ?? undefined,
  data: content.data ?? {},
});

/** Subscribes to notifications received in the foreground. */
export function onReceived(listener: (notification: AppNotification) => void): Unsubscribe {
  const subscription = service().then((notifications) =>
    notifications.addNotificationReceivedListener((notification) =>
      listener(toAppNotification(notification)),
    ),
  );
  // Goes through the same promise as the subscription: an unsubscribe that comes before the
  // library has loaded still removes the listener, just after it is added.
  return () => void subscription.then((received) => received.remove());
}

/** Subscribes to notification taps, except the one that launched the app. */
export function onTapped(listener: (notification: AppNotification) => void): Unsubscribe {
  const subscription = service().then((notifications) =>
    notifications.addNotificationResponseReceivedListener((tap) =>
      listener(toAppNotification(tap.notification)),
    ),
  );
  return () => void subscription.then((tapped) => tapped.remove());
}

/** The notification whose tap launched the app. */
export async function launchTap(): Promise<AppNotification | null> {
  const tap = (await service()).getLastNotificationResponse();
  return tap && toAppNotification(tap.notification);
}

/** Schedules a local notification; returns its id. */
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

export async function scheduledReminders(): Promise<AppNotification[]> {
  const requests = await (await service()).getAllScheduledNotificationsAsync();
  // A request that is still waiting has no delivery date. `toAppNotification` doesn't read one, so
  // the 0 only completes the type.
  return requests.map((request) => toAppNotification({ date: 0, request }));
}

export async function cancelReminder(id: string): Promise<void> {
  await (await service()).cancelScheduledNotificationAsync(id);
}

/** Removes the app's notifications from the notification shade. */
export async function dismissShown(): Promise<void> {
  await (await service()).dismissAllNotificationsAsync();
}
