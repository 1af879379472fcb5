import { isSafeLink } from '@/lib/links';
import { showAlert } from '@/platform/alerts';
import { openLink } from '@/platform/links';

/** An update may be the only way on, so an address that the app refuses must not fail silently. */
export function openUpdate(url: string) {
  if (isSafeLink(url)) void openLink(url);
  else showAlert('Could not open link', 'The update address is not valid. Please contact us.');
}
