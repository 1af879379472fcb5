import { existsSync } from 'node:fs';
import os from 'node:os';
import path from 'node:path';

import { runAttached, UserError } from '../tools.mjs';

/** The app on a phone or emulator that is connected to this machine. */
export default async function android(args) {
  const usual = path.join(
    os.homedir(),
    os.platform() === 'darwin' ? 'Library/Android/sdk' : 'Android/Sdk',
  );
  const sdk = process.env.ANDROID_HOME ?? process.env.ANDROID_SDK_ROOT ?? usual;
  if (!existsSync(sdk)) {
    throw new UserError(
      'No Android SDK was found: install it, or set ANDROID_HOME to where it is.',
    );
  }
  process.exit(
    await runAttached('expo', ['run:android', ...args], { ANDROID_HOME: sdk, BUILD_FOR: 'phone' }),
  );
}
