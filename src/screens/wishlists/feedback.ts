import { messageOf, type ApiResult } from '@/net/result';
import { showToast } from '@/ui/overlays/Toast';

const FLASH_MS = 1600;

export const flash = (text: string, success = true) =>
  showToast(text, { success, duration: FLASH_MS });

/** Waits for a change; shows the server's message and returns false unless it was confirmed. */
export async function savedOrToast(request: Promise<ApiResult<never>>): Promise<boolean> {
  const response = await request;
  if (!response.success) showToast(messageOf(response, 'Could not save. Please try again.'));
  return !!response.success;
}
