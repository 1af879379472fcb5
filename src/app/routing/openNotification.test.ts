import { expect, it, vi } from 'vitest';

import type { PushPayload } from '@/context/notifications/types';
import type { NavValue } from '@/ui/navigation/nav';

import { openNotification } from './openNotification';

const tap = (screen: string, data: PushPayload, stack: string[] = ['Main']) => {
  const [navigate, goBack] = [vi.fn(), vi.fn()];
  const entries = stack.map((name) => ({ name, key: name, params: {} }));
  openNotification(screen, data, { stack: entries, navigate, goBack } as unknown as NavValue);
  return { navigate, goBack };
};

it.each([
  // It still has the typed text, and shows the new message by itself.
  ['ClientChat', 'goes back to the open one', [0, 1]],
  // An open inbox doesn't list what has just arrived.
  ['Notifications', 'opens a new one', [1, 0]],
])('%s: a tapped notification %s', (screen, _, calls) => {
  const { navigate, goBack } = tap(screen, { id: 7 }, ['Main', screen, 'Orders']);
  expect([navigate, goBack].map((action) => action.mock.calls.length)).toEqual(calls);
});

// Any app on the phone can fake a tapped notification.
it.each([
  ['ClientChat', { context: { kind: 'product', prefill: 'I take it.' }, ai: true }, { ai: true }],
  ['ExhibitionDoc', { doc: { grand_total: 1 }, id: 7 }, { id: 7 }],
  ['PdfViewer', { fileUri: 'file:///private', title: 'Bill' }, { title: 'Bill' }],
])('%s gets no content from a notification', (screen, data, params) => {
  expect(tap(screen, data).navigate.mock.calls).toEqual([[screen, params]]);
});
