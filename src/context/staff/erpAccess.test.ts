/*
 * Checks the two sources of staff rights: the server's access record, loaded through a mocked
 * `erpMyAccess`, and the portal's own disabled keys. Both are held in module-level stores that
 * outlive a single test, so the tests reset the part they use before checking it.
 */
import { expect, it, vi } from 'vitest';

import { erpapi } from '@/net/erp';

import * as erp from './erpAccess';

it('hides prices until access has loaded, also after a user change', async () => {
  const myAccess = vi.spyOn(erpapi, 'erpMyAccess');
  const rights = () => ['gp_show', 'cost_show', 'Export'].map(erp.canSync);
  const load = async (body: object) => {
    erp.resetMyAccess();
    // Only the price keys are withheld while nothing is known; `Export` is already allowed.
    expect(rights()).toEqual([false, false, true]);
    myAccess.mockResolvedValueOnce(body);
    await erp.loadMyAccess();
    return rights();
  };
  expect(await load({ success: true, access: { gp_show: false, cost_show: 1 } })).toEqual([
    false,
    true,
    true,
  ]);
  // There is no `success` here, as an access record alone is enough. `cost_show` is missing from
  // it and follows `gp_show` to false.
  expect(await load({ access: { gp_show: false, Export: false } })).toEqual([false, false, false]);
  expect(await load({ success: true, type: 'Admin' })).toEqual([true, true, true]);
});

it('retries three times after a failure', async () => {
  vi.useFakeTimers();
  erp.resetMyAccess();
  const myAccess = vi.spyOn(erpapi, 'erpMyAccess').mockResolvedValue({ error: 'No' });
  await erp.loadMyAccess();
  await vi.advanceTimersByTimeAsync(60_000);
  // One call plus retries after 1500, 3000 and 4500 ms; the minute leaves room for more if the
  // limit failed.
  expect(myAccess).toHaveBeenCalledTimes(4);
  vi.useRealTimers();
});

it("respects the portal's disabled keys", () => {
  erp.resetAccessStore();
  const keys = ['KillSwitch', 'vis.gp', 'dash.orders', 'dash_orders'];
  expect(keys.map(erp.can)).toEqual([false, false, true, true]);
  erp.setAccessStore(['dash.orders', 'ReportsDashboard.sales'], true);
  expect(keys.map(erp.can)).toEqual([true, true, false, false]);
  expect(erp.allowedTabs('ReportsDashboard', ['sales', { k: 'orders' }, { v: 'new' }])).toEqual([
    { k: 'orders' },
    { v: 'new' },
  ]);
});

it('disables all descendants of a disabled key', () => {
  const { SCREEN_PARENT } = erp;
  expect(Object.keys(SCREEN_PARENT)).toHaveLength(101);
  const below = Object.keys(SCREEN_PARENT).filter((key) => key.startsWith('Mkt'));
  expect(erp.expandDisabled(['MarketingStudio'])).toEqual(new Set(['MarketingStudio', ...below]));
  expect(erp.expandDisabled(['vis.gp'])).toEqual(new Set(['vis.gp', 'vis.cost']));
});
