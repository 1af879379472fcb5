/*
 * Runs both kinds of conversation against a mocked `api`. The first test asks before the history
 * arrives and checks the merged turns; the second checks the sheet's fallback texts and that it
 * refuses a question while another is pending.
 */
import { expect, test, vi } from 'vitest';

import { api } from '@/net/storefront';

import { createPaneConversation, createSheetConversation } from './conversation';

/**
 * The role 'bot' is read as the assistant's, and the blank last turn is dropped, so two turns
 * remain.
 */
const earlier = [
  { role: 'user', text: 'Bangles?' },
  { role: 'bot', text: 'Here.' },
  { role: 'bot', text: ' ' },
];
/**
 * Equals what `ask` adds to `recent`, so a history that ends with it overlaps by two turns.
 */
const justAsked = [
  { role: 'user', text: 'Rings?' },
  { role: 'assistant', text: 'These.' },
];

test.each([
  ['without it', earlier],
  ['that already has it', [...earlier, ...justAsked]],
])('a question stays, once, when a history %s arrives later', async (_, messages) => {
  vi.spyOn(api, 'assistantChat').mockResolvedValue({ success: true, reply: 'These.' } as never);
  vi.spyOn(api, 'assistantHistory').mockResolvedValue({ success: true, messages } as never);
  const { ask, loadHistory, state } = createPaneConversation('Store AI');
  await ask('Rings?');
  loadHistory();
  const history = await vi.waitUntil(() => state.get().history);
  expect([...history, ...state.get().recent].map(({ text }) => text)).toEqual([
    'Bangles?',
    'Here.',
    'Rings?',
    'These.',
  ]);
});

// The first `ask` sets `waiting` before it awaits anything, so the second resolves to ''.
test.each([
  [{ success: true, reply: '' }, '…'],
  [{ success: false, message: 'Down.' }, 'Sorry, I had trouble responding. Please try again.'],
])('the sheet answers %j, one question at a time', async (response, text) => {
  vi.spyOn(api, 'assistantChat').mockResolvedValue(response as never);
  const { ask } = createSheetConversation();
  expect(await Promise.all([ask('Rings?'), ask('Bangles?')])).toEqual([text, '']);
});
