/** Fetches documents from the configured servers only, each with the token that belongs there. */
import { API_BASE, ERP_BASE } from '@/config';
import { originOf } from '@/config/edition';
import { withDeadline } from '@/net/deadline';
import { getErpToken } from '@/net/erp/core';
import { wlOrigin } from '@/net/portalOrigin';
import { asRecord, asText, firstText } from '@/net/reading';
import { getToken } from '@/net/storefront/core';
import { download, readBody, writeTemporary } from '@/platform/files';

import { htmlToDefaultPdf } from './pdf';

export type FetchedDoc = { kind: 'pdf'; blob: Uint8Array } | { kind: 'html'; html: string };

const ORIGIN = /^https?:\/\/(?:[a-z\d.-]+|\[[\da-f:]+\])(?::\d{1,5})?(?=[/?#]|$)/i;
const PORTAL_DOCUMENT = /^\/api\/weblogin\/docs\/(?:sales|qo|po)\/[\w-]+\/pdf(?:[?#]|$)/i;
const FORBIDDEN = /[\s\\\0-\x1f]/;
const PDF_SIGNATURE = '%PDF-';

/** In lower case and without the default port; undefined when the URL has no plain origin. */
const normalOrigin = (url: string) =>
  ORIGIN.exec(url)?.[0]
    .toLowerCase()
    .replace(/^(https:.*):443$|^(http:.*):80$/, '$1$2');

function isAllowed(url: string) {
  const origin = normalOrigin(url);
  if (!origin) return false;
  if (origin === normalOrigin(API_BASE) || origin === normalOrigin(ERP_BASE)) return true;
  return origin === normalOrigin(wlOrigin()) && PORTAL_DOCUMENT.test(url.replace(ORIGIN, ''));
}

/** Resolves a root-relative address against the ERP server; throws for a foreign one. */
export function documentUrl(address: string | null | undefined): string {
  const given = asText(address);
  const url = /^\/(?!\/)/.test(given) ? originOf(ERP_BASE) + given : given;
  if (FORBIDDEN.test(given) || !isAllowed(url)) {
    throw new Error('This document address is not part of the configured server.');
  }
  return url;
}

export function authHeaders(address: string): Record<string, string> {
  const url = documentUrl(address);
  const erpToken = normalOrigin(url) === normalOrigin(ERP_BASE) ? getErpToken() : null;
  const token = (url.includes('/api/weblogin/') && getToken()) || erpToken;
  return {
    Accept: 'application/pdf,text/html,*/*',
    // Android would keep the document after sign-out.
    'Cache-Control': 'no-cache, no-store',
    ...(token && { Authorization: `Bearer ${token}` }),
  };
}

const unavailable = (reason: string) => `Document is not available right now (${reason}).`;

async function refusalOf(response: Response, isJson: boolean) {
  const body: unknown = isJson ? await response.json().catch(() => null) : null;
  const reason = firstText(asRecord(body), 'message', 'error');
  if (response.status !== 401) return reason || unavailable(`server returned ${response.status}`);
  return `Not signed in${reason && ` (${reason})`}. Please log in again.`;
}

/** A network error may quote the URL, and the message is shown to the user. */
export function hideToken(error: unknown): never {
  if (!(error instanceof Error) || !error.message.includes('token=')) throw error;
  throw new Error(error.message.replace(/token=[^&\s"']*/g, 'token=…'));
}

/** Replaces the HTTP client's text for a lost connection, such as "fetch failed: java.net…". */
function downloadFailed(error: unknown): never {
  if (/redirect/i.test(String(error))) hideToken(error);
  throw new Error(unavailable('the connection failed'));
}

export async function fetchDoc(address: string): Promise<FetchedDoc> {
  const url = documentUrl(address);
  return withDeadline<FetchedDoc>(async (signal) => {
    const response = await download(url, { headers: authHeaders(url), signal }).catch(
      downloadFailed,
    );
    const type = (response.headers.get('content-type') ?? '').toLowerCase();
    const isJson = type.includes('json');
    if (!response.ok || isJson) throw new Error(await refusalOf(response, isJson));
    if (!type.includes('pdf')) {
      if (type.includes('html')) {
        const page = await readBody(response).catch(downloadFailed);
        return { kind: 'html', html: new TextDecoder().decode(page) };
      }
      throw new Error(unavailable(`unexpected ${type || 'response'}`));
    }
    const blob = await readBody(response).catch(() => null);
    if (!blob) throw new Error('Could not read the PDF.');
    if (String.fromCharCode(...blob.subarray(0, PDF_SIGNATURE.length)) !== PDF_SIGNATURE) {
      throw new Error('The server did not return a valid PDF document.');
    }
    return { kind: 'pdf', blob };
  });
}

/** Names the cached file, so that a document fetched again replaces its earlier copy. */
function addressHash(address: string) {
  let hash = 7;
  for (const character of address) hash = (hash * 31 + character.charCodeAt(0)) | 0;
  return Math.abs(hash).toString(36);
}

/** Fetches a document into a local PDF file; returns its URI. */
export async function docToFileUri(address: string, name = 'document.pdf'): Promise<string> {
  const doc = await fetchDoc(address);
  if (doc.kind === 'html') return htmlToDefaultPdf(doc.html);
  const stem = name.replace(/\.pdf$/i, '') || 'document';
  return writeTemporary(`${stem}_${addressHash(address)}.pdf`, doc.blob);
}
