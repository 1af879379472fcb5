/** "Call to function 'File.write' has been rejected. → Caused by: java.io.IOException: …". */
const NATIVE_FAILURE = /^Call to function |\b(java|kotlin|android)x?\.\w+\./;
const NATIVE_CAUSES = [
  [/ENOSPC|no space left/i, 'There is no space left on this phone.'],
  [/load the image|decod|bitmap/i, 'This photo cannot be read.'],
] as const;

/** The message of a thrown value. `fallback` if it has none, or only a technical one. */
export function errorText(error: unknown, fallback = ''): string {
  const text = error instanceof Error ? error.message : String(error ?? '');
  if (!NATIVE_FAILURE.test(text)) return text || fallback;
  const [, cause] = NATIVE_CAUSES.find(([pattern]) => pattern.test(text)) ?? [];
  return cause ?? (fallback || 'This phone could not do it. Please try again.');
}
