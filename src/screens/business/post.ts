import { wl } from '@/net/portal';
import { messageOf } from '@/net/result';

/** Tells the portal something. Only an answer that confirms it is a success. */
export async function postToPortal(path: string, body: object) {
  const answer = await wl<never>(path, { method: 'POST', body });
  return { ...answer, success: answer.success === true, message: messageOf(answer) };
}
export type PortalReply = Awaited<ReturnType<typeof postToPortal>>;
