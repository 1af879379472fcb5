/*
 * Checks proforma drafts from storage on the device to the printed page. The store tests save,
 * list and delete drafts, including overlapping writes and failing or damaged storage. The save
 * tests mark a proforma as sent, then undo or finish that, and read the outcome from the list or
 * through `saveStatusOf`. The last tests check the request and the page's text. The device is
 * reset before each test, so stored drafts don't carry over.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';

import { resetDevice } from '@/platform/device';
import { keyValue } from '@/platform/store';

import { createRequest, fingerprint, readPreviewDraft } from './draft';
import { buildProformaDraftHtml } from './draftPage';
import { saveStatusOf } from './saveStatus';
import {
  deleteProformaDraft,
  finishSave,
  listProformaDrafts,
  markSent,
  proformas,
  saveProformaDraft,
} from './store';

// Vitest moves these calls above the imports, so the empty modules are in place before the tested
// files load.
vi.mock('@/ui/overlays/Toast', () => ({}));
vi.mock('@/screens/scanning/scanner/TagScanner', () => ({}));

beforeEach(resetDevice);

const ids = async () => (await listProformaDrafts()).map(({ id }) => id);

describe('the store', () => {
  const righe = [
    { oggetto_id: 7, prezzo: 1000 },
    { oggetto_id: 9, quantita: 1, prezzo: 234.5 },
  ];

  // The total counts in cents, so 1234.5 becomes 123450. In the last case `qta: 0` wins over `qty:
  // 2`, because `??` skips only null and undefined. The missing price leaves an empty end, and
  // spaces are removed.
  it.each([
    [
      { cliente_id: 42, data: '2024-05-03', righe },
      1234.5,
      'draft_42~2024-05-03~123450~7:1:1000|9:1:234.5',
    ],
    [{}, 0, 'draft_~~0~'],
    [{ data: '3 May', righe: [{ id: 'a b', qta: 0, qty: 2 }] }, 0, 'draft_~3May~0~ab:0:'],
  ])('fingerprints %j', (payload, total, id) => {
    expect(fingerprint(payload, { total })).toBe(id);
  });

  // The first and third save have no id, so both get the same fingerprint and the third replaces
  // the first. The reason is not part of it.
  it('moves a draft that is saved again to the top', async () => {
    await saveProformaDraft({ righe }, { reason: 'old' });
    await saveProformaDraft({ righe }, { id: 'other' });
    await saveProformaDraft({ righe }, { reason: 'new' });
    expect(await listProformaDrafts()).toMatchObject([
      { reason: 'new', lines: 2 },
      { id: 'other' },
    ]);
  });

  it('loses none of the writes that overlap, and no old draft', async () => {
    // None of these waits for the one before, so an edit based on an outdated list would lose
    // drafts. Of 41 drafts `d39` is deleted, which leaves 40 with `d38` in second place; `d0` at
    // the end shows that old drafts aren't cut off.
    const saves = Array.from({ length: 41 }, (_, n) => saveProformaDraft({}, { id: `d${n}` }));
    await Promise.all([...saves, deleteProformaDraft('d39')]);
    const stored = await ids();
    expect([stored.length, stored[0], stored[1], stored.at(-1)]).toEqual([40, 'd40', 'd38', 'd0']);
  });

  it.each(['getItem', 'setItem'] as const)('keeps the other drafts when %s fails', async (call) => {
    await saveProformaDraft({}, { id: 'kept' });
    // A failing store must give null from a save and no exception from a delete. The mock is
    // removed before the final check, which has to read the store.
    const failing = vi.spyOn(keyValue, call).mockRejectedValue(new Error('locked'));
    expect(await saveProformaDraft({}, { id: 'new' })).toBeNull();
    await deleteProformaDraft('other');
    failing.mockRestore();
    expect(await ids()).toEqual(['kept']);
  });

  // One value is broken JSON, the other is valid JSON but not a list.
  it.each(['[{', '{"a":1}'])('overwrites the damaged value %s', async (damaged) => {
    await keyValue.setItem('proforma.drafts.v1', damaged);
    await saveProformaDraft({}, { id: 'new' });
    expect(await ids()).toEqual(['new']);
  });
});

describe('a save', () => {
  // Orders overlap when they have the same customer and at least one common piece number.
  const order = (cliente_id: number, ...pieces: number[]) => ({
    cliente_id,
    righe: pieces.map((oggetto_id) => ({ oggetto_id })),
  });

  it('that is refused leaves the drafts as they were', async () => {
    for (let n = 0; n < 9; n++) await saveProformaDraft({}, { id: `d${n}`, reason: 'closed' });
    const before = await listProformaDrafts();
    // `d5` is in the middle of the list and is replaced in place, while `new` is added on top.
    // Undoing must restore the order and the old reason, or remove the new entry.
    for (const id of ['d5', 'new']) {
      const unmark = await markSent({}, { id });
      expect((await listProformaDrafts()).find((draft) => draft.id === id)?.doubtful).toBe(true);
      await unmark();
      expect(await listProformaDrafts()).toEqual(before);
    }
  });

  it('that succeeds warns in other drafts of the customer with the same pieces', async () => {
    await saveProformaDraft(order(1, 7), { id: 'own' });
    await saveProformaDraft(order(1, 7, 8), { id: 'same piece' });
    await saveProformaDraft(order(1, 8), { id: 'other piece' });
    await saveProformaDraft(order(2, 7), { id: 'other customer' });
    // Removes the draft `own` and marks those that share piece 7 with it for customer 1. The list
    // is newest first, hence the reversed order below.
    await finishSave('own', order(1, 7), 'Saved');
    const drafts = await listProformaDrafts();
    expect(drafts.map(({ id, overlaps }) => [id, overlaps])).toEqual([
      ['other customer', false],
      ['other piece', false],
      ['same piece', true],
    ]);
  });

  // The first case is found by its id. The second has another id but shares piece 7 with the
  // doubtful draft, and the third shares nothing.
  it.each([
    ['the same proforma', 'sent', order(1, 7), 'doubtful'],
    ['a later one with the same piece', 'later', order(1, 7, 8), 'doubtful'],
    ['one with other pieces', 'later', order(1, 8), 'draft'],
  ])('without an answer leaves %s %4$s', async (_, id, payload, state) => {
    // The undo function is left uncalled, as when no response arrives.
    await markSent(order(1, 7), { id: 'sent' });
    // Saves are kept in memory, and an earlier test finishes one with piece 7. Leaving them out
    // makes the result depend on the drafts alone.
    const known = { ...proformas.get(), saves: [] };
    expect(saveStatusOf({ id, payload }, Date.now(), known).state).toBe(state);
  });

  // A save counts from one second before the preview opened: -100 ms is within that margin, -5000
  // ms is not.
  it.each([
    ['while it was open', 5000, 'overtaken'],
    ['while it was opening', -100, 'overtaken'],
    ['long before', -5000, 'draft'],
  ])('of the same piece %s makes a preview %3$s', (_, savedAfter, state) => {
    const openedAt = Date.now();
    const save = { id: 'own', payload: order(1, 7), savedAt: openedAt + savedAfter, text: '' };
    const preview = { id: 'later', payload: order(1, 7, 8) };
    expect(saveStatusOf(preview, openedAt, { drafts: [], saves: [save] }).state).toBe(state);
  });
});

// A rate of 1 and an empty currency become undefined, which `toEqual` treats as absent. The price
// stays 1000 despite the rate of 1.1, and the unknown field `own` must survive.
it.each([
  [{ cambio: 1, valuta: '' }, {}],
  [
    { cliente_id: 4, cambio: '1.1', valuta: 'USD' },
    { cliente_id: 4, cambio: 1.1, valuta: 'USD' },
  ],
])('requests %j with unconverted prices', (draft, fields) => {
  const righe = [{ oggetto_id: 7, prezzo: 1000, own: 'kept' }];
  const request = createRequest(readPreviewDraft({ ...draft, righe }));
  expect(request).toEqual({ note: '', sconto_perc: 0, righe, ...fields });
});

describe('the page', () => {
  // Turns each run of tags and white space into one space, so that the tests compare text and not
  // layout.
  const textOf = (page: string) => page.replace(/(\s|<[^>]*>)+/g, ' ');

  it('applies copies, both discounts and the rate', () => {
    const items = [{ name: 'Ring', code: 'R1', price: 1000, qty: 2, discount: 50 }];
    // Two pieces at 1000 make 2000, less 50% is 1000, less 10% is 900. At 1.1 these print as
    // 1,100.00 and 990.00, with a discount of 110.00.
    const draft = readPreviewDraft({ items, sconto_perc: 10, cambio: 1.1, symbol: '$' });
    expect(textOf(buildProformaDraftHtml(draft))).toContain(
      '1 Ring R1 2 × $ 1,100.00 50% $ 1,100.00 Subtotal $ 1,100.00 Discount 10% -$ 110.00 Total $ 990.00',
    );
  });

  it('prints a draft of an older build as empty', async () => {
    // Saved without a preview, so the total of 5 must not appear.
    const page = buildProformaDraftHtml(await saveProformaDraft({ righe: [{}] }, { total: 5 }));
    expect(textOf(page)).toContain('No lines. Subtotal € 0.00 Total € 0.00');
  });

  it('escapes names and the logo address', () => {
    const draft = readPreviewDraft({ customer_name: '<i>' });
    // Covers text and an attribute: a raw quote in the logo address would end `src` and start a
    // new attribute.
    expect(buildProformaDraftHtml(draft, { logo: 'x" onload="y' })).not.toMatch(/<i>|onload="/);
  });
});
