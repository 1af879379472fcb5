/*
 * Tests the catalogue search of the stones store and the text filter against a faked storefront.
 * The helper replaces four API methods with spies, and the number of pages is read from the calls
 * to the products spy. The spies are undone before each test, so a test that loads stones must set
 * them up itself.
 */
import { beforeEach, expect, it, vi } from 'vitest';

import { api } from '@/net/storefront';

import { filterPieces, readCertifiedPiece } from './certifiedPiece';
import { createStones } from './stonesStore';

// The area's components need a device; its readers don't.
vi.mock('@/screens/product', () => vi.importActual('@/screens/product/certificates/itemCerts'));

/** Pieces 1 and 201 have a document; piece 2 has a count but none. */
function serve(size: number, total?: number) {
  // The refusal makes load() fall back to searching the catalogue.
  vi.spyOn(api, 'certifiedStones').mockResolvedValue({ success: false });
  // One count is text, to check that it is read as a number. Piece 2 thus passes the count filter
  // and is dropped later for its empty list.
  vi.spyOn(api, 'itemCertCounts').mockResolvedValue({
    success: true,
    counts: { 1: 1, 2: '1', 201: 1 },
  });
  vi.spyOn(api, 'itemCerts').mockImplementation(async (ref) => ({
    success: true,
    certificates: ref === '2' ? [] : [{ id: ref }],
  }));
  return vi.spyOn(api, 'products').mockImplementation(async (query) => {
    // With 450 pieces, the page at offset 400 holds 50: piece 1 and then 401 to 449. An infinite
    // size fills all pages.
    const offset = Number(query?.offset);
    // Piece 1 comes on every page.
    const ids = Array.from({ length: Math.min(200, size - offset) }, (_, i) =>
      i ? offset + i : 1,
    );
    return { success: true, total, products: ids.map((id) => ({ id })) };
  });
}

beforeEach(() => void vi.restoreAllMocks());

// The three ways to stop: 450 pieces end with a short third page; a total of 400 is reached after
// two pages; with neither, offsets 0 to 12,000 in steps of 200 make 61 pages.
it.each([
  [450, undefined, 3],
  [Infinity, 400, 2],
  [Infinity, undefined, 61],
])('sweeps a catalogue of %d pieces with the total %s in %d pages', async (size, total, pages) => {
  const products = serve(size, total);
  const stones = createStones();
  await stones.load();
  expect(products).toHaveBeenCalledTimes(pages);
  expect(stones.state.get()).toMatchObject({ rows: [{ ref: '1' }, { ref: '201' }], error: null });
});

it('stops sweeping when the screen closes', async () => {
  const products = serve(Infinity);
  const stones = createStones();
  // The first progress is written after the first page has arrived, so the cancelling happens
  // before any rows are added or a second page is requested.
  stones.state.subscribe(() => stones.state.get().progress && stones.cancel());
  await stones.load();
  expect(products).toHaveBeenCalledTimes(1);
  expect(stones.state.get().rows).toEqual([]);
});

// The first text runs across the design and the model code, the second matches a certificate
// title, the third shrinks to nothing and so matches, and the last fits nowhere.
it.each([
  ['ab-12', 1],
  ['gia 77', 1],
  [' / ', 1],
  ['ab13', 0],
])('searches for "%s" without separators', (text, count) => {
  const row = readCertifiedPiece({
    id: 9,
    matricola: 'XAB',
    codice_modello: '1200',
    certificates: [{ id: 1, title: 'GIA-77' }],
  });
  expect(filterPieces([row!], text)).toHaveLength(count);
});
