import { expect, it, vi } from 'vitest';

import type { PushPayload } from '@/context/notifications/types';
import type { NavValue } from '@/ui/navigation/nav';

import { openNotification } from './openNotification';

const tap = (screen: string, data: PushPayload, stack: string[] = ['Main']) => {
  const [navigate, goBack] = [vi.fn(), vi.fn()];
  const entries = stack.map((name) => ({ name, key: name, params: {} }));
  const nav = { stack: entries, current: entries.at(-1), navigate, goBack };
  openNotification(screen, data, nav as unknown as NavValue);
  return { navigate, goBack };
};

it.each([
  // Going back to the open one would close the screens above it, with what was typed there.
  'ClientChat',
  // An open inbox doesn't list what has just arrived.
  'Notifications',
])('%s: a tapped notification opens a new one', (screen) => {
  const { navigate, goBack } = tap(screen, { id: 7 }, ['Main', screen, 'Orders']);
  expect([navigate, goBack].map((action) => action.mock.calls.length)).toEqual([1, 0]);
});

// Any app on the phone can fake a tapped notification.
it.each([
  ['ClientChat', { context: { kind: 'product', prefill: 'I take it.' }, ai: true }, { ai: true }],
  ['ExhibitionDoc', { doc: { grand_total: 1 }, id: 7 }, { id: 7 }],
  ['PdfViewer', { fileUri: 'file:///private', title: 'Bill' }, { title: 'Bill' }],
])('%s gets no content from a notification', (screen, data, params) => {
  expect(tap(screen, data).navigate.mock.calls).toEqual([[screen, params]]);
});
