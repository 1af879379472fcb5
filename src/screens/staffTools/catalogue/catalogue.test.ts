/*
 * Checks the catalogue tools from search to printed page, without rendering components. Network
 * calls are spied on per test, file functions are mocked, and the device is reset before each
 * test, so no test relies on records left by another. Several tests start overlapping work on
 * purpose, because the order in which requests finish must not change the result. The rest pin
 * down limits, fallbacks and what the page leaves out.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';

import { userHash } from '@/context/access/savedRecords';
import { session } from '@/context/session/session';
import { api } from '@/net/storefront';
import type { PriceFormula } from '@/net/storefront/formulas';
import { resetDevice } from '@/platform/device';
import { copyToDocuments, deleteFile } from '@/platform/files';
import { keyValue } from '@/platform/store';
import { readExhibitionItem } from '@/screens/staffPieces';
import { eventually } from '@test/eventually';

import { findPieces } from './findPieces';
import { buildHtml } from './page';
import { createPublisher } from './publisher';
import { deleteCatalogue, listCatalogues, saveCatalogue } from './savedCatalogues';
import { createSelection } from './selection';
import { createPieceSearch } from '../search/pieceSearch';

// The areas' components need a device; their functions don't.
vi.mock('@/screens/scanning/scanner/TagScanner', () => ({}));
// Each area's index is replaced by the one module whose functions are needed, so its components
// are not loaded.
vi.mock('@/screens/counter', () => vi.importActual('@/screens/counter/pricing/formulas'));
vi.mock('@/screens/product', () => vi.importActual('@/screens/product/certificates/itemCerts'));
vi.mock('@/platform/files');

/**
 * Goes through the real reader, so the tests get the same defaults as the app; fields override the
 * sample values.
 */
const piece = (id: number, fields = {}) => ({
  ...readExhibitionItem({ id, name: 'Ring', price: 100, currency: '€', ...fields })!,
  fromRegister: true,
});
/**
 * A raw register row, with a price that would change if it were rounded.
 */
const row = (id: number, matricola: string) => ({ id, matricola, prezzo_vendita: 1234.5 });
const formula = (id: number) => ({ id }) as PriceFormula;

// The copy function gets its behaviour last, because the reset before it would discard it. It
// returns folder/name, so every saved file has its own path.
beforeEach(() => {
  resetDevice();
  vi.restoreAllMocks();
  vi.resetAllMocks();
  vi.mocked(copyToDocuments).mockImplementation(async (_, folder, name) => `${folder}/${name}`);
});

