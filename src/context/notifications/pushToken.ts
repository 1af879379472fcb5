/** The address under which notices reach this device, and the servers that know it. */
import { API_BASE, APP_KEY, APP_MODE, APP_PACKAGE_ID, ONBOARDING_BASE } from '@/config';
import { secretStorage } from '@/net/credentials';
import { asRecord } from '@/net/reading';
import { exchange } from '@/net/request';
import { deviceName, installedVersion } from '@/platform/appInfo';
import { deviceStorage } from '@/platform/deviceStorage';
import { canNotify, deviceToken } from '@/platform/notifications';

import type { PushSettings } from '../types';

export interface DeviceToken {
  token: string;
  /** The push relay's address, or the phone's own. */
  provider: 'expo' | 'fcm';
}

export const isOnboarding = APP_MODE === 'onboarding';
const TIME_LIMIT = 30_000;
const onboardingAddress = `${ONBOARDING_BASE.replace(/\/+$/, '')}/api/mobile/push-token`;

let current = '';

function remember(token: string) {
  current = token;
  void deviceStorage.pushToken.write(token);
}

export const knownToken = async () => current || (await deviceStorage.pushToken.read()) || '';

/** The relay's address where it can be had, else the phone's own; null when there is neither. */
export async function fetchDeviceToken(settings: PushSettings): Promise<DeviceToken | null> {
  if (!canNotify()) return null;
  const ask = async (provider: 'expo' | 'fcm'): Promise<DeviceToken | null> => {
    const token = await deviceToken(provider, settings.expo_project_id).catch(() => '');
    return token ? { token, provider } : null;
  };
  return (await ask(settings.provider === 'fcm' ? 'fcm' : 'expo')) ?? ask('fcm');
}

/** For services that need an address but no registration of ours. */
export async function obtainDeviceToken(provider: string): Promise<string> {
  const device = await fetchDeviceToken({ provider });
  if (device) remember(device.token);
  return device?.token ?? '';
}

/** Whether the server took it; a gateway's page or a refusal doesn't count. */
async function send(url: string, method: string, body: object, credential?: string | null) {
  const outcome = await exchange({ url, method, body, credential, timeout: TIME_LIMIT });
  return outcome.end === 'answer' && outcome.ok && asRecord(outcome.json).success !== false;
}

async function register(
  url: string,
  device: DeviceToken,
  more: object,
  credential?: string | null,
) {
  const accepted = await send(
    url,
    'POST',
    {
      ...more,
      token: device.token,
      provider: device.provider,
      platform: 'android',
      device_name: deviceName || APP_PACKAGE_ID,
      app_version: installedVersion,
    },
    credential,
  );
  if (accepted) remember(device.token);
  return accepted;
}

export async function registerToken(
  device: DeviceToken | null,
  bearer?: string | null,
): Promise<boolean> {
  if (!device) return false;
  if (isOnboarding) return registerOnboardingToken(device);
  return register(`${API_BASE}/push/register`, device, { app_key: APP_KEY }, bearer);
}

export const registerAt = (base: string, device: DeviceToken, credential: string) =>
  register(`${base.replace(/\/+$/, '')}/push/register`, device, { app_key: APP_KEY }, credential);

/** The onboarding server knows people by a cookie; its value serves as the credential here. */
async function onboardingBearer(): Promise<string> {
  const cookie = await secretStorage.getItem('qv_onboarding_cookie').catch(() => null);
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
  return register(onboardingAddress, device, app, bearer);
}

/** From now on, notices for the person who was here go elsewhere. */
export async function unregisterPush(): Promise<void> {
  const token = await knownToken();
  if (!token) return;
  if (!isOnboarding) {
    await send(`${API_BASE}/push/unregister`, 'POST', { token });
    return;
  }
  const bearer = await onboardingBearer();
  if (bearer) await send(onboardingAddress, 'DELETE', { token }, bearer);
  current = '';
  await deviceStorage.pushToken.remove();
}
