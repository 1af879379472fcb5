/**
 * A browser has no sensor until `__device.answer('fingerprint', 'available', true)`. It then accepts
 * every prompt, unless told otherwise: `__device.answer('fingerprint', 'prompt', false)`.
 */
import { on, recordCall, reply } from './device';
import type { PromptResult } from './types';

let hasSensor = false;
on('device', 'reset', () => (hasSensor = false));

export async function hasFingerprint(): Promise<boolean> {
  hasSensor = reply('fingerprint', 'available', hasSensor);
  return hasSensor;
}

export async function promptFingerprint(message: string): Promise<PromptResult | null> {
  return { success: recordCall('fingerprint', 'prompt', { message }, hasSensor) === true };
}
