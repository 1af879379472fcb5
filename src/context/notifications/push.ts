/** Push notifications: permission, registration, foreground handling and tap routing. */
import { formatDate, readDate } from '@/lib/dates';
import { createTaskQueue } from '@/lib/queue';
import { connectPush } from '@/net/erp/pushSource';
import { asText } from '@/net/reading';
import { getToken } from '@/net/storefront';
import { deviceStorage } from '@/platform/deviceStorage';
import {
  cancelReminder,
  requestPermission,
  canNotify,
  launchTap,
  onReceived,
  onTapped,
  permission,
  presentWhileOpen,
  scheduledReminders,
  scheduleReminder,
  setChannel,
} from '@/platform/notifications';

import { parkTap, pushNotify, takeTap } from './notificationBus';
import { NOTIFY_CHANNEL, playNotifySound, SOUND_NAME } from './notifySound';
import {
  fetchDeviceToken,
  isOnboarding,
  getStoredToken,
  obtainDeviceToken,
  registerAt,
  registerToken,
  type DeviceToken,
} from './pushToken';
import type { PushPayload } from './types';
import type { PushSettings } from '../config/types';

export {
  isPushRegistered,
  registerOnboardingToken,
  registerToken,
  unregisterPush,
} from './pushToken';
export const pushModuleAvailable = canNotify;

/** The result of setting up push. */
export interface PushOutcome extends Partial<DeviceToken> {
  ok: boolean;
  reason?:
    | 'no_module'
    | 'disabled'
    | 'denied'
    | 'not_granted'
    | 'no_token'
    | 'not_signed_in_or_rejected'
    | 'no_auth'
    | 'error';
}
const failed = (reason: PushOutcome['reason']): PushOutcome => ({ ok: false, reason });

// ---- Taps ----

type Navigate = (screen: string, data: PushPayload) => void;
let navigate: Navigate | null = null;

function open(screen: unknown, data: PushPayload) {
  try {
    navigate?.(asText(screen) || 'Notifications', data);
  } catch {
    // A notification with a bad target must not crash the app.
  }
}

/** Also for taps on an in-app notification. */
export function routePushTap(screen?: unknown, data: PushPayload = {}): void {
  (navigate ? open : parkTap)(screen || data.screen, data);
}

/** Set by the router; a parked tap is replayed immediately. */
export function setPushNavHandler(handler: Navigate | null): void {
  navigate = handler;
  replayPendingTap();
}

export function replayPendingTap(): void {
  const tap = navigate && takeTap();
  if (tap) open(tap.screen, tap.data);
}

// ---- Incoming notifications ----

let withSound = true;
let isListening = false;

/** In the foreground the app shows notifications and plays the sound itself. */
export function ensureHandler(sound = true): void {
  withSound = sound;
  if (!canNotify()) return;
  void presentWhileOpen({ alert: false, sound: false, badge: true }).catch(() => undefined);
}

function ensureListeners() {
  if (isListening || !canNotify()) return;
  isListening = true;
  onReceived(({ title, body, data }) => {
    pushNotify({ title: title || data.title, body: body || data.body, screen: data.screen, data });
    if (withSound) playNotifySound();
  });
  onTapped(({ data }) => routePushTap('', data));
  void newLaunchTap()
    .then((notification) => notification && routePushTap('', notification.data))
    .catch(() => undefined);
}

/** Android repeats the last tap when the app is reopened from Recents, perhaps by another user. */
async function newLaunchTap() {
  const notification = await launchTap();
  if (!notification || (await deviceStorage.launchTap.read()) === notification.id) return null;
  void deviceStorage.launchTap.write(notification.id);
  return notification;
}

async function ensureAndroidChannel(extraChannel?: string | null) {
  if (!canNotify()) return;
  for (const id of new Set([NOTIFY_CHANNEL, extraChannel || NOTIFY_CHANNEL])) {
    await setChannel({
      id,
      name: 'Alerts',
      vibration: [0, 250, 250, 250],
      light: '#E07820',
      sound: SOUND_NAME,
    }).catch(() => undefined);
  }
}

export function ensurePushRuntime(sound = true): boolean {
  if (!canNotify()) return false;
  ensureHandler(sound);
  void ensureAndroidChannel();
  ensureListeners();
  return true;
}

// ---- Permission and registration ----

const hasPushPermission = async () =>
  (await permission().catch(() => 'undetermined')) === 'granted';

