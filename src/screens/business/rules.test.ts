import { describe, expect, it } from 'vitest';

import { featureOn, readContext } from '@/context/portal/bizContext';

import { parseBody, progressLine, readEnquiry } from './enquiries/enquiries';
import { BIZ_PAGES, pageAllowed } from './hub/bizPages';
import { amt, barWidth, monthName, readableTint, statusTint } from './kit/figures';
import { stateOf } from './kit/state';

describe('stateOf', () => {
  it.each([
    ['no response', null, { kind: 'error' }],
    ['an empty response, such as unparseable HTML', {}, { kind: 'error' }],
    ['a list in place of a record', [{ success: true }], { kind: 'error' }],
    ['a feature that is off', { success: false, disabled: true, message: 'Off.' }, 'disabled'],
    [
      'a failure takes precedence over a missing ledger',
      { success: false, has_ledger: false },
      'error',
    ],
    ['a login without a ledger', { success: true, has_ledger: false }, 'ledger'],
    [
      'a login without a ledger, in numbers',
      { success: 1, disabled: '0', has_ledger: 0 },
      'ledger',
    ],
    ['an empty list', { success: true, docs: [] }, 'empty'],
    ['content', { success: true, docs: [1] }, null],
  ])('%s', (_, response: object | null, expected) => {
    const state = stateOf(response, (body) => 'docs' in body && !(body.docs as []).length);
    if (typeof expected === 'string') expect(state).toMatchObject({ kind: expected });
    else expect(state).toEqual(expected);
  });
});

it.each([
  [1234.5, '$', '$1,234.5'],
  ['1234.567', '€', '€1,234.57'],
  [-2500, '$', '−$2,500'],
  [2500, '', '2,500'],
  [0.005, '$', '$0.01'],
  ['soon', '$', '$0'],
])('%j in %j is formatted as %j', (value, symbol, text) => expect(amt(value, symbol)).toBe(text));

it('formats months, status colours and bars from any input', () => {
  expect(['03', 0, null, 13].map(monthName)).toEqual(['Mar', 'Jan', 'Jan', undefined]);
  expect(statusTint('Dispatched')).toBe('#2563eb');
  expect(statusTint('constructor')).toBe(statusTint(undefined));
  const card = { card: '#ffffff', ink: '#000000' } as Parameters<typeof readableTint>[1];
  expect(['#2563eb', '#de8d2a'].map((tint) => readableTint(tint, card))).toEqual([
    '#2563eb',
    '#000000',
  ]);
  expect([0, -50, 100].map((value) => barWidth(value, [0, -50, 100]))).toEqual([2, 50, 100]);
  expect(barWidth('none', ['none'])).toBe(2);
});

it.each([
  [undefined, '$'],
  [{ code: 'AED', symbol: 'Dh' }, 'Dh'],
  [{ code: 'EUR' }, '€'],
  [{ code: 'AED' }, 'AED '],
])('the currency %j has the sign "%s"', (currency, symbol) =>
  expect(readContext({ success: true, currency }, {}).currency.symbol).toBe(symbol),
);

describe('pageAllowed', () => {
  const page = (key: string) => BIZ_PAGES.find((entry) => entry.key === key)!;
  const contextFor = (role: string, features: object = {}) =>
    readContext({ success: true, role }, { success: true, features });

  it.each([
    ['owner', 14],
    ['', 14],
    ['buyer', 13],
    ['accounts', 9],
    ['guest', 7],
  ])('%j sees %i', (role, count) => {
    expect(BIZ_PAGES.filter((entry) => pageAllowed(entry, contextFor(role)))).toHaveLength(count);
  });

  it('hides a screen when all its features or its module switch are off', () => {
    const half = contextFor('owner', { invoices: false, payment: false });
    const none = contextFor('owner', { invoices: false, payment: false, reports: false });
    expect([half, none, null].map((entry) => pageAllowed(page('summary'), entry))).toEqual([
      true,
      false,
      true,
    ]);
    const feat = (module: string, key: string) => module !== 'business' || key !== 'team';
    expect(pageAllowed(page('team'), null, feat)).toBe(false);
  });
});

it('a feature is off only when it is exactly false', () => {
  const context = readContext({}, { success: true, features: { hold: false, chat: 0, tryon: '' } });
  const keys = ['chat', 'hold', 'quotation', 'tryon'];
  expect(keys.filter((key) => featureOn(context, key))).toEqual(['chat', 'quotation', 'tryon']);
});

describe('enquiry parsing', () => {
  it.each([
    ['AB-12 — Ring × 2', 'AB-12', 'Ring', 2],
    ['AB-12 × 2', 'AB-12', '', 2],
    ['AB-12 — Ring — Big × 3', 'AB-12', 'Ring — Big', 3],
    ['AB-12 — Ring ×2', 'AB-12', 'Ring ×2', 1],
    ['AB-12—Ring × 2', 'AB-12—Ring', '', 2],
    ['AB-12 — Ring × 0', 'AB-12', 'Ring', 1],
  ])('%j', (line, code, name, qty) => {
    expect(parseBody(`• ${line}`).items).toEqual([{ code, name, qty, note: '' }]);
  });

  it('reads comments, the note and customer replies', () => {
    const body = [
      'Quotation request\n↳ of nothing\n• A1 × 2\n↳ first\n ↳ Size 14 \nNote: By June\n',
      '💬 Customer reply (2026-05-02 10:30): Two weeks?\n• B2\nPlease.',
      '\n💬 Customer reply (2026-05-03) : odd',
    ].join('\n');
    expect(parseBody(body)).toEqual({
      items: [{ code: 'A1', name: '', qty: 2, note: 'Size 14' }],
      note: 'By June',
      replies: [
        { at: '2026-05-02 10:30', text: 'Two weeks?\n• B2\nPlease.' },
        { at: '', text: '(2026-05-03) : odd' },
      ],
    });
    expect(parseBody(undefined)).toEqual({ items: [], note: '', replies: [] });
  });

  it.each([
    [undefined, ''],
    [{ total: 3 }, ''],
    [{ total: '3', converted: 3, dispatched: '2' }, '2/3 dispatched'],
    [{ total: 3, converted: 3, dispatched: 3, delivered: 1 }, '1/3 delivered'],
  ])('%j has the progress line %j', (progress, line) => {
    expect(progressLine(readEnquiry({ progress }).progress)).toBe(line);
  });
});
