import { expect, it, vi } from 'vitest';

import type { NavValue } from '@/ui/navigation/nav';

import { openNotification } from './openNotification';

it.each([
  // With what was typed there; it shows the new message by itself.
  ['ClientChat', 'goes back to the open one', [0, 1]],
  // An open inbox doesn't list what has just arrived.
  ['Notifications', 'opens a new one', [1, 0]],
])('%s: a tapped notification %s', (screen, _, calls) => {
  const [navigate, goBack] = [vi.fn(), vi.fn()];
  const stack = ['Main', screen, 'Orders'].map((name) => ({ name, key: name, params: {} }));
  openNotification(screen, { id: 7 }, { stack, navigate, goBack } as unknown as NavValue);
  expect([navigate, goBack].map((action) => action.mock.calls.length)).toEqual(calls);
});
