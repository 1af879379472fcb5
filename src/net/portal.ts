/** The business portal: the trade customer's own figures, papers and requests. */
import { mediaUrl, shopAsset } from '@/config/media';

import { path as pathOf, withQuery } from './path';
import { wlOrigin } from './portalOrigin';
import { asRecord, asText, type Id } from './reading';
import { exchange, type Outcome } from './request';
import type { PortalResult } from './result';
import { companyPair, getToken } from './storefront/core';

export { wlOrigin };

export const WL = () => `${wlOrigin()}/api/weblogin`;

const failure = (message: string, flag?: object): PortalResult => ({
  success: false,
  message,
  ...flag,
});

export async function wl<Field extends string = string>(
  path: string,
  options: { method?: 'GET' | 'POST' | 'PUT' | 'DELETE'; body?: object; timeout?: number } = {},
): Promise<PortalResult<Field>> {
  const outcome = await exchange({
    ...options,
    url: withQuery(`${WL()}/${path.replace(/^\//, '')}`, companyPair),
    credential: getToken(),
    timeout: options.timeout ?? 20_000,
  });
  return read(outcome) as PortalResult<Field>;
}

function read(outcome: Outcome): PortalResult {
  // An answer that broke off has a status, and that still says how the call ended.
  const status = 'status' in outcome ? outcome.status : undefined;
  if (status === undefined) {
    return outcome.end === 'timeout'
      ? failure('This is taking too long — pull down to try again.')
      : failure('No connection — pull down to try again.');
  }
  const body = (outcome.end === 'answer' && outcome.json) || {};
  const { success, message, error, disabled } = asRecord(body);
  if (status === 403 && disabled === true) {
    const said = asText(message) || 'This is switched off for your account.';
    return failure(said, { disabled: true });
  }
  if (status === 401) return failure('Please sign in again.', { signedOut: true });
  if ((status >= 200 && status < 300) || success === false) return body;
  return failure(asText(error) || asText(message) || `Could not load (${status}).`);
}

/** Where a document's PDF lies. The viewer sends the credential along, the address holds none. */
export const docPdfUrl = (type: 'sales' | 'qo' | 'po', id: Id) =>
  withQuery(WL() + pathOf`/docs/${type}/${id}/pdf`, companyPair);

/** The address of a picture that the portal names; undefined for what names none. */
export function bizImg(ref: unknown): string | undefined {
  if (typeof ref !== 'string' || !ref) return undefined;
  const asset = /^\/media-asset\?u=(.+)$/s.exec(ref)?.[1];
  if (asset) {
    try {
      return mediaUrl(decodeURIComponent(asset));
    } catch {
      return undefined;
    }
  }
  const shopFile = /^\/lusterno\/(.+)$/s.exec(ref)?.[1];
  if (shopFile) return shopAsset(shopFile);
  if (ref.startsWith('/api/weblogin/')) {
    return wlOrigin() + (ref.includes('ccode=') ? ref : withQuery(ref, companyPair));
  }
  if (/^\/(?!\/|api\/custapp\/)/.test(ref)) return wlOrigin() + ref;
  return mediaUrl(ref);
}
