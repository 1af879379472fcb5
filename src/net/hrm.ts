/** The staff workplace's server. Its credential goes with every call; dropping it is the caller's. */
import { HRM_BASE, HRM_ORIGIN, WEB_CCODE } from '@/config';

import { createCredential } from './credentials';
import { asRecord, asText } from './reading';
import { exchange, reportCall } from './request';
import type { HrmResult } from './result';

const FROM = { screen: 'hrm.hreq', origin: HRM_ORIGIN };

const credential = createCredential('qv_hrm_token');
export const getHrmToken = credential.get;
export const loadHrmToken = credential.load;

/**
 * `save` takes no argument, so the token has to be held before it is called. The promise returned
 * is that of the save.
 */
export function setHrmToken(token: string | null | undefined): Promise<void> {
  credential.hold(token);
  return credential.save();
}

/**
 * Spreading an undefined flag adds nothing, so a plain failure has just two fields; with
 * '_timeout' it also gets `_timeout: true`.
 */
const failure = (message: string, flag?: '_network' | '_timeout' | '_aborted') =>
  ({ success: false, message, ...(flag && { [flag]: true }) }) as HrmResult;

/**
 * Turns each outcome of `exchange` into a result, so callers check `success` instead of catching
 * errors. `Field` shapes the return type only; nothing checks the fields at run time.
 */
export async function hreq<Field extends string = string>(
  path: string,
  { method = 'GET', body }: { method?: 'GET' | 'POST' | 'PUT' | 'DELETE'; body?: object } = {},
): Promise<HrmResult<Field>> {
  // Kept in a constant because it is used twice: as the credential sent, and as the value that
  // `outdated` compares with the current one.
  const sent = getHrmToken();
  // `ccode` is added only to a request that has a body, and a `ccode` already in it is kept. Reads
  // get 30 seconds and other methods 90.
  const outcome = await exchange({
    url: HRM_BASE + path,
    method,
    body: body && WEB_CCODE && !('ccode' in body) ? { ...body, ccode: WEB_CCODE } : body,
    credential: sent,
    timeout: method === 'GET' ? 30_000 : 90_000,
    outdated: () => getHrmToken() !== sent,
  });
  const about = { path, method };
  switch (outcome.end) {
    case 'outdated':
      return failure('Session changed. Please reload.', '_aborted');
    case 'timeout':
      return failure('The request timed out. Please try again.', '_timeout');
    case 'failed':
      reportCall(FROM, outcome.error, about);
      return failure('Network error — is the HRMS server reachable?', '_network');
  }
  // A JSON null is valid JSON but has no fields to read, so it is treated like a garbled answer.
  if (outcome.end === 'garbled' || outcome.json === null) {
    reportCall(FROM, 'Invalid server response', about);
    return failure('Invalid server response');
  }
  const { status, ok, json } = outcome;
  // A good answer is returned as it came, even an array such as `[1]`, and no `success` field is
  // added.
  if (ok) return json as HrmResult;
  const answer = asRecord(json);
  const message = answer.message || `Request failed (${status})`;
  // The fixed fields follow the spread so that they win: a 500 whose body says `success: true`
  // still comes out as false, with its `code` kept.
  return { ...answer, success: false, _status: status, message };
}

const post = (path: string, body?: object) => hreq(path, { method: 'POST', body });

export const hrm = {
  login: (email: string, password: string, extra: object = {}) =>
    post('/login', { email, password, ...extra }),
  /** Changes a storefront credential into one for the workplace. */
  ssoLogin: ({ cust_token, api_base }: { cust_token: string; api_base: string }) =>
    post('/sso-login', { cust_token, api_base }),
  dashboard: () => hreq('/dashboard'),

  // The second parameter is unused but holds the place, so `mime` must be passed third.
  async uploadBanner(uri: string, _ignored?: unknown, mime?: string): Promise<HrmResult> {
    try {
      const picture = await (await fetch(uri)).blob();
      const image = await dataUri(picture);
      // The `await` keeps a rejection inside this `try`. A blob of unknown type has an empty
      // `type`, which is why image/jpeg comes last.
      return await post('/upload-banner', { image, mime: mime || picture.type || 'image/jpeg' });
    } catch {
      // Reached when reading the picture throws. A failure that `hreq` returns is not an
      // exception, so it keeps its own message.
      return failure('Upload failed');
    }
  },
};

const dataUri = (data: Blob) =>
  new Promise<string>((resolve, reject) => {
    // The handlers are set before reading starts, and a read error rejects the promise, which
    // `uploadBanner` catches.
    const reader = new FileReader();
    reader.onload = () => resolve(asText(reader.result));
    reader.onerror = () => reject(reader.error);
    reader.readAsDataURL(data);
  });
