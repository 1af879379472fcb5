import { secretStorage } from '@/net/credentials';
import { asRecord, type Fields } from '@/net/reading';
import { deviceStorage } from '@/platform/deviceStorage';

/** The device's own SMTP settings. The app reads `host`, `from` and `user`; the server, the rest. */
export type MailSettings = Fields;

export const MAIL_SETTINGS_KEY = deviceStorage.mailSettings.name;
const SECRETS_KEY = `${MAIL_SETTINGS_KEY}_secrets`;
const SECRET_FIELD = /pass|pwd|secret|token|key|auth|dkim/i;

function split(settings: MailSettings) {
  const fields = Object.entries(settings);
  return {
    secrets: Object.fromEntries(fields.filter(([name]) => SECRET_FIELD.test(name))),
    plain: Object.fromEntries(fields.filter(([name]) => !SECRET_FIELD.test(name))),
  };
}

async function readSecrets(): Promise<MailSettings> {
  try {
    return asRecord(JSON.parse((await secretStorage.getItem(SECRETS_KEY)) ?? '{}'));
  } catch {
    return {};
  }
}

/** Never rejects. A password found in the plain store is moved to the secure one. */
export async function loadMailSettings(): Promise<MailSettings> {
  const stored = await deviceStorage.mailSettings.read();
  if (!stored) return {};
  const settings = { ...(await readSecrets()), ...stored };
  if (Object.keys(stored).some((name) => SECRET_FIELD.test(name))) {
    await storeMailSettings(settings);
  }
  return settings;
}

export async function storeMailSettings(settings?: MailSettings | null): Promise<void> {
  const { secrets, plain } = split(settings ?? {});
  try {
    await secretStorage.setItem(SECRETS_KEY, JSON.stringify(secrets));
  } catch {
    // The old settings stay whole rather than pair a new host with an old password.
    return;
  }
  await deviceStorage.mailSettings.write(plain);
}
