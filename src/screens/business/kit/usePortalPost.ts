import { postToPortal } from '@/net/portal';
import { messageOf } from '@/net/result';
import { showAlert } from '@/platform/alerts';
import { useWrite } from '@/ui/data/useWrite';
import type { WriteCallbacks } from '@/ui/data/writeStore';

/** An `onFailed` callback that shows the portal's message in an alert. */
export const alertFailure = (title: string) => (message: string, response?: unknown) =>
  showAlert(title, response ? messageOf(response) : message);

interface PortalPostOptions extends Pick<WriteCallbacks<unknown>, 'unconfirmed' | 'onUnconfirmed'> {
  failureTitle?: string;
}

/** One POST at a time. `run(body)` resolves to true once the portal has confirmed it. */
export function usePortalPost(
  path: string,
  { failureTitle = 'Could not send', ...unanswered }: PortalPostOptions,
) {
  return useWrite((body: object) => postToPortal(path, body), {
    onFailed: alertFailure(failureTitle),
    ...unanswered,
  });
}
