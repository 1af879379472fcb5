import { errorText } from '@/lib/errors';
import { showAlert } from '@/platform/alerts';
import { openLinkOrThrow } from '@/platform/links';

/** Opens a web address from the portal in the browser, or shows an alert if it can't. */
export async function openExternal(address = '') {
  if (!/^https?:\/\/\S+$/i.test(address)) {
    return showAlert('Could not open link', 'A valid web address is required.');
  }
  await openLinkOrThrow(address).catch((error) =>
    showAlert('Could not open link', errorText(error, 'Please try again.')),
  );
}
