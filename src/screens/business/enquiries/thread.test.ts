/*
 * Runs rows through `readEnquiry` and then the thread helpers, checking message order, the
 * matching of pieces and the pill's label.
 */
import { expect, it } from 'vitest';

import { readEnquiry } from './enquiries';
import { itemChip, threadOf, threadPill } from './thread';

/**
 * Must keep the marker and the "(time): text" form that `parseBody` splits on.
 */
const reply = (at: string, text: string) => `\n\n💬 Customer reply (${at}): ${text}`;
const body = `• A × 2\n• B\n• C${reply('2026-03-01 10:00', 'first')}${reply('2026-03-02 09:00', 'second')}`;

// In the second case the answer's seconds are cut off, so it ties with the reply of 09:00 and
// follows it. Without a date it comes first.
it.each([
  ['2026-03-01T12:00:00Z', ['first', 'answer', 'second']],
  ['2026-03-02T09:00:30Z', ['first', 'second', 'answer']],
  [undefined, ['answer', 'first', 'second']],
])('places an answer of %s in the conversation', (answered_at, order) => {
  const { messages } = threadOf(readEnquiry({ body, answer: 'answer', answered_at }));
  expect(messages.map(({ text }) => text)).toEqual(order);
});

// The ref "7," gives the first piece stock id 7, not the other A with 6. B has no id there and
// matches by code; C matches nothing.
it('matches pieces by their position in ref, or else by code', () => {
  const items = [
    { code: 'A', stock_id: 6, status: 'delivered' },
    { code: 'A', stock_id: 7, status: 'dispatched', invoice_no: 'I1' },
    { code: 'B', status: 'converted', po_no: 'P1' },
  ];
  const { pieces } = threadOf(readEnquiry({ body, ref: '7,', items }));
  expect(pieces.map(({ tracked }) => tracked && itemChip(tracked).text)).toEqual([
    'Dispatched · Inv I1',
    'Converted · PO P1',
    undefined,
  ]);
});

// "constructor" would find an inherited property if the states were a plain object.
it.each([
  [{ status: 'answered', converted: true }, 'Converted to order'],
  [{ status: 'constructor' }, 'constructor'],
  [{}, 'Sent'],
])('labels %j', (row, text) => {
  expect(threadPill(readEnquiry(row)).text).toBe(text);
});
