import type { ApiResult } from '@/net/result';
import { isUnanswered } from '@/net/storefront/core';
import { showAlert } from '@/platform/alerts';

/**
 * A write that got no response may still have been carried out, and sending it again would make a
 * second record. Says so in an alert, which unlike a flash waits to be read; false for a response.
 */
export function warnIfUnanswered(response: ApiResult<never>, advice: string): boolean {
  if (!isUnanswered(response)) return false;
  showAlert('No answer from the server', advice);
  return true;
}
