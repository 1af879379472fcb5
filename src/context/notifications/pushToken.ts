/** The device's push token, and its registration with the servers. */
import { API_BASE, APP_KEY, APP_MODE, APP_PACKAGE_ID, ONBOARDING_BASE } from '@/config';
import { withDeadline } from '@/net/deadline';
import { getOnboardingCookie, loadOnboardingCookie } from '@/net/onboarding/cookie';
import { sendRequest } from '@/net/request';
import { isFailure } from '@/net/result';
import { deviceName, installedVersion } from '@/platform/appInfo';
import { deviceStorage } from '@/platform/deviceStorage';
import { canNotify, deviceToken } from '@/platform/notifications';

import type { PushSettings } from '../config/types';

export interface DeviceToken {
  token: string;
  /** `expo` for an Expo push token, `fcm` for the native one. */
  provider: 'expo' | 'fcm';
}

export const isOnboarding = APP_MODE === 'onboarding';
const TIMEOUT_MS = 30_000;
const onboardingUrl = `${ONBOARDING_BASE.replace(/\/+$/, '')}/api/mobile/push-token`;

let currentToken = '';

function storeToken(token: string) {
  currentToken = token;
  void deviceStorage.pushToken.write(token);
}

const registeredTokens = async () => (await deviceStorage.registeredPushTokens.read()) ?? [];

/** Whether the server may still send a user's notifications to this phone. */
export const isPushRegistered = async () => (await registeredTokens()).length > 0;

/** A phone can get several tokens, and each stays bound to the user until it is unregistered. */
async function rememberRegistered(token: string) {
  const others = (await registeredTokens()).filter((other) => other !== token);
  await deviceStorage.registeredPushTokens.write([...others, token]);
}

export const getStoredToken = async () =>
  currentToken || (await deviceStorage.pushToken.read()) || '';

/** Prefers the Expo push token and falls back to FCM; null when neither is available. */
export async function fetchDeviceToken(settings: PushSettings): Promise<DeviceToken | null> {
  if (!canNotify()) return null;
  const tryProvider = async (provider: 'expo' | 'fcm'): Promise<DeviceToken | null> => {
    // Expo's request has no time limit, and a sign-out's unregistration waits for it.
    const request = () => deviceToken(provider, settings.expo_project_id);
    const token = await withDeadline(request, TIMEOUT_MS).catch(() => '');
    return token ? { token, provider } : null;
  };
  return (await tryProvider(settings.provider === 'fcm' ? 'fcm' : 'expo')) ?? tryProvider('fcm');
}

/** For services that need a push token without registering it on our server. */
export async function obtainDeviceToken(provider: string): Promise<string> {
  const device = await fetchDeviceToken({ provider });
  if (device) storeToken(device.token);
  return device?.token ?? '';
}

/** Returns whether the server accepted the request. */
async function send(url: string, method: string, body: object, authToken?: string | null) {
  const outcome = await sendRequest({ url, method, body, token: authToken, timeout: TIMEOUT_MS });
  // The body may be empty or plain text.
  return 'ok' in outcome && outcome.ok && !('json' in outcome && isFailure(outcome.json));
}

async function register(
  url: string,
  device: DeviceToken,
  extraFields: object,
  authToken?: string | null,
) {
  const accepted = await send(
    url,
    'POST',
    {
      ...extraFields,
      token: device.token,
      provider: device.provider,
      platform: 'android',
      device_name: deviceName || APP_PACKAGE_ID,
      app_version: installedVersion,
    },
    authToken,
  );
  if (accepted) storeToken(device.token);
  return accepted;
}

export async function registerToken(
  device: DeviceToken | null,
  bearer?: string | null,
): Promise<boolean> {
  if (!device) return false;
  if (isOnboarding) return registerOnboardingToken(device);
  // Before the request, because the server may register the token even if its response is lost.
  if (bearer) await rememberRegistered(device.token);
  return register(`${API_BASE}/push/register`, device, { app_key: APP_KEY }, bearer);
}

export const registerAt = (base: string, device: DeviceToken, authToken: string) =>
  register(`${base.replace(/\/+$/, '')}/push/register`, device, { app_key: APP_KEY }, authToken);

/** The onboarding server authenticates by cookie; its value is the bearer token here. */
async function onboardingBearer(): Promise<string> {
  const cookie = getOnboardingCookie() ?? (await loadOnboardingCookie().catch(() => null));
  const value = /ob_react_session=([^;]+)/.exec(cookie ?? '')?.[1] ?? '';
  try {
    return decodeURIComponent(value);
  } catch {
    return value;
  }
}

export async function registerOnboardingToken(device: DeviceToken | null): Promise<boolean> {
  const bearer = await onboardingBearer();
  if (!device || !bearer) return false;
  const app = { app_id: APP_PACKAGE_ID, appId: APP_PACKAGE_ID };
  return register(onboardingUrl, device, app, bearer);
}

/** Stops the previous user's notifications from reaching this device. */
export async function unregisterPush(): Promise<void> {
  const token = await getStoredToken();
  if (!isOnboarding) {
    const tokens = new Set([...(await registeredTokens()), token].filter(Boolean));
    const unregister = async (each: string) =>
      (await send(`${API_BASE}/push/unregister`, 'POST', { token: each })) ? [] : each;
    const failed = await Promise.all([...tokens].map(unregister));
    // The next registration without a user tries these again.
    await deviceStorage.registeredPushTokens.write(failed.flat());
    return;
  }
  if (!token) return;
  const bearer = await onboardingBearer();
  if (bearer) await send(onboardingUrl, 'DELETE', { token }, bearer);
  currentToken = '';
  await deviceStorage.pushToken.remove();
}
