import { wl } from '@/net/portal';
import { asRecord } from '@/net/reading';
import { messageOf, type PortalResult } from '@/net/result';

/** GETs from the portal. An unreadable response is a failure, so that it never shows as "none". */
export async function getFromPortal(path: string): Promise<PortalResult & { message?: unknown }> {
  const response = await wl(path);
  return Object.keys(asRecord(response)).length ? response : { success: false };
}

/** POSTs to the portal. `success` is true only when the response confirms it. */
export async function postToPortal(path: string, body: object) {
  const response = await wl<never>(path, { method: 'POST', body });
  return { ...response, success: response.success === true, message: messageOf(response) };
}
export type PortalReply = Awaited<ReturnType<typeof postToPortal>>;
