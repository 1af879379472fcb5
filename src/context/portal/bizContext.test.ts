/*
 * A single scenario drives the portal context cache through a signed-out load, two customers and
 * several failed requests. Each step builds on the cache left by the one before, so their order
 * matters. Results are read from request counts and from what the hook renders.
 */
import { createElement } from 'react';
import { renderToStaticMarkup } from 'react-dom/server';
import { expect, it, vi } from 'vitest';

import { createTestPhone, startTestShop } from '@test/app';

it('caches the context for a minute, per token, and asks again after a failure', async () => {
  const shop = await startTestShop();
  const phone = createTestPhone();
  const app = await phone.launch(shop);
  await app.ready();
  const { loadBizContext, useBizContext } = await import('./bizContext');
  // Static rendering runs no effects, so rendering never starts a load itself. "not loaded" means
  // no context for this token, while an empty string means a context without a known currency.
  const Symbol = () => useBizContext()[0]?.currency.symbol ?? 'not loaded';
  const rendered = () => renderToStaticMarkup(createElement(Symbol));
  const requestCount = () => shop.requests.filter(({ path }) => path.endsWith('/portal/me')).length;

  await loadBizContext();
  await loadBizContext();
  expect(requestCount()).toBe(1);
  shop.requests.length = 0;

  await app.now().login('anaya@mehta.example', 'brilliant');
  expect(rendered()).toBe('not loaded');
  await Promise.all([loadBizContext(), loadBizContext()]);
  await loadBizContext();
  expect([rendered(), requestCount()]).toEqual(['$', 1]);
  const now = Date.now();
  // The entry is now at least 60,000 ms old, which is no longer under the limit. The clock then
  // stands still, so later repeats don't come from expiry.
  vi.spyOn(Date, 'now').mockReturnValue(now + 60_000);
  await loadBizContext();
  expect(requestCount()).toBe(2);

  await app.now().logout();
  await app.now().login('layla@haddad.example', 'brilliant');
  expect(rendered()).toBe('not loaded');
  shop.next('GET /api/weblogin/portal/me', { garble: 'html' });
  expect(await loadBizContext()).toMatchObject({ ok: false, role: 'owner', hasLedger: false });
  expect(rendered()).toBe('');
  // Unforced, yet it asks again, because a failure is cached as already expired.
  await loadBizContext();
  expect(rendered()).toBe('AED');
  shop.next('GET /api/weblogin/portal/me', { status: 503 });
  await loadBizContext(true);
  expect(rendered()).toBe('AED');

  shop.next('GET /api/weblogin/features', { body: { success: true, features: { hold: false } } });
  await loadBizContext(true);
  // The earlier `hold: false` must survive, since a missing feature counts as on.
  shop.next('GET /api/weblogin/features', { status: 503 });
  expect(await loadBizContext(true)).toMatchObject({ ok: true, features: { hold: false } });

  phone.close();
  await shop.close();
});
