/** The business portal API: the trade customer's own figures, documents and requests. */
import { mediaUrl, shopAsset } from '@/config/media';

import { path as encodePath, withQuery } from './path';
import { wlOrigin } from './portalOrigin';
import { asFlag, asRecord, asText, type Id } from './reading';
import { markUnanswered, sendRequest, type RequestOutcome } from './request';
import { messageOf, type PortalResult } from './result';
import { companyParam, getToken, SESSION_CHANGED } from './storefront/core';

export { wlOrigin };

export const WL = () => `${wlOrigin()}/api/weblogin`;

const failure = (message: string, flag?: object): PortalResult => ({
  success: false,
  message,
  ...flag,
});

/** A request to the portal, whose API is named "weblogin". */
export async function wl<Field extends string = string>(
  path: string,
  options: { method?: 'GET' | 'POST' | 'PUT' | 'DELETE'; body?: object; timeout?: number } = {},
): Promise<PortalResult<Field>> {
  const { method = 'GET' } = options;
  const token = getToken();
  const outcome = await sendRequest({
    ...options,
    url: withQuery(`${WL()}/${path.replace(/^\//, '')}`, companyParam),
    token,
    timeout: options.timeout ?? 20_000,
    isSuperseded: () => getToken() !== token,
  });
  return markUnanswered(toResult(outcome), outcome, method) as PortalResult<Field>;
}

function toResult(outcome: RequestOutcome): PortalResult {
  if (outcome.type === 'superseded') return SESSION_CHANGED;
  // A truncated response still has a status, which decides the result.
  const status = 'status' in outcome ? outcome.status : undefined;
  if (status === undefined) {
    return outcome.type === 'timeout'
      ? failure('This is taking too long — pull down to try again.')
      : failure('No connection — pull down to try again.');
  }
  const body = (outcome.type === 'json' && outcome.json) || {};
  const { success, message, error, disabled } = asRecord(body);
  if (status === 403 && asFlag(disabled)) {
    const reason = asText(message) || 'This is switched off for your account.';
    return failure(reason, { disabled: true });
  }
  if (status === 401) return failure('Please sign in again.', { signedOut: true });
  if ((status >= 200 && status < 300) || success === false) return body;
  return failure(asText(error) || asText(message) || `Could not load (${status}).`);
}

/** GETs from the portal. An unreadable response is a failure, so that it never shows as "none". */
export async function getFromPortal(path: string): Promise<PortalResult & { message?: unknown }> {
  const response = await wl(path);
  return Object.keys(asRecord(response)).length ? response : { success: false };
}

/** POSTs to the portal. `success` is true only when the response confirms it. */
export async function postToPortal(path: string, body: object) {
  const response = await wl<never>(path, { method: 'POST', body });
  return { ...response, success: response.success === true, message: messageOf(response) };
}
export type PortalReply = Awaited<ReturnType<typeof postToPortal>>;

/** A document's PDF URL. It holds no token: the viewer sends that as a header. */
export const docPdfUrl = (type: 'sales' | 'qo' | 'po', id: Id) =>
  withQuery(WL() + encodePath`/docs/${type}/${id}/pdf`, companyParam);

/** Resolves the portal's image reference to a URL; undefined if it is empty or invalid. */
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
    return wlOrigin() + (ref.includes('ccode=') ? ref : withQuery(ref, companyParam));
  }
  if (/^\/(?!\/|api\/custapp\/)/.test(ref)) return wlOrigin() + ref;
  return mediaUrl(ref);
}
