/*
 * Tests how a proforma is saved and what is made from its draft. Two tables cover the functions
 * that read server responses, one test runs a whole save while the session changes, and the last
 * follows the same amounts into the PDF and the summary.
 */
import { expect, it, vi } from 'vitest';

import { userHash } from '@/context/access/savedRecords';
import { session } from '@/context/session/session';
import { api } from '@/net/storefront';
import { NETWORK_ERROR, SESSION_CHANGED } from '@/net/storefront/core';

import { draftToInvoiceDoc, summaryText } from './delivery';
import { preflightProblem, readSaveOutcome, saveProforma } from './saving';
import { QUEUED_TEXT } from '../common/format';
import { readPreviewDraft } from '../drafts/draft';
import { listProformaDrafts } from '../drafts/store';
import { buildHvInvoiceHtml } from '../invoice/invoicePage';

// Vitest moves vi.mock above the imports, so these two modules are replaced by empty ones before
// anything loads them.
vi.mock('@/ui/overlays/Toast', () => ({}));
vi.mock('@/screens/scanning/scanner/TagScanner', () => ({}));

// Only true itself counts as ready: 1 still reports a problem, and the first one in the list.
// Being offline is no obstacle here, even with problems listed.
it.each([
  [{ ready: true }, null],
  [{ ready: false, offline: true, problems: ['Down'] }, null],
  [{ ready: 1, problems: ['Locked', 'Other'] }, 'Locked'],
  [NETWORK_ERROR, 'Live write is not available right now.'],
])('reads the preflight %j', (response, problem) => {
  expect(preflightProblem(response)).toBe(problem);
});

// The cases fix which field wins: queued beats success: false, but an id does not. An id of 0
// gives way to the document's, and error goes before message. An empty response is a failure,
// while success without an id counts as unanswered.
it.each([
  [
    { IMM_ID: 9, numero: 61 },
    { kind: 'saved', id: 9, number: '61', message: 'Saved to GoldLab as No. 61.' },
  ],
  [
    { success: true, id: 0, document: { id: 5 } },
    { kind: 'saved', id: 5, number: '', message: 'Saved to GoldLab.' },
  ],
  [
    { queued: 1, draft: { ref: 'Q-1' } },
    { kind: 'queued', id: 'Q-1', message: QUEUED_TEXT },
  ],
  [
    { success: false, queued: true, message: 'Later' },
    { kind: 'queued', id: null, message: 'Later' },
  ],
  [
    { success: false, id: 9, error: 'E', message: 'M' },
    { kind: 'failed', message: 'E' },
  ],
  [{}, { kind: 'failed', message: 'Could not create the proforma.' }],
  [{ success: true }, { kind: 'unanswered' }],
  [{ success: false, _unanswered: true }, { kind: 'unanswered' }],
])('reads the response %j', (response, outcome) => {
  expect(readSaveOutcome(response)).toEqual(outcome);
});

it('keeps a draft for whoever saved it, although the next user signs in meanwhile', async () => {
  session.patch({ side: 'customer', user: { id: 1 } });
  // Taken before the save starts, because the mocked preflight signs in user 2.
  const savedBy = userHash();
  vi.spyOn(api, 'hvPreflight').mockImplementation(async () => {
    session.patch({ user: { id: 2 } });
    return SESSION_CHANGED;
  });
  await saveProforma(readPreviewDraft({}));
  // toMatchObject compares array lengths too, so exactly one draft must be kept.
  expect(await listProformaDrafts()).toMatchObject([{ savedBy }]);
});

it('shows the same converted amounts in the PDF and in the summary', () => {
  const formula = 'Cost ÷ 0.55';
  // 2 × 1000 less 10% is 1800, and 1.1 times that is 1,980.00; half off the whole leaves 990.00.
  // The empty item tests the defaults: it adds one piece to make 3, costs 0 and is called 'Item'.
  const items = [{ name: 'Ring', price: 1000, qty: 2, discount: 10, weight: 3.5, formula }, {}];
  const draft = readPreviewDraft({
    items,
    sconto_perc: 50,
    cambio: 1.1,
    symbol: '$',
    valuta: 'USD',
    formula_label: 'Fair price',
  });
  const printed = draftToInvoiceDoc(draft);
  const page = buildHvInvoiceHtml(printed.doc, printed.extras);
  expect(page).toContain('Fair price');
  // The ÷ would come from the item's formula, which the customer must not see, and a draft without
  // a phone number must leave no 'Tel.' label.
  expect(page).not.toMatch(/÷|Tel\./);
  expect(printed.doc).toMatchObject({
    currency_label: 'USD · 1.1',
    lines: [
      { unit_price_display: '1,100.00', qty_display: '2', amount_display: '1,980.00' },
      { oggetto_id: '1', description: 'Item', weight_display: '' },
    ],
    totals: {
      amount_display: '2,200.00',
      ivato_display: '990.00',
      total_items_display: '3',
      total_net_weight_display: '7.00',
    },
  });
  expect(summaryText(draft, 'Halcyra', true)).toContain(
    '\n\n1. 2 × Ring — $ 1,980.00\n2. Item — $ 0.00\n\nTotal: $ 990.00',
  );
});
