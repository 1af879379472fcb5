/** The shop orders of each customer. Amounts are in the firm's base currency. */
import { DAY, sumOf } from '../book/book';
import type { Customer } from '../data/people';
import { allPieces, type Piece } from '../data/pieces';
import { shopPrice } from '../records';
import { shopData, type ShopState } from '../state';

export interface ShopOrder {
  id: number;
  number: string;
  lines: { piece: Piece; qty: number; price: number }[];
  /** Oldest first; the last one is the order's status. */
  history: { status: string; notes: string; at: number }[];
  discount: number;
  points: number;
  /** The months of an instalment plan, or 0. */
  instalments: number;
}

const STEPS = [
  { status: 'pending', notes: 'We have received your order.' },
  { status: 'confirmed', notes: 'The advance has arrived and the gold rate is fixed.' },
  { status: 'in_progress', notes: 'Cast, and with our stone setter.' },
  { status: 'dispatched', notes: 'Hallmarked, insured and handed to the courier.' },
  { status: 'delivered', notes: 'Signed for at the door.' },
];

/** How often one of a customer's orders advances, in ms. */
export const ORDER_STEP_MS = 120_000;

/** Newest first. */
const SEEDS = [
  { daysAgo: 1, steps: 1, pieces: 1 },
  { daysAgo: 5, steps: 2, pieces: 2, discount: 150 },
  { daysAgo: 12, steps: 3, pieces: 3, discount: 250, points: 40, instalments: 6 },
  { daysAgo: 20, steps: 4, pieces: 1 },
  { daysAgo: 47, steps: 5, pieces: 2, points: 25 },
  { daysAgo: 88, steps: 2, pieces: 1, cancelled: true },
];

/** Pieces with a price and a photo, a different choice for each `seed`. */
export function somePieces(seed: number, count: number): Piece[] {
  const priced = allPieces().filter(({ price, photos }) => price && price < 9000 && photos);
  return Array.from(
    { length: count },
    (_, index) => priced[(seed * 17 + index * 41) % priced.length]!,
  );
}

function seededOrders(shop: ShopState, customer: Customer): ShopOrder[] {
  // Those who signed up in the app have ordered nothing yet.
  if (!customer.address) return [];
  return SEEDS.map(({ daysAgo, steps, pieces, cancelled, ...extras }, index) => {
    const id = customer.id * 40 + 60 - index * 3;
    const placed = shop.now() - daysAgo * DAY;
    const history = STEPS.slice(0, steps);
    if (cancelled) history.push({ status: 'cancelled', notes: 'Cancelled at your request.' });
    return {
      id,
      number: `SO-${id}`,
      discount: 0,
      points: 0,
      instalments: 0,
      ...extras,
      lines: somePieces(id, pieces).map((piece, line) => ({
        piece,
        qty: line === 1 ? 2 : 1,
        price: shopPrice(piece, customer)!,
      })),
      history: history.map((step, at) => ({
        ...step,
        at: placed + at * at * 2 * DAY - at * 1_400_000,
      })),
    };
  });
}

const ordersByCustomer = shopData(() => new Map<number, ShopOrder[]>());

/** A customer's orders. They start to advance with the first request for them. */
export function ordersOf(shop: ShopState, customer: Customer): ShopOrder[] {
  const all = ordersByCustomer(shop);
  if (!all.has(customer.id)) {
    all.set(customer.id, seededOrders(shop, customer));
    shop.after(ORDER_STEP_MS, () => moveOn(shop, customer));
  }
  return all.get(customer.id)!;
}

export const statusOf = ({ history }: ShopOrder) => history.at(-1)!.status;

export function nextStep(order: ShopOrder) {
  const index = STEPS.findIndex(({ status }) => status === statusOf(order));
  return index < 0 ? undefined : STEPS[index + 1];
}

export function setStatus(
  shop: ShopState,
  customer: Customer,
  order: ShopOrder,
  step: (typeof STEPS)[number],
) {
  order.history.push({ ...step, at: shop.now() });
  shop.emit(customer.id, 'customer:status', { order_id: order.id, status: step.status });
}

/** Advances the open order that has waited longest. */
function moveOn(shop: ShopState, customer: Customer) {
  const [order] = ordersOf(shop, customer)
    .filter(nextStep)
    .sort((a, b) => a.history.at(-1)!.at - b.history.at(-1)!.at);
  if (!order) return;
  setStatus(shop, customer, order, nextStep(order)!);
  shop.after(ORDER_STEP_MS, () => moveOn(shop, customer));
}

export const GST_RATE = 3;

export function totalsOf({ lines, discount, points }: ShopOrder) {
  const goods = sumOf(lines, ({ price, qty }) => price * qty);
  const shipping = goods < 5000 ? 45 : 0;
  const gst = Math.round(((goods - discount) * GST_RATE) / 100);
  return { goods, shipping, gst, total: goods - discount + shipping + gst - points };
}
