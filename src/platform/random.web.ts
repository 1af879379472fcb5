/*
 * Records the request, then fills the array from Web Crypto.
 */
import { recordCall } from './device';

export async function secureRandomBytes(count: number): Promise<Uint8Array> {
  recordCall('random', 'bytes', { count }, undefined);
  return crypto.getRandomValues(new Uint8Array(count));
}
