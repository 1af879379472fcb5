/** A random UUID (version 4). */
export function newId(): string {
  return (
    globalThis.crypto?.randomUUID?.() ??
    'xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx'.replace(/[xy]/g, (digit) =>
      Math.floor(digit === 'x' ? Math.random() * 16 : 8 + Math.random() * 4).toString(16),
    )
  );
}
