import { describe, expect, it, vi } from 'vitest';

import { erpapi } from '@/net/erp';

import { readAccess, withRules } from './access';
import * as erp from './erpAccess';

describe('what the store lets a customer see', () => {
  it.each([
    [{ gp_show: 0 }, false],
    [{ access: { gp_show: '1' }, price_show: 0 }, true],
    [{ access: [], price_show: '0' }, false],
    [{ can_see_prices: null }, true],
    [{}, null],
  ])('prices with %j: %s', (answer, price) => expect(readAccess(answer).price).toBe(price));

  it.each([
    [{ allowed: ['catalogue'], disabled: ['proforma'] }, false],
    [{ allowed: [], disabled: ['proforma'] }, false],
    [{ disabled: ['proforma'] }, true],
    [{ allowed: [], disabled: ['proforma'], is_admin: 1 }, true],
    [{ allowed: [], disabled: ['proforma'], is_admin: '0' }, false],
  ])('an entry with %j: %s', (answer, may) => {
    const { can } = withRules(readAccess(answer));
    expect([can('proforma'), can('stock'), can('')]).toEqual([may, true, true]);
  });
});

describe('what staff may see', () => {
  it('hides prices until the server has spoken, also from the next person', async () => {
    const answer = vi.spyOn(erpapi, 'erpMyAccess');
    const rights = () => ['gp_show', 'cost_show', 'Export'].map(erp.canSync);
    const load = async (with_: object) => {
      erp.resetMyAccess();
      expect(rights()).toEqual([false, false, true]);
      answer.mockResolvedValueOnce(with_);
      await erp.loadMyAccess();
      return rights();
    };
    expect(await load({ success: true, access: { gp_show: false, cost_show: 1 } })).toEqual([
      ...[false, true, true],
    ]);
    expect(await load({ access: { gp_show: false, Export: false } })).toEqual([
      false,
      false,
      false,
    ]);
    expect(await load({ success: true, type: 'Admin' })).toEqual([true, true, true]);
  });

  it('is asked three times more after a failure', async () => {
    vi.useFakeTimers();
    erp.resetMyAccess();
    const ask = vi.spyOn(erpapi, 'erpMyAccess').mockResolvedValue({ error: 'No' });
    await erp.loadMyAccess();
    await vi.advanceTimersByTimeAsync(60_000);
    expect(ask).toHaveBeenCalledTimes(4);
    vi.useRealTimers();
  });

  it('follows the switches of the portal', () => {
    erp.resetAccessStore();
    const keys = ['KillSwitch', 'vis.gp', 'dash.orders', 'dash_orders'];
    expect(keys.map(erp.can)).toEqual([false, false, true, true]);
    erp.setAccessStore(['dash.orders', 'ReportsDashboard.sales'], true);
    expect(keys.map(erp.can)).toEqual([true, true, false, false]);
    expect(erp.allowedTabs('ReportsDashboard', ['sales', { k: 'orders' }, { v: 'new' }])).toEqual([
      ...[{ k: 'orders' }, { v: 'new' }],
    ]);
  });

  it('ends with all that lies below what is off', () => {
    const { SCREEN_PARENT } = erp;
    expect(Object.keys(SCREEN_PARENT)).toHaveLength(101);
    const below = Object.keys(SCREEN_PARENT).filter((key) => key.startsWith('Mkt'));
    expect(erp.expandDisabled(['MarketingStudio'])).toEqual(new Set(['MarketingStudio', ...below]));
    expect(erp.expandDisabled(['vis.gp'])).toEqual(new Set(['vis.gp', 'vis.cost']));
  });
});
