/** Bytes from the system's secure random source; rejects when there is none. */
export async function secureRandomBytes(count: number): Promise<Uint8Array> {
  const { getRandomBytesAsync } = await import('expo-crypto');
  return getRandomBytesAsync(count);
}
