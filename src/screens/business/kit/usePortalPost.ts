import { messageOf } from '@/net/result';
import { showAlert } from '@/platform/alerts';
import { useWrite } from '@/ui/data/useWrite';

import { postToPortal } from './post';

/** The `onFailed` of a write: an alert with the portal's own message. */
export const alertFailure = (title: string) => (message: string, response?: unknown) =>
  showAlert(title, response ? messageOf(response) : message);

/**
 * One POST at a time. `run(body)` resolves to true once the portal has confirmed it. For
 * `unconfirmed`, see `useWrite`.
 */
export function usePortalPost(
  path: string,
  unconfirmed: string | undefined,
  failureTitle = 'Could not send',
) {
  return useWrite((body: object) => postToPortal(path, body), {
    onFailed: alertFailure(failureTitle),
    unconfirmed,
  });
}