export async function requestPushPermission(): Promise<boolean> {
  if (!canNotify()) return false;
  return (
    (await hasPushPermission()) || (await requestPermission().catch(() => 'denied')) === 'granted'
  );
}

/** Sets up notification handling and registers the push token with the server. */
export async function initPush(
  settings?: PushSettings | null,
  bearer?: string | null,
  askNow = false,
): Promise<PushOutcome> {
  if (!canNotify()) return failed('no_module');
  if (!settings || settings.enabled === false) return failed('disabled');
  ensureHandler(settings.sound !== false);
  await ensureAndroidChannel(settings.android_channel);
  ensureListeners();

  if (askNow || settings.ask_on_launch !== false) {
    if (!(await requestPushPermission())) return failed('denied');
  } else if (!(await hasPushPermission())) {
    return failed('not_granted');
  }
  const device = await fetchDeviceToken(isOnboarding ? { ...settings, provider: 'fcm' } : settings);
  if (!device) return failed('no_token');
  const registered = await registerToken(device, bearer);
  return { ...(registered ? { ok: true } : failed('not_signed_in_or_rejected')), ...device };
}

/** Registers this device at the user's request. Returns its token, or '' on any failure. */
export async function registerForPush(settings: PushSettings = {}): Promise<string> {
  if (!(await requestPushPermission())) return '';
  await ensureAndroidChannel();
  const device = await fetchDeviceToken(settings);
  return device && (await registerToken(device, getToken())) ? device.token : '';
}

/** The HRM server sends its own notifications, so it needs its own registration. */
export async function registerHrmPush(
  base: string,
  authToken: string | null,
  settings: PushSettings = {},
): Promise<PushOutcome> {
  if (!canNotify()) return failed('no_module');
  if (!base || !authToken) return failed('no_auth');
  ensureHandler(settings.sound !== false);
  await ensureAndroidChannel(settings.android_channel);
  ensureListeners();
  if (!(await requestPushPermission())) return failed('denied');
  const device = await fetchDeviceToken({ ...settings, provider: settings.provider || 'fcm' });
  if (!device) return failed('no_token');
  return (await registerAt(base, device, authToken)) ? { ok: true, ...device } : failed('error');
}

/** Returns the device's push token, or '' when none is available. */
export async function ensurePushToken(provider = 'fcm'): Promise<string> {
  if (!ensurePushRuntime()) return '';
  const stored = await getStoredToken();
  if (stored) return stored;
  return (await requestPushPermission()) ? obtainDeviceToken(provider) : '';
}

connectPush(ensurePushToken);

const MIN_DELAY_MS = 5000;
const LOCAL_TIME = 'yyyy-MM-dd HH:mm:ss';

/**
 * Schedules a local notification; returns its id, or null if it could not be scheduled. It keeps its
 * time of day in another time zone; see `adjustReminders`.
 */
export async function scheduleLocalReminder(
  title: string,
  body: string,
  when: Date | string | number,
  options: { channel?: string | null; data?: PushPayload } = {},
): Promise<string | null> {
  const at = new Date(when);
  // Negated so that an invalid date (NaN) is rejected too.
  if (!canNotify() || !(at.getTime() > Date.now() + MIN_DELAY_MS)) return null;
  const channel = options.channel === undefined ? NOTIFY_CHANNEL : options.channel || undefined;
  ensureHandler(true);
  await ensureAndroidChannel(channel);
  if (!(await requestPushPermission())) return null;
  const data = { ...options.data, at: formatDate(at, LOCAL_TIME), zone: at.getTimezoneOffset() };
  const reminder = { title: title || 'Reminder', body, at, channel, sound: SOUND_NAME, data };
  return scheduleReminder(reminder).catch(() => null);
}

// The foreground and online events can fire together, and each would schedule the reminders.
const oneAtATime = createTaskQueue();

/** Android keeps a reminder's instant when the phone travels, but appointments are in local time. */
export const adjustReminders = () => oneAtATime(adjust);

async function adjust() {
  if (!canNotify()) return;
  for (const { id, title, body, data } of await scheduledReminders().catch(() => [])) {
    const at = readDate(data.at);
    if (!at || at.getTimezoneOffset() === data.zone) continue;
    await cancelReminder(id).catch(() => undefined);
    await scheduleLocalReminder(title ?? '', body ?? '', at, { data });
  }
}
