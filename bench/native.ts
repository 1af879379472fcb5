/*
 * Polls the app's texts until one equals `text` exactly, or throws with the app's own errors once
 * 30 seconds have passed.
 */
import { setTimeout as sleep } from 'node:timers/promises';

import type { NativeRuntime } from '../e2e/native-bundle/NativeRuntime';

const TIMEOUT = 30_000;

export async function waitForText(app: NativeRuntime, text: string) {
  const deadline = Date.now() + TIMEOUT;
  while (!app.texts().includes(text)) {
    if (Date.now() > deadline) {
      throw new Error([`"${text}" never appeared.`, ...app.errors].join('\n'));
    }
    await sleep(1);
  }
}
