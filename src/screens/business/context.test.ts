/*
 * Runs the trade customer's context against a test shop and counts its requests for portal/me. The
 * steps build on each other: the answer kept for the first login is what the second must not see.
 */
import { createElement } from 'react';
import { renderToStaticMarkup } from 'react-dom/server';
import { expect, it, vi } from 'vitest';

import { newPhone, openShop } from '@test/app';

it('knows a trade customer for a minute, and nobody else by them', async () => {
  const shop = await openShop();
  const phone = newPhone();
  const app = await phone.launch(shop);
  await app.ready();
  const { loadBizContext, useBizContext } = await import('./context');
  const Symbol = () => useBizContext()[0]?.currency.symbol ?? 'nobody yet';
  const shown = () => renderToStaticMarkup(createElement(Symbol));
  const asked = () => shop.requests.filter(({ path }) => path.endsWith('/portal/me')).length;

  await app.now().login('anaya@mehta.example', 'brilliant');
  expect(shown()).toBe('nobody yet');
  // The two calls at once share one request and the third finds the kept answer, hence a count of
  // 1.
  await Promise.all([loadBizContext(), loadBizContext()]);
  await loadBizContext();
  expect([shown(), asked()]).toEqual(['$', 1]);
  const now = Date.now();
  // An age of exactly 60,000 ms already counts as too old.
  vi.spyOn(Date, 'now').mockReturnValue(now + 60_000);
  await loadBizContext();
  expect(asked()).toBe(2);

  await app.now().logout();
  await app.now().login('layla@haddad.example', 'brilliant');
  expect(shown()).toBe('nobody yet');
  // The failed answer is kept too, so the last call has to force a new request.
  shop.next('GET /api/weblogin/portal/me', { garble: 'html' });
  expect(await loadBizContext()).toMatchObject({ ok: false, role: 'owner', hasLedger: false });
  expect((await loadBizContext(true)).ok).toBe(true);

  phone.close();
  await shop.close();
});