describe('search', () => {
  // Each list holds the texts sent to the register, in order. The first two are the plain search
  // and its wider repeat, and the third is the digits after a category prefix: 'ab-12' gives '12',
  // while 'abcde12' and 'ab1' give none.
  it.each([
    ['ab-12', ['ab-12', 'ab-12', '12']],
    ['AB - 1234', ['AB - 1234', 'AB - 1234', '1234']],
    ['abcde12', ['abcde12', 'abcde12']],
    ['ab1', ['ab1', 'ab1']],
  ])('asks the register for %s, then the storefront', async (text, asked) => {
    // A failed answer has no rows, so every register attempt runs before the storefront is asked.
    const search = vi.spyOn(api, 'hvOggettiSearch').mockResolvedValue({ success: false });
    vi.spyOn(api, 'exhibitionProducts').mockResolvedValue({ success: true, items: [{ id: 5 }] });
    expect((await findPieces(text)).pieces).toMatchObject([{ id: 5, fromRegister: false }]);
    expect(search.mock.calls.map(([q]) => q)).toEqual(asked);
  });

  // The search for the text and the one for its digits both return row 1, which must appear once.
  // The price stays 1234.5.
  it('lists a row once, with its exact price', async () => {
    vi.spyOn(api, 'hvOggettiSearch').mockResolvedValue({ success: true, data: [row(1, 'AB12')] });
    expect((await findPieces('ab-12')).pieces).toMatchObject([{ id: 1, price: 1234.5 }]);
  });

  // 39 rows count as complete and 40 as cut, so a list that just reaches the limit is already
  // reported.
  it('says when the register has cut the list, and when it is an old copy', async () => {
    const search = vi.spyOn(api, 'hvOggettiSearch');
    for (const count of [39, 40]) {
      const data = Array.from({ length: count }, (_, index) => row(index + 1, `AB${index}`));
      search.mockResolvedValue({ success: true, data, stale: count === 40 });
      const expected = { isCut: count === 40, isStale: count === 40 };
      expect(await findPieces('ring')).toMatchObject(expected);
    }
  });

  // The columns are the scanned code, the code scanned right after it ('' for none), the id
  // expected from the first scan, and whether that scan still counts as current.
  it.each([
    ['one piece', 'A1', '', 1, true],
    ['several pieces', 'A2', '', undefined, true],
    ['a piece after the next tag was scanned', 'A1', 'A3', 1, false],
    ['a piece after its tag was scanned again', 'A1', 'A1', undefined, true],
  ])('a scan finds %s', async (_, code, next, id, isCurrent) => {
    const found: Record<string, number[]> = { A1: [1], A2: [1, 2], A3: [3] };
    const search = createPieceSearch(async (text) => ({
      pieces: (found[text] ?? []).map((one) => piece(one, { design: `A${one}` })),
      error: null,
    }));
    // Both scans start before either is awaited, so the second overtakes the first.
    const scans = [code, next].filter(Boolean).map(search.searchCode);
    // Only the first scan's result is examined, but the visible list must belong to the last code.
    // After A1 and then A3, the first scan still returns piece 1, is no longer current, and the
    // list shows piece 3.
    const [scanned] = await Promise.all(scans);
    expect([scanned?.piece?.id, scanned?.isCurrent]).toEqual([id, isCurrent]);
    expect(search.state.get().pieces.map((one) => one.id)).toEqual(found[next || code]);
  });
});

it('prices register pieces by the newest formula, unrounded, and stops without one', async () => {
  let release!: () => void;
  // Prices for formula 1 wait for release, which makes its answer arrive after that of formula 2.
  const held = new Promise<void>((resolve) => (release = resolve));
  vi.spyOn(api, 'hvPrezzo').mockImplementation(async (id, formulaId) => {
    if (formulaId === 1) await held;
    // Formula 2 prices piece 1 at 2 × 1000.5 = 2001. Piece 2 has no price under any formula.
    return { success: true, prezzo: id === 2 ? null : Number(formulaId) * 1000.5 };
  });
  const { toggle, formulaPrices } = createSelection();
  const complete = async () => (await formulaPrices.complete())?.map(({ price }) => price);
  toggle(piece(1));
  const slow = formulaPrices.choose(formula(1));
  // This call starts under formula 1, yet must resolve with the price of formula 2, chosen while
  // it waits.
  const waiting = complete();
  void formulaPrices.choose(formula(2));
  expect(await waiting).toEqual([2001]);
  // The late 1000.5 from formula 1 must not replace 2001.
  release();
  await slow;
  expect(await complete()).toEqual([2001]);

  // A storefront piece keeps its own price of 100 whatever formula is chosen.
  const storefrontPiece = { ...piece(3), fromRegister: false };
  toggle(storefrontPiece);
  expect(await complete()).toEqual([2001, 100]);
  // Toggling a selected piece again removes it.
  toggle(storefrontPiece);
  toggle(piece(2));
  // One register piece without a formula price makes the whole result undefined, so no partly
  // priced list gets through.
  expect(await complete()).toBeUndefined();
  // Without a formula, both pieces return to their own price of 100.
  void formulaPrices.choose(null);
  expect(await complete()).toEqual([100, 100]);
});

