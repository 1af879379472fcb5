/** URLs for viewers that can't send headers: the only place where the token goes into a URL. */
import { API_BASE, API_ORIGIN } from '@/config';
import { originOf } from '@/config/edition';
import { mediaUrl } from '@/config/media';
import { encodeComponent } from '@/lib/uri';

import { companyParam, authToken, getToken } from './core';
import { path, withQuery } from '../path';
import { wlOrigin } from '../portalOrigin';
import { asText, type Id } from '../reading';

const tokenParam = (token: string | null) => (token ? `token=${encodeComponent(token)}` : '');

/** The URL of a piece's image or video. The token is added only for the firm's own origins. */
export function authorizedMediaUrl(source: unknown): string {
  const url = mediaUrl(asText(source).trim());
  const isOwnOrigin = [API_ORIGIN, wlOrigin()].some((origin) => origin && originOf(url) === origin);
  return isOwnOrigin ? withQuery(url, tokenParam(authToken())) : url;
}

export const quotationPdfUrl = (id: Id) =>
  [companyParam, tokenParam(getToken())].reduce(
    withQuery,
    API_BASE + path`/my-quotations/${id}/pdf`,
  );

/** Null when nobody is signed in. Older servers have their invoices outside the API's path. */
export function orderInvoiceUrl(id: Id): string | null {
  const token = getToken();
  const root = API_BASE.replace('/tovrelapi/v1', '/VELMORA');
  return token ? withQuery(root + path`/ecommerce/orders/invoice/${id}`, tokenParam(token)) : null;
}
