/*
 * Checks how orders are read from the server's records and how their stages, labels, amounts and
 * request texts are worked out. The functions are called directly with small literal records,
 * without rendering or network. Many cases pin down an order of preference, either between status
 * patterns or between field names, so reordering those lists is what these tests are likeliest to
 * catch.
 */
import { expect, test } from 'vitest';

import { quoteRequest } from './cart/quote';
import { documentAmount } from './list/documents';
import { fallbackCode, filterOrders, itemsTotal, orderAgainRequest, readOrder } from './order';
import { ORDER_TABS, orderDate, orderStatus, stageOf, statusLabel } from './status';

// Several texts depend on the order or exact form of the patterns. "Undelivered" must be tested
// before "deliver", "Payment received" matches "received" before "paid", and "homemade" stays at 0
// because "made" must be a whole word.
test.each([
  [0, ['', null, 'unknown', 'PENDING', 'homemade']],
  [1, ['Confirmed', 'advance paid']],
  [2, ['in_progress', 'Ready to ship', 'made to order']],
  [3, ['Out-For-Delivery', 'out_for_delivery', 'not delivered', 'Undelivered', 'In transit']],
  [4, ['Delivered', 'completed', 'Payment received']],
  [-1, ['Return requested', 'refunded', 'Rejected', 'delivery failed']],
])('stage %i: %j', (stage, texts) => {
  expect(texts.map(stageOf)).toEqual(texts.map(() => stage));
});

// The percentage is (stage + 1) × 100 / 5, so shipped gives 80 and cancelled 0. The first row also
// shows that an empty `status` gives way to `order_status`.
test.each([
  [{ status: '', order_status: 'shipped' }, 'shipped', 80, 'delivered'],
  [undefined, 'Pending', 20, 'confirmed'],
  [{ status: 'cancelled' }, 'cancelled', 0, undefined],
  [{ status: 'delivered' }, 'delivered', 100, undefined],
])('the progress of %j', (order, raw, pct, next) => {
  const status = orderStatus(order);
  // `next` is null after the last stage and for a cancelled order; `?.` turns that into the
  // undefined of the table.
  expect([status.raw, status.pct, status.next?.key]).toEqual([raw, pct, next]);
});

test('labels and dates', () => {
  // Only the first letter is changed, so "SHIPPED" keeps its capitals.
  expect([' on-hold ', '', 'SHIPPED'].map(statusLabel)).toEqual(['On hold', 'Pending', 'SHIPPED']);
  expect(orderDate('2026-03-05 15:20:00')).toBe('05 Mar 2026');
  expect(orderDate('2026-03-05 15:20:00', true)).toBe('05 Mar 2026, 03:20 PM');
  // Text that is not a date comes back as it is.
  expect([orderDate(''), orderDate('not a date')]).toEqual(['', 'not a date']);
});

test('the filters overlap', () => {
  // The index serves as id, so the first order has id 0, which must not be treated as missing.
  const orders = ['new', 'paid', 'making', 'shipped', 'delivered', 'cancelled'].map((status, id) =>
    readOrder({ id, status })!,
  );
  // The counts add up to 15 for six orders: "paid", for one, is in "all", "active" and "making".
  expect(ORDER_TABS.map(({ key }) => filterOrders(orders, key).length)).toEqual([6, 4, 2, 1, 1, 1]);
});

test('an order reads the same under the field names of the list and of the detail', () => {
  const listed = { code: 'SO-7', order_status: 'shipped', total: '0', items_count: 3, date: 'x' };
  const single = {
    order_number: 'SO-7',
    status: 'shipped',
    total_amount: 0,
    total_items: '3',
    created_at: 'x',
  };
  // Only `number` differs, because it is read from `order_number` alone and the list sends `code`.
  expect(readOrder({ id: 7, ...single })).toEqual({
    ...readOrder({ id: 7, ...listed }),
    number: 'SO-7',
  });
  // A total of "0" counts as given, so `amount` doesn't fall through to 9.
  expect(readOrder({ id: 7, ...listed, amount: 9 })).toMatchObject({ amount: 0, count: 3 });
  // `total` prefers `total_amount`, whereas `amount` would take the 100.
  expect(readOrder({ id: 7, total: 100, total_amount: 103 })).toMatchObject({ total: 103 });
  expect(readOrder({ id: 7, code: 'C-7', order_number: 'SO-7' })).toMatchObject({
    number: 'SO-7',
    requestNumber: 'SO-7',
    cardNumber: 'C-7',
  });
  // Missing amounts stay null, which keeps "unknown" apart from zero.
  expect(readOrder({ id: 7 })).toMatchObject({ amount: null, total: null, count: null });
  expect([fallbackCode('Viza Zizi 22', 57), fallbackCode('&!', 57)]).toEqual([
    '#VIZAZIZI22-57',
    '#57',
  ]);
});

test('a line without a quantity counts once', () => {
  const items = [
    { item_name: 'Ring', qty: 2, price: '100' },
    { stock_id: 901, price: 50 },
  ];
  const order = readOrder({ id: 1, order_number: 'SO-77', items })!;
  // 2 × 100 + 1 × 50, the second line having no quantity.
  expect(itemsTotal(order)).toBe(250);
  // Without lines the value comes from the total: 230 - (20 + 10) + 50 = 250.
  const bare = { id: 1, amount: 230, shipping_charge: 20, gst_amount: 10, coupon_discount: 50 };
  expect(itemsTotal(readOrder(bare)!)).toBe(250);
  expect(itemsTotal(readOrder({ id: 1 })!)).toBeNull();
  const [priced] = items;
  // One unpriced line is enough to drop the sum, which would be 200 here, and use the total
  // instead.
  const oneWithoutPrice = { ...bare, items: [priced, { stock_id: 902 }] };
  expect(itemsTotal(readOrder(oneWithoutPrice)!)).toBe(250);
  expect(orderAgainRequest(order)).toMatchObject({
    subject: 'Order again — SO-77',
    body: 'Ring × 2\n#901 × 1',
  });
});

test.each([
  ['USD', 'INR', 'USD1,83,000'],
  ['INR', 'INR', 'converted'],
  ['USD', 'USD', 'USD1,83,000'],
  ['', 'USD', 'converted'],
  ['INR', 'USD', '₹1,83,000'],
])('a document in "%s" of a store in %s', (currency, base, text) => {
  // The stub's fixed text reveals whether the amount went through `money`.
  expect(documentAmount({ currency, total: 183_000 }, base, () => 'converted')).toBe(text);
});

test("the cart's request names each line", () => {
  const line = { id: 1, name: 'Ring', code: 'R-1', price: 1, image: '', qty: 1 };
  expect(quoteRequest({ items: [line], count: 1 }).subject).toBe('Quote request — 1 item');
  // The subject counts pieces, 1 + 2, not lines; an empty code leaves out the brackets.
  expect(quoteRequest({ items: [line, { ...line, code: '', qty: 2 }], count: 3 })).toMatchObject({
    subject: 'Quote request — 3 items',
    body: 'Ring (R-1) × 1\nRing × 2',
  });
});
