import { messageOf } from '@/net/result';
import { showAlert } from '@/platform/alerts';
import { useWrite } from '@/ui/data/useWrite';

import { postToPortal } from './post';

/** The `onFailed` of a write: an alert with the portal's own message. */
export const alertFailure = (title: string) => (message: string, response?: unknown) =>
  showAlert(title, response ? messageOf(response) : message);

/** One POST at a time. `run(body)` resolves to true once the portal has confirmed it. */
export function usePortalPost(path: string, failureTitle = 'Could not send') {
  return useWrite((body: object) => postToPortal(path, body), {
    onFailed: alertFailure(failureTitle),
  });
}
