/*
 * Renders pages with the real `buildHtml` while the ERP calls and image loading are stubbed, then
 * checks the HTML by counting tags and by its visible text. The stubs are set again before each
 * test, and the last test replaces one for itself.
 */
import { beforeEach, expect, it, vi } from 'vitest';

import { erpapi } from '@/net/erp';

import { stonesForPiece } from './lookups';
import { buildHtml, houseName } from './page';
import { pieceRow } from './rows';

vi.mock('@/platform/appInfo', async (original) => ({
  ...(await original<object>()),
  ...(await import('@test/server')).testBuild,
}));
vi.mock('../images', () => ({
  // Without a logo the house name is printed, and the only `<img` tags are the pieces' photos.
  brandLogoDataUri: async () => '',
  toDataUri: async (url: string) => (url.includes('.jpg') ? url : ''),
}));

beforeEach(() => {
  // Five photos, one more than a piece may show. Id 0 gets none.
  vi.spyOn(erpapi, 'erpStockPhotos').mockImplementation(async (query) => ({
    success: true,
    images: query?.stock_id ? [1, 2, 3, 4, 5].map((number) => `/${number}.jpg`) : [],
  }));
  // Gives "Ruby · Stone": the diamond is dropped, "ru-3" and "Ruby" merge, and ZZ is unknown.
  vi.spyOn(erpapi, 'erpStockDetail').mockResolvedValue({
    success: true,
    lines: [{ type: 'DIAMOND' }, { color: 'ru-3' }, { stone_name: 'Ruby' }, { color: 'ZZ' }],
  });
});

const textOf = (page: string) =>
  page.replace(/<head>.*<\/head>/s, '').replace(/(<[^>]*>|\s)+/g, ' ');

// No pieces still make one page, and 21 pieces drop to one photo each.
it.each([
  [0, 0, '01 / 01'],
  [3, 12, '02 / 02'],
  [20, 80, '10 / 10'],
  [21, 21, '11 / 11'],
])('prints %d pieces with %d photos, up to page %s', async (count, photos, folio) => {
  const rows = Array.from({ length: count }, (_, index) => pieceRow({ id: index + 1 }));
  const page = await buildHtml(rows, '');
  expect(page.split('<img').length - 1).toBe(photos);
  expect(page.split('<hr').length - 1).toBe(Math.floor(count / 2));
  expect(textOf(page)).toContain(`Catalogue ${folio}`);
});

it('prints what a piece has, escaped, and its price only when asked', async () => {
  const row = pieceRow({
    id: 0,
    jewellery_name: '<b>Halo',
    item_code: 'V1',
    karat: '18K',
    category: 'Ring',
    price: '1234.5',
    gold_wt: '0.000',
    net_wt: '4.250',
    stone_wt: 1.2,
  });
  const page = await buildHtml([row], 'A <i>', { brand: 'Velmora admin' });
  expect(page).not.toMatch(/<[bi]>/);
  expect(textOf(page)).toContain('Velmora A &lt;i&gt; &nbsp;·&nbsp; 1 piece &nbsp;');
  // The zero gold weight gives way to the net weight, which keeps its last digit.
  expect(textOf(page)).toContain(
    'No image 01 &lt;b&gt;Halo ₹1,235 V1 Metal 18K Gold Weight 4.250 g Stone Ruby · Stone — 1.2 ct Description 18K RING WITH STONE',
  );
  expect(await buildHtml([row], '', { withPrice: false })).not.toContain('₹');
});

it("falls back to the edition's name, and to no stones", async () => {
  expect(['', 'catalogue ERP'].map(houseName)).toEqual(['QUENZA', 'QUENZA']);
  vi.mocked(erpapi.erpStockDetail).mockResolvedValue({ error: 'Down' });
  expect(await stonesForPiece({ id: 1 })).toBe('');
});
