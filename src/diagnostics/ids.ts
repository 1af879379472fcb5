/** A random UUID (version 4). */
export function newId(): string {
  return (
    globalThis.crypto?.randomUUID?.() ??
    'xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx'.replace(/[xy]/g, (digit) =>
      Math.floor(digit === 'x' ? Math.random() * 16 : 8 + Math.random() * 4).toString(16),
    )
  );
}

/** A short id that begins with the time. */
export const newTimeId = (): string =>
  `${Date.now().toString(36)}-${Math.random().toString(36).slice(2, 10)}`;
