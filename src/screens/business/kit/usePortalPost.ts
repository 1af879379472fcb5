import { messageOf } from '@/net/result';
import { showAlert } from '@/platform/alerts';
import { useWrite } from '@/ui/data/useWrite';

import { postToPortal } from './post';

/**
 * One POST at a time. `run(body)` resolves to true once the portal has confirmed it; a failure
 * shows "Could not send" with the portal's message.
 */
export function usePortalPost(path: string) {
  return useWrite((body: object) => postToPortal(path, body), {
    onFailed: (message, response) =>
      showAlert('Could not send', response ? messageOf(response) : message),
  });
}
