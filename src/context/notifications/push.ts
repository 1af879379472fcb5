/** Notices from the firm: permission for them, what happens when one comes in, and where a tap leads. */
import { asText } from '@/net/reading';
import {
  askPermission,
  canNotify,
  launchTap,
  onReceived,
  onTapped,
  permission,
  presentWhileOpen,
  scheduleReminder,
  setChannel,
} from '@/platform/notifications';

import { parkTap, pushNotify, takeTap } from './notificationBus';
import { NOTIFY_CHANNEL, playNotifySound, SOUND_NAME } from './notifySound';
import {
  fetchDeviceToken,
  isOnboarding,
  knownToken,
  obtainDeviceToken,
  registerAt,
  registerToken,
  type DeviceToken,
} from './pushToken';
import type { PushPayload, PushSettings } from '../types';

export { registerOnboardingToken, registerToken, unregisterPush } from './pushToken';
export const pushModuleAvailable = canNotify;

/** How setting up push ended. */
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
    // A notice that leads nowhere is no reason to fall.
  }
}

function handleTap(data: PushPayload) {
  if (navigate) open(data.screen, data);
  else parkTap(data.screen, data);
}

/** The router says how to open a page; a tap that waited for it is opened at once. */
export function setPushNavHandler(handler: Navigate | null): void {
  navigate = handler;
  replayPendingTap();
}

export function replayPendingTap(): void {
  const tap = navigate && takeTap();
  if (tap) open(tap.screen, tap.data);
}

/** For taps on a notice inside the app. */
export const routePushTap = (screen?: unknown, data: PushPayload = {}) =>
  open(screen || data.screen, data);

// ---- Notices that come in ----

let withSound = true;
let isListening = false;

/** While the app is open, it shows notices itself, and plays its own sound. */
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
  onTapped(({ data }) => handleTap(data));
  void launchTap()
    .then((notice) => notice && handleTap(notice.data))
    .catch(() => undefined);
}

async function ensureChannels(further?: string | null) {
  if (!canNotify()) return;
  for (const id of new Set([NOTIFY_CHANNEL, further || NOTIFY_CHANNEL])) {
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
  void ensureChannels();
  ensureListeners();
  return true;
}

// ---- Permission and registration ----

const isGranted = async () => (await permission().catch(() => 'undetermined')) === 'granted';

export async function requestPushPermission(): Promise<boolean> {
  if (!canNotify()) return false;
  return (await isGranted()) || (await askPermission().catch(() => 'denied')) === 'granted';
}

/** Gets ready for notices, and tells the server where they reach the person. */
export async function initPush(
  settings?: PushSettings | null,
  bearer?: string | null,
  askNow = false,
): Promise<PushOutcome> {
  if (!canNotify()) return failed('no_module');
  if (!settings || settings.enabled === false) return failed('disabled');
  ensureHandler(settings.sound !== false);
  await ensureChannels(settings.android_channel);
  ensureListeners();

  if (askNow || settings.ask_on_launch !== false) {
    if (!(await requestPushPermission())) return failed('denied');
  } else if (!(await isGranted())) {
    return failed('not_granted');
  }
  const device = await fetchDeviceToken(isOnboarding ? { ...settings, provider: 'fcm' } : settings);
  if (!device) return failed('no_token');
  const registered = await registerToken(device, bearer);
  return { ...(registered ? { ok: true } : failed('not_signed_in_or_rejected')), ...device };
}

/** The staff workplace sends notices of its own. */
export async function registerHrmPush(
  base: string,
  credential: string | null,
  settings: PushSettings = {},
): Promise<PushOutcome> {
  if (!canNotify()) return failed('no_module');
  if (!base || !credential) return failed('no_auth');
  ensureHandler(settings.sound !== false);
  await ensureChannels(settings.android_channel);
  ensureListeners();
  if (!(await requestPushPermission())) return failed('denied');
  const device = await fetchDeviceToken({ ...settings, provider: settings.provider || 'fcm' });
  if (!device) return failed('no_token');
  return (await registerAt(base, device, credential)) ? { ok: true, ...device } : failed('error');
}

/** The device's address for notices, or '' when there is none to be had. */
export async function ensurePushToken(provider = 'fcm'): Promise<string> {
  if (!ensurePushRuntime()) return '';
  const known = await knownToken();
  if (known) return known;
  return (await requestPushPermission()) ? obtainDeviceToken(provider) : '';
}

const SOONEST = 5000;

/** Has the phone show a notice at a time; answers its id, or null when there will be none. */
export async function scheduleLocalReminder(
  title: string,
  body: string,
  when: Date | string | number,
  options: { channel?: string | null; data?: PushPayload } = {},
): Promise<string | null> {
  const at = new Date(when);
  // A date that can't be read is not later than anything.
  if (!canNotify() || !(at.getTime() > Date.now() + SOONEST)) return null;
  const channel = options.channel === undefined ? NOTIFY_CHANNEL : options.channel || undefined;
  ensureHandler(true);
  await ensureChannels(channel);
  if (!(await requestPushPermission())) return null;
  const { data } = options;
  const reminder = { title: title || 'Reminder', body, at, channel, sound: SOUND_NAME, data };
  return scheduleReminder(reminder).catch(() => null);
}
