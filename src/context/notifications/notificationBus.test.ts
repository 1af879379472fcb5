/*
 * Covers the replay of held notifications, the lifetime of a parked tap, and the mapping of staff
 * notifications to screens and params. The bus keeps its state in the module, so the first test
 * relies on no earlier push or subscriber: it expects id 3 for its third push.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';

import {
  erpParams,
  erpTarget,
  hasTap,
  onNotify,
  parkTap,
  pushNotify,
  takeTap,
} from './notificationBus';

afterEach(() => void vi.useRealTimers());

describe('in-app notifications', () => {
  it('replay the newest to the first subscriber, and survive a throwing listener', () => {
    // With nobody subscribed, each push replaces the one before, so only the last is replayed, and
    // its empty title becomes the default.
    ['A', 'B', ''].forEach((title) => pushNotify({ title }));
    const [first, second] = [vi.fn(), vi.fn()];
    const stop = onNotify(first);
    onNotify(second);
    expect(first).toHaveBeenCalledExactlyOnceWith({
      id: 3,
      title: 'New notification',
      body: '',
      screen: '',
      data: {},
    });
    vi.spyOn(console, 'warn').mockReturnValue();
    first.mockImplementation(() => {
      throw new Error('Listener failed');
    });
    pushNotify({ title: 'D' });
    stop();
    pushNotify({ title: 'E' });
    // The first listener got the replay and 'D', the second 'D' and 'E'. The second received 'D'
    // although the first threw on it.
    expect([first, second].map((listener) => listener.mock.calls.length)).toEqual([2, 2]);
  });
});

describe('a parked tap', () => {
  it('can be taken once, within two minutes', () => {
    // The fake clock also moves `Date.now()`, which decides the age of a tap.
    vi.useFakeTimers();
    parkTap('Old');
    parkTap('Product', { id: 1 });
    vi.advanceTimersByTime(119_000);
    expect(hasTap()).toBe(true);
    expect(takeTap()).toMatchObject({ screen: 'Product', data: { id: 1 } });
    expect(takeTap()).toBeNull();
    parkTap('Product');
    vi.advanceTimersByTime(121_000);
    expect(takeTap()).toBeNull();
  });
});

describe('staff portal targets', () => {
  it.each([
    ['TeamChat ', {}, 'TeamChat'],
    ['Expenses', { claim_id: '12' }, 'ExpenseClaimDetail'],
    ['', { type: 'expense', advance_id: 3 }, 'ExpenseAdvanceDetail'],
    ['expenses', {}, 'ExpenseHome'],
    ['Product', { type: 'customer_request' }, 'Requests'],
    ['', { screen: 'digest' }, 'Dashboard'],
    ['Product', {}, ''],
    ['constructor', {}, ''],
  ])('%s %j resolves to %s', (screen, data, target) =>
    expect(erpTarget(screen, data)).toBe(target),
  );

  // A `conversation_id` of '0' is present, so `convId` isn't consulted, and zero gives no params.
  it.each([
    ['Dashboard', { screen: 'Digest ' }, { panel: 'today' }],
    ['Dashboard', { kind: 'sticky' }, { panel: 'sticky' }],
    ['Dashboard', {}, { panel: 'activity' }],
    ['TeamChat', { conversation_id: '0', convId: 7 }, {}],
    ['TeamChat', { convId: '7' }, { openConvId: 7 }],
    ['Customer360', { ledger_id: '5' }, { id: 5 }],
    ['BugCenter', { bug_id: 'x' }, { bugId: 0 }],
  ])('%s with payload %j gets params %j', (target, data, params) => {
    // Both sides get the same `_t`, since the real timestamp changes from run to run.
    expect({ ...erpParams(target, data), _t: 0 }).toEqual({ ...params, _t: 0 });
  });
});
