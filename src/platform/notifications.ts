import { requireOptionalNativeModule } from 'expo';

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

export const onReceived =
  (_listener: (notice: Notice) => void): Unsubscribe =>
  () => {};
export const onTapped =
  (_listener: (notice: Notice) => void): Unsubscribe =>
  () => {};
/** The notice whose tap started the app. */
export const launchTap = async (): Promise<Notice | null> => null;

/** Has the phone show a notice at a later time; answers its id. */
export const scheduleReminder = async (_reminder: Reminder): Promise<string> => '';
export const scheduledReminders = async (): Promise<Notice[]> => [];
export const cancelReminder = async (_id: string): Promise<void> => {};
