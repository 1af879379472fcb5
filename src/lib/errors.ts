/** The text of whatever was thrown, or `fallback` when it has none. */
export const errorText = (error: unknown, fallback = ''): string =>
  (error instanceof Error ? error.message : String(error ?? '')) || fallback;
