/*
 * Checks which addresses a document may come from, which token goes with each, and how failures
 * are worded. The tokens live in a shared object that the mocked modules read on every call, so a
 * test can sign in or out by assigning to it. `fetch` is replaced by canned responses, and the
 * device log shows whether a file was written.
 */
import { beforeEach, expect, it, vi } from 'vitest';

import { resetDevice } from '@/platform/device';

import { authHeaders, docToFileUri, documentUrl, fetchDoc } from './fetchDoc';

const tokens = vi.hoisted(() => ({ shop: null as string | null, erp: null as string | null }));
vi.mock('@/config', () => ({ API_BASE: 'https://shop.test/api', ERP_BASE: 'https://erp.test/v1' }));
vi.mock('@/net/portalOrigin', () => ({ wlOrigin: () => 'https://site.test' }));
vi.mock('@/net/erp/core', () => ({ getErpToken: () => tokens.erp }));
vi.mock('@/net/storefront/core', () => ({ getToken: () => tokens.shop }));

const PORTAL = 'https://site.test/api/weblogin/docs/sales/A-1/pdf?ccode=QZ';
const PDF = 'application/pdf';
const JSON_TYPE = 'application/json';

/**
 * Builds a new response for each call, since a body can be read only once.
 */
const serve = (body: string, type: string, status = 200) =>
  vi
    .spyOn(globalThis, 'fetch')
    .mockImplementation(
      async () => new Response(body, { status, headers: { 'content-type': type } }),
    );

beforeEach(resetDevice);

// A root-relative address joins the ERP's origin, without its `/v1`. Case and the default port are
// evened out for the comparison only; the address itself is returned as given.
it.each([
  ['/bills/1', 'https://erp.test/bills/1'],
  ['HTTPS://SHOP.test:443/a', 'HTTPS://SHOP.test:443/a'],
  [PORTAL, PORTAL],
])('accepts %s', (address, url) => expect(documentUrl(address)).toBe(url));

// Two slashes start another host, not a path. Port 80 is the default for http only, and a host
// must match as a whole, so a longer name or an `@` after it fails. On the portal's origin nothing
// may follow `pdf` but a query or a hash, which stops the `..` steps.
it.each([
  '',
  '//shop.test/a',
  '/a b',
  '/\\evil.test',
  'http://shop.test/a',
  'https://shop.test:80/a',
  'https://shop.test@evil.test/a',
  'https://shop.test.evil.test/a',
  'https://site.test/api/weblogin/me',
  'https://site.test/api/weblogin/docs/sales/1/pdf/../../me',
])('refuses "%s"', (address) => {
  expect(() => documentUrl(address)).toThrow('not part of the configured server');
});

// The shop token is sent for `/api/weblogin/` paths and goes before the ERP's. Signed out of the
// shop, the portal gets no header at all, while the same kind of path on the ERP server falls back
// to the ERP token.
it.each([
  [PORTAL, 'shop', 'Bearer shop'],
  [PORTAL, null, undefined],
  ['https://shop.test/api/my-quotations/1/pdf?token=shop', 'shop', undefined],
  ['/api/weblogin/docs/qo/1/pdf', null, 'Bearer erp'],
  ['/bills/1', 'shop', 'Bearer erp'],
])('sends the ERP token to the ERP server only: %s, %s', (address, shop, header) => {
  Object.assign(tokens, { shop, erp: 'erp' });
  expect(authHeaders(address).Authorization).toBe(header);
});

// JSON counts as a refusal even with status 200, and unreadable JSON falls back to the status.
// `%PDF` lacks the final hyphen of the signature. The empty log shows that no failed document
// reaches the disk.
it.each([
  ['{"message":"expired"}', JSON_TYPE, 401, 'Not signed in (expired). Please log in again.'],
  ['', 'text/plain', 401, 'Not signed in. Please log in again.'],
  ['{"error":"Not yours."}', JSON_TYPE, 200, 'Not yours.'],
  ['{', JSON_TYPE, 200, '(server returned 200)'],
  ['<html>', 'text/html', 502, '(server returned 502)'],
  ['%PDF-1.4', 'application/octet-stream', 200, '(unexpected application/octet-stream)'],
  ['<html>', PDF, 200, 'did not return a valid PDF'],
  ['%PDF', PDF, 200, 'did not return a valid PDF'],
])('explains %s as %s with status %i', async (body, type, status, message) => {
  serve(body, type, status);
  await expect(docToFileUri('/bills/1')).rejects.toThrow(message);
  expect(__device.log).toEqual([]);
});

// Only the first address is checked, so a followed redirect could lead to a foreign server. The
// hash of `/a` goes from 7 to 264 to 8281, which is `6e1` in base 36.
it('refuses redirects, and names the cached file after the address', async () => {
  const fetch = serve('%PDF-1.4', PDF);
  await docToFileUri('/a', 'Bill.PDF');
  expect(fetch.mock.calls[0]?.[1]).toMatchObject({ redirect: 'error' });
  expect(__device.log).toMatchObject([{ action: 'write', name: 'Bill_6e1.pdf' }]);
});

// Only an error that mentions a redirect keeps its own text, with the token masked up to the next
// `&`; the other is replaced whole.
it.each([
  ['fetch failed: No route to /a?token=secret', 'not available right now (the connection failed).'],
  ['Redirect from /a?token=secret&b=1', 'Redirect from /a?token=…&b=1'],
])('explains a failed download without its token: %s', async (thrown, shown) => {
  vi.spyOn(globalThis, 'fetch').mockRejectedValue(new Error(thrown));
  await expect(fetchDoc('/a')).rejects.toThrow(shown);
});
