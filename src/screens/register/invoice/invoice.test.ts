/*
 * Checks the document from raw server data to its outputs: the HTML page, the short summary and
 * the loading of item extras. The inputs go through readRegisterDocument first, so its fallbacks
 * are tested together with the code that prints them. The extras test replaces the product request
 * with a spy and needs its calls in the given order, because the second load depends on what the
 * first one left missing.
 */
import { expect, it, vi } from 'vitest';

import { api } from '@/net/storefront';

import { createDelivery } from './delivery';
import { hvInvoiceSummary, readRegisterDocument } from './document';
import { buildHvInvoiceHtml } from './invoicePage';

// Both modules are replaced by empty ones, so their own code is not loaded for these tests.
vi.mock('@/ui/overlays/Toast', () => ({}));
vi.mock('@/screens/scanning/scanner/TagScanner', () => ({}));

/**
 * A garbled pair of characters that the tests expect to be printed as '€'.
 */
const EURO = '\u0e42\u0e0c';
/**
 * Collapses tags, non-breaking spaces and white space into single spaces, so one expected text can
 * span several elements.
 */
const textOf = (page: string) => page.replace(/(\s|&nbsp;|<[^>]*>)+/g, ' ');

it('prints the fallbacks of a sparse document', () => {
  const doc = readRegisterDocument({
    labels: { payment: '', weight: 'PESO' },
    azienda: { name: 'Halcyra' },
    lines: [{ description: 'Ring', qty: 0 }],
    totals: { total_document_display: '9.00' },
    materials_report: { lines: [{ quantita: 0, text: 'Gold' }, { quantita: 'n/a' }] },
  });
  const text = textOf(buildHvInvoiceHtml(doc));
  expect(text).toContain('Halcyra Spett.le Destinazione PROFORMA INVOICE DATE NUMBER : PAYMENT');
  // The row reads discount 0, description, fallback unit g and quantity 1; the empty weight, price
  // and amount leave no trace after collapsing.
  expect(text).toContain('N. DESCRIPTION U/P PESO U/PRICE AMOUNT I.V.A. 0 Ring g 1');
  expect(text).toContain('Total Document € 9.00');
  expect(text).not.toMatch(/Materials report|Due Date|ORIGIN|email|Tel\./);
});

it('repairs and escapes every value, in attributes too', () => {
  const doc = readRegisterDocument({
    spettabile: { display_lines: [`A & B ${EURO}`] },
    lines: [{ oggetto_id: 7, description: '<script>' }],
  });
  // The number 7 becomes the property '7', the same text that the reader makes of the line's
  // oggetto_id.
  const extras = { 7: { foto_url: 'a" onerror="b', materiali_str: `5 ${EURO}` } };
  const page = buildHvInvoiceHtml(doc, extras);
  expect(page).toContain('A &amp; B €');
  expect(page).toContain('&lt;script&gt;   5 €');
  expect(page).toContain('src="a&quot; onerror=&quot;b"');
});

it('requests the extras that got lost again, and only those', async () => {
  // The spy reads this list on each call, so emptying it later makes the same requests succeed.
  const lost = ['4', '11'];
  const request = vi.spyOn(api, 'hvProduct').mockImplementation(async (id) => {
    if (lost.includes(String(id))) return { success: false, _timeout: true };
    // Item 5 succeeds without data. It still gets an entry, so it counts as loaded and is not
    // requested again.
    return id === '5' ? { success: true } : { success: true, data: { barcode: `B${id}` } };
  });
  const lines = Array.from({ length: 12 }, (_, oggetto_id) => ({ oggetto_id }));
  const doc = readRegisterDocument({ lines });
  const { lineExtras } = createDelivery({ doc, id: 1, source: 'goldlab', logo: '' });
  // Twelve items, 0 to 11, minus the two lost ones.
  expect(Object.keys(await lineExtras())).toHaveLength(10);
  request.mockClear();
  lost.length = 0;
  expect(await lineExtras()).toMatchObject({ 3: { barcode: 'B3' }, 11: { barcode: 'B11' } });
  // By now nothing is missing, so this call is answered from the cache and the spy still shows two
  // requests.
  await lineExtras();
  expect(request.mock.calls).toEqual([['4'], ['11']]);
});

it.each([
  [{}, 'PROFORMA INVOICE \nItems:   ·  Net weight:  g\nTotal: € '],
  [
    {
      simbolo: '$',
      meta: { number: 7, date_display: '05/09/2026' },
      spettabile: { nome: 'Rochat' },
      totals: { line_count: 2, total_net_weight_display: '4.10', ivato_display: '1,220.00' },
      azienda: { footer_line: `Capitale ${EURO} 10.000` },
    },
    'PROFORMA INVOICE 7\nTo: Rochat\nDate: 05/09/2026\nItems: 2  ·  Net weight: 4.10 g\nTotal: $ 1,220.00\nCapitale € 10.000',
  ],
])('summarises %j', (doc, summary) => {
  expect(hvInvoiceSummary(readRegisterDocument(doc))).toBe(summary);
});
