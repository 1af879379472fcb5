import type { Id } from '@/net/reading';
import { orderInvoiceUrl } from '@/net/storefront/urls';
import { openWebLink } from '@/platform/links';
import { showToast } from '@/ui/overlays/Toast';

/** Opens an order's invoice in the browser. */
export async function openInvoice(id: Id, signedOutMessage: string): Promise<void> {
  const url = orderInvoiceUrl(id);
  if (!url) showToast(signedOutMessage);
  else if (!(await openWebLink(url))) showToast('Could not open invoice');
}
