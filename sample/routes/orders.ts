/*
 * Shows a customer's orders, produces invoices, takes cancellations and returns, and checks
 * coupons. Each order route first goes through `find`, which searches only that customer's orders.
 * Amounts and states come from the shared order functions, so the records, the PDF and the return
 * rules work from the same figures. Carts are merely stored as sent.
 */
import type { FastifyInstance } from 'fastify';

import { day, DAY, sumOf } from '../book/book';
import { firmOf } from '../data/config';
import type { Customer } from '../data/people';
import { businessPdf } from '../pdf';
import { photo } from '../records';
import { refuse, storefront, text } from '../router';
import {
  GST_RATE,
  nextStep,
  ordersOf,
  setStatus,
  statusOf,
  totalsOf,
  type ShopOrder,
} from '../shopping/orders';
import { shopData, type ShopState } from '../state';

/**
 * A status that isn't listed here counts as `paid`.
 */
const PAYMENTS: Record<string, string> = {
  pending: 'pending',
  confirmed: 'partially_paid',
  in_progress: 'partially_paid',
  cancelled: 'refunded',
};

/**
 * Each function returns the discount for a subtotal or refuses the coupon. BRIDAL500 takes 500 off
 * from a subtotal of 5,000 and refuses 4,999.
 */
const COUPONS: Record<string, (subtotal: number) => number> = {
  WELCOME10: (subtotal) => Math.round(subtotal / 10),
  BRIDAL500: (subtotal) =>
    subtotal >= 5000 ? 500 : refuse('This coupon is for orders from $5,000.'),
};

/** Each customer's cart, as the app last sent it. */
const cartsOf = shopData(() => new Map<number, unknown>());

const iso = (at: number) => new Date(at).toISOString();

/**
 * Flattens an order into the record the app reads. The order needs at least one line and one
 * history step, since the first line supplies the karat and main image and the first step the
 * date. The instalment is rounded up, so 10,000 over 3 months shows 3,334 and the payments may
 * slightly exceed the total.
 */
function orderRecord(order: ShopOrder, customer: Customer) {
  const { id, number, lines, history, discount, points, instalments } = order;
  const { shipping, gst, total } = totalsOf(order);
  const status = statusOf(order);
  // The first step of the history is the placing of the order, so the history must stay oldest
  // first. The estimated arrival is 24 days later and is shown only while a next step remains.
  const placed = history[0]!.at;
  // Searches the history rather than the current status, so the delivery date stays after a return
  // is requested.
  const delivered = history.find((step) => step.status === 'delivered');
  const first = lines[0]!.piece;
  return {
    id,
    status,
    order_number: number,
    created_at: iso(placed),
    payment_status: PAYMENTS[status] ?? 'paid',
    total_items: sumOf(lines, ({ qty }) => qty),
    total_amount: total,
    gold_karat: first.karat,
    image: photo(first, 0, 320),
    eta: nextStep(order) && day(placed + 24 * DAY),
    delivered_on: delivered && day(delivered.at),
    items: lines.map(({ piece, qty, price }) => ({
      stock_id: piece.id,
      qty,
      price,
      item_name: piece.design.title,
      design_code: piece.design.code,
      thumbnail: photo(piece, 0, 320),
    })),
    tracking: history.map((step) => ({
      new_status: step.status,
      notes: step.notes,
      created_at: iso(step.at),
    })),
    coupon_discount: discount,
    shipping_charge: shipping,
    gst_amount: gst,
    gst_rate: GST_RATE.toFixed(2),
    loyalty_redeem_amount: points,
    ...(instalments && {
      emi_monthly: Math.ceil(total / instalments),
      emi_tenure: instalments,
      emi_bank: 'Harbour Bank',
    }),
    shipping_name: `${customer.firstname} ${customer.lastname}`,
    shipping_address: customer.address,
    shipping_city: customer.city,
    shipping_state: customer.state ?? customer.country,
    shipping_phone: customer.phone,
  };
}

