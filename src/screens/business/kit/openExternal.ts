import { showAlert } from '@/platform/alerts';
import { openWebLink } from '@/platform/links';

/** Opens a web address from the portal in the browser, or says why it can't. */
export async function openExternal(address = '') {
  if (!/^https?:\/\/\S+$/i.test(address)) {
    showAlert('Could not open link', 'A valid web address is required.');
  } else if (!(await openWebLink(address))) {
    showAlert('Could not open link', 'Please try again.');
  }
}
