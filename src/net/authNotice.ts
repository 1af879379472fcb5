/** Why the session ended; the sign-in screen shows it the next time it opens. */
declare global {
  var __QV_AUTH_NOTICE: string | undefined;
}

export function setAuthNotice(text: string): void {
  globalThis.__QV_AUTH_NOTICE = text;
}

export function consumeAuthNotice(): string {
  const text = globalThis.__QV_AUTH_NOTICE ?? '';
  globalThis.__QV_AUTH_NOTICE = '';
  return text;
}