function invoicePdf(order: ShopOrder, customer: Customer, ccode?: string) {
  const { goods, shipping, gst, total } = totalsOf(order);
  // Deductions are negative so that the column adds up. Rows with a zero amount are filtered out
  // below, so an order without a discount shows no discount line.
  const totals: [string, number][] = [
    ['Items total', goods],
    ['Discount', -order.discount],
    ['Shipping', shipping],
    [`GST ${GST_RATE}%`, gst],
    ['Points redeemed', -order.points],
    ['Total', total],
  ];
  return businessPdf({
    letterhead: firmOf(ccode),
    title: 'Invoice',
    number: order.number,
    facts: [['Date', day(order.history[0]!.at)]],
    customer: [`${customer.firstname} ${customer.lastname}`, customer.address, customer.city],
    lines: order.lines.map(({ piece, qty, price }) => ({
      code: piece.design.code,
      description: piece.design.title,
      qty,
      price,
      detail: `${piece.karat} ${piece.colour}  ·  ${piece.gross.toFixed(2)} g`,
    })),
    totals: totals.filter(([, amount]) => amount),
    currency: firmOf(ccode).currency,
  });
}

/** Shop orders with their returns and invoices, and the cart. */
export function orders(shop: ShopState, app: FastifyInstance) {
  const own = storefront(shop, app);
  // Another customer's order id gets the same 404 as one that doesn't exist. Ids are compared as
  // text because they arrive in paths as strings and in bodies possibly as numbers.
  const find = (user: Customer, id: unknown) =>
    ordersOf(shop, user).find((order) => String(order.id) === text(id)) ??
    refuse('There is no such order.', 404);

  own.get('/orders', ({ user }) => ({
    orders: ordersOf(shop, user).map((order) => orderRecord(order, user)),
  }));
  own.get('/orders/:id', ({ user, params }) => ({
    order: orderRecord(find(user, params.id), user),
  }));
  own.get('/ecommerce/orders/invoice/:id', ({ user, params, query, reply }) => {
    // Looked up before the content type is set, so a refusal isn't labelled as a PDF.
    const order = find(user, params.id);
    void reply.type('application/pdf');
    return invoicePdf(order, user, query.ccode);
  });

  own.post('/returns', ({ user, body }) => {
    const order = find(user, body.order_id);
    const notes = text(body.return_reason) || refuse('Please tell us the reason.');
    const status = statusOf(order);
    // Anything but `cancel`, including a missing type, is handled as a return, which requires a
    // delivered order.
    if (body.return_type !== 'cancel') {
      if (status !== 'delivered') refuse('Only a delivered order can be returned.');
      setStatus(shop, user, order, { status: 'return_requested', notes });
      return { message: 'Thank you. We will call you to arrange the pick-up.' };
    }
    // Tested before `nextStep` so that a parcel under way gets this advice rather than the general
    // refusal below.
    if (status === 'dispatched')
      refuse('This order is with the courier. You can return it once it arrives.');
    if (!nextStep(order)) refuse('This order can no longer be cancelled.');
    // The customer's reason becomes the note of the new step and so appears in the order's
    // tracking.
    setStatus(shop, user, order, { status: 'cancelled', notes });
    return { message: 'Your order has been cancelled.' };
  });

  // Each sync replaces the customer's previous cart as a whole. `void` keeps the Map from being
  // returned as the answer.
  own.post('/cart/sync', ({ user, body }) => void cartsOf(shop).set(user.id, body.items));
  own.open.get('/coupon', ({ query }) => {
    // Codes are matched without regard to case.
    const code = text(query.code).toUpperCase();
    const discountOn = COUPONS[code] ?? refuse('This coupon is not valid.', 404);
    // A missing or malformed subtotal counts as 0, which gives WELCOME10 a discount of 0 and makes
    // BRIDAL500 refuse. The discount is only reported here, not stored.
    return { code, discount: discountOn(Number(query.subtotal) || 0) };
  });
}
