import { isFailure, messageOf, type ApiResult } from '@/net/result';
import { showToast } from '@/ui/overlays/Toast';

const FLASH_MS = 1600;

export const flash = (text: string, success = true) =>
  showToast(text, { success, duration: FLASH_MS });

/** Awaits a change. If it failed, shows the server's message and returns false. */
export async function savedOrToast(request: Promise<ApiResult<never>>): Promise<boolean> {
  const response = await request;
  const hasFailed = isFailure(response);
  // It is aborted when another user signs in, who must not see the message.
  if (hasFailed && !response._aborted)
    showToast(messageOf(response, 'Could not save. Please try again.'));
  return !hasFailed;
}
