import { wl } from '@/net/portal';
import { messageOf } from '@/net/result';

/** POSTs to the portal. `success` is true only when the response confirms it. */
export async function postToPortal(path: string, body: object) {
  const response = await wl<never>(path, { method: 'POST', body });
  return { ...response, success: response.success === true, message: messageOf(response) };
}
export type PortalReply = Awaited<ReturnType<typeof postToPortal>>;
