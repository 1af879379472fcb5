/*
 * Checks how a document is read, written as text and printed. Raw records go through
 * `readExhibitionDocument`, so the defaults for missing fields are tested along with the output.
 */
import { expect, it } from 'vitest';

import { configuration } from '@/context/config/configuration';
import { readStoreConfig } from '@/context/config/readConfig';

import { DEFAULT_COMPANY, docSummaryText, fmt, readExhibitionDocument, statusBg } from './document';
import { buildDocHtml } from './page';

// 99.999 covers rounding up to the next whole amount, and "usd" a code in lower case.
it.each([
  [1234567.5, 'usd', '$ 12,34,567.50'],
  [99.999, 'CHF', 'CHF  100.00'],
  [-5, 'NOK', 'NOK -5.00'],
])('writes %d %s', (amount, code, text) => expect(fmt(amount, code)).toBe(text));

// The first two texts each match two colour rules, so they fix the order in which the rules are
// tried.
it.each([
  ['Confirmed, sent', '#dcfce7'],
  ['cancel pending', '#dbeafe'],
  ['rejected', '#fee2e2'],
  ['', '#fef3c7'],
])('colours the status "%s"', (status, colour) => expect(statusBg(status)).toBe(colour));

// The quantity 0 must come out as 1 and the text '1300' as a number. The three empty lines are the
// missing number, the missing customer and the separator.
it('keeps the empty lines of the share text', () => {
  const doc = readExhibitionDocument({
    items: [{ name: 'Ring', qty: 0, line_total: '1300' }],
    grand_total: 1339,
    currency: 'INR',
  });
  expect(docSummaryText(doc)).toBe(
    '*Halcyra Vetrano* — Quotation\n\n\n\n• Ring × 1 — ₹ 1,300.00\n\nGrand Total: ₹ 1,339.00',
  );
});

// The case without a shop currency has to come first, because the patch changes shared
// configuration.
it("takes the shop's currency for a document without one, and guesses none", () => {
  const grandTotal = () =>
    docSummaryText(readExhibitionDocument({ grand_total: 5 }))
      .split('\n')
      .at(-1);
  expect(grandTotal()).toBe('Grand Total: 5.00');
  configuration.patch({ store: readStoreConfig({ store: { base_currency: 'EUR' } }) });
  expect(grandTotal()).toBe('Grand Total: € 5.00');
});

it('prints only the rows that have an amount', () => {
  const page = buildDocHtml(readExhibitionDocument({ shipping_amount: 20, currency: 'INR' }));
  expect(page).not.toMatch(/Discount|Tax \(|Valid until/);
  expect(page).toMatch(/No items.*Sub Total.*₹ 0\.00.*Shipping.*₹ 20\.00.*Grand Total/s);
});

it('escapes every text', () => {
  const records = [readExhibitionDocument({ items: [{}] }), DEFAULT_COMPANY];
  // The reviver replaces every string in both records, the status and accent included, so a text
  // field added later is covered too.
  const [doc, company] = JSON.parse(JSON.stringify(records), (_, value) =>
    typeof value === 'string' ? '"><script>' : value,
  );
  expect(buildDocHtml(doc, company)).not.toMatch(/<script/i);
});