describe('saved catalogues', () => {
  it('keeps sixty, and deletes the file of the one that falls off', async () => {
    // The saves overlap, so this also checks that each gets its own id and that none overwrites
    // another's record.
    const saved = await Promise.all(
      Array.from({ length: 61 }, () => saveCatalogue({ uri: 'a.pdf' })),
    );
    expect((await listCatalogues()).map(({ id }) => id)).toEqual(
      saved
        .slice(1)
        .map(({ id }) => id)
        .reverse(),
    );
    // Exactly one file goes, that of the oldest record.
    expect(vi.mocked(deleteFile).mock.calls).toEqual([[saved[0]?.uri]]);
  });

  it('loses nothing to a failed read or to overlapping deletes', async () => {
    const [a, b, c] = await Promise.all(['a', 'b', 'c'].map((title) => saveCatalogue({ title })));
    // The read fails once, so 'd' can't be added; the three stored records must survive instead of
    // being replaced by a list holding only 'd'.
    vi.spyOn(keyValue, 'getItem').mockRejectedValueOnce(new Error('busy'));
    await saveCatalogue({ title: 'd' });
    // If both deletes worked from the same old list, a or c would come back.
    await Promise.all([deleteCatalogue(a!.id), deleteCatalogue(c!.id)]);
    expect(await listCatalogues()).toEqual([b]);
  });

  it('stores the record when the file cannot be copied', async () => {
    vi.mocked(copyToDocuments).mockRejectedValue(new Error('full'));
    await saveCatalogue({ uri: 'a.pdf', items: [piece(1, { net_wt: 4 })] });
    // The record stays listed with an empty uri. net_wt comes back as 0 because it is not among
    // the stored fields, whereas price is.
    expect(await listCatalogues()).toMatchObject([
      { title: 'Catalogue', uri: '', count: 1, items: [{ price: 100, net_wt: 0 }] },
    ]);
  });

  it('belong to whoever built them, although the next user signs in meanwhile', async () => {
    __device.answer('print', 'file', { uri: 'a.pdf' });
    session.patch({ side: 'customer', user: { id: 1 } });
    const savedBy = userHash();
    // The user changes while the content is being gathered, after build has taken the owner's
    // hash.
    const getContent = async () => {
      session.patch({ user: { id: 2 } });
      return { items: [piece(1)], withPrice: true, withCerts: false, formula: '' };
    };
    const { build, state } = createPublisher();
    build(getContent, { brand: 'Velmora', logo: '' }, 'print');
    // build returns nothing to await, so the test polls the state until the record is listed and
    // the flag is down.
    await eventually(() =>
      expect(state.get()).toMatchObject({ isBusy: false, saved: [{ savedBy }] }),
    );
    // The user who asked has gone, so neither a print dialog nor an alert may open.
    expect(__device.log.filter(({ action }) => action === 'dialog')).toEqual([]);
  });
});

describe('the page', () => {
  const options = { withCerts: true, withPrice: true, formula: 'ING', brand: 'A & B', logo: '' };

  it('escapes texts, and prints only what a piece has', async () => {
    // The first counts as a picture by its extension, in capitals too. The second has an ending
    // that isPicture doesn't list and no title, so it prints as 'Document'.
    const certificates = [
      { id: 1, url: 'https://a.test/x.PNG' },
      { id: 2, url: 'https://a.test/x.gif' },
    ];
    vi.spyOn(api, 'itemCerts').mockImplementation(async (ref) =>
      ref === '1' ? { success: true, certificates } : { success: false },
    );
    const pieces = [
      piece(1, { name: '<b>"', price: 1234.5, gross_wt: 3.2 }),
      piece(2, { price: 0 }),
    ];
    // Each piece opens one section, so the split gives the head and then one part per piece.
    const [head, first, second] = (await buildHtml(pieces, options)).split('<section');
    expect(head).toMatch(/2 pieces.*with certificates.*ING/s);
    for (const text of [
      '&lt;b&gt;&quot;',
      '€ 1,234.50',
      '3.2 g',
      'Certificates · 2',
      'x.PNG',
      'Document',
    ]) {
      expect(first).toContain(text);
    }
    // Piece 2 has price 0, no weights and a failed certificate request, so all three blocks must
    // be missing.
    expect(second).not.toMatch(/€|<table|Certificates/);
  });

  it('leaves out prices and certificates when they are off', async () => {
    // The formula code goes together with the prices, even though options still names it.
    const page = await buildHtml([piece(1)], { ...options, withCerts: false, withPrice: false });
    expect(page).not.toMatch(/€|with certificates|ING/);
  });
});
