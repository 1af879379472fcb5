/** Why a session was ended, for the sign-in page to say when it opens next. */
declare global {
  var __QV_AUTH_NOTICE: string | undefined;
}

export function leaveAuthNotice(text: string): void {
  globalThis.__QV_AUTH_NOTICE = text;
}

export function takeAuthNotice(): string {
  const text = globalThis.__QV_AUTH_NOTICE ?? '';
  globalThis.__QV_AUTH_NOTICE = '';
  return text;
}
