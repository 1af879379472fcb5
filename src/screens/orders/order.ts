/** Parses an order for its card and for its own screen, so that they agree. */
import { productCodeBoth } from '@/net/piece';
import { asId, asList, asNumber, asRecord, firstText, type Fields, type Id } from '@/net/reading';

import { ORDER_TABS, orderStatus, type OrderStatus } from './status';

export interface OrderLine {
  /** The piece's stock id. */
  id: Id | null;
  name: string;
  code: string;
  /** 0 when the server sends none; it then counts as 1. */
  qty: number;
  price: number;
  thumbnail: string;
}

interface TrackingEntry {
  status: OrderStatus;
  notes: string;
  at: string;
}

/** Amounts are in the store's base currency. */
export type OrderRecord = NonNullable<ReturnType<typeof readOrder>>;

export interface ReturnRequest {
  order_id: Id;
  return_type: 'cancel' | 'refund' | 'exchange' | 'repair';
  return_reason: string;
}

function readLine(value: unknown): OrderLine {
  const line = asRecord(value);
  const id = asId(line.stock_id) ?? asId(line.id);
  return {
    id,
    name: firstText(line, 'item_name', 'name') || `#${id ?? ''}`,
    code: productCodeBoth(line),
    qty: asNumber(line.qty),
    price: asNumber(line.price),
    thumbnail: firstText(line, 'thumbnail'),
  };
}

function readTracking(value: unknown): TrackingEntry {
  const entry = asRecord(value);
  return {
    status: orderStatus({ status: entry.new_status }),
    notes: firstText(entry, 'notes'),
    at: firstText(entry, 'created_at'),
  };
}

function readAddress(order: Fields) {
  if (!firstText(order, 'shipping_address', 'shipping_name')) return null;
  return {
    name: firstText(order, 'shipping_name', 'billing_name'),
    address: ['shipping_address', 'shipping_city', 'shipping_state', 'shipping_pincode']
      .map((field) => firstText(order, field))
      .filter(Boolean)
      .join(', '),
    phone: firstText(order, 'shipping_phone'),
  };
}

/** Returns null for a record without an id, which could not be opened. */
export function readOrder(value: unknown) {
  const order = asRecord(value);
  const id = asId(order.id);
  if (id === null) return null;
  const text = (...fields: string[]) => firstText(order, ...fields);
  const lines = asList(order.items, readLine);
  const lineCount = Array.isArray(order.items) ? lines.length : null;
  const payment = text('payment_status');
  return {
    id,
    /** On the order's own screen. */
    number: text('order_number'),
    /** In the dialog that cancels or returns it. */
    requestNumber: text('order_number', 'code'),
    cardNumber: text('code', 'order_no', 'order_number'),
    status: orderStatus(order),
    /** On the order's card. */
    amount: asNumber(text('total', 'grand_total', 'amount', 'total_amount'), null),
    /** What is to be paid, with all charges. */
    total: asNumber(text('total_amount', 'total', 'grand_total', 'amount'), null),
    count: asNumber(text('items_count', 'item_count', 'total_items'), lineCount),
    date: text('date', 'created_at'),
    deliveredOn: text('delivered_on'),
    eta: text('eta'),
    karat: text('karat', 'gold_karat'),
    image: text('image'),
    lines,
    payment: payment ? orderStatus({ status: payment }) : null,
    tracking: asList(order.tracking, readTracking),
    discount: asNumber(order.coupon_discount),
    shipping: asNumber(order.shipping_charge),
    gst: asNumber(order.gst_amount),
    gstRate: asNumber(order.gst_rate),
    points: asNumber(order.loyalty_redeem_amount),
    giftCard: asNumber(order.gift_card_amount),
    emi: {
      monthly: asNumber(order.emi_monthly),
      tenure: text('emi_tenure'),
      bank: text('emi_bank'),
    },
    delivery: readAddress(order),
  };
}

/** The number of an order that has none: "#VELMORA-57". */
export function fallbackCode(appName: string, id: Id): string {
  const name = appName.replace(/[^a-z0-9]/gi, '').toUpperCase();
  return name ? `#${name}-${id}` : `#${id}`;
}

/** The pieces' value. Unless every line has a price, it is worked out from the total. */
export function itemsTotal(order: OrderRecord): number | null {
  const { lines } = order;
  if (lines.length && lines.every(({ price }) => price > 0)) {
    return lines.reduce((sum, { price, qty }) => sum + price * (qty || 1), 0);
  }
  if (order.total === null) return null;
  const charges = order.shipping + order.gst;
  return order.total - charges + order.discount + order.points + order.giftCard;
}

export function filterOrders(orders: readonly OrderRecord[], key: string) {
  const match = ORDER_TABS.find((filter) => filter.key === key)?.match;
  return match ? orders.filter(({ status }) => match(status)) : orders;
}

/** Prefills a request to the showroom. */
export const orderAgainRequest = ({ id, number, lines }: OrderRecord) => ({
  kind: 'order' as const,
  subject: `Order again — ${number || `#${id}`}`,
  body: lines.map(({ name, qty }) => `${name} × ${qty || 1}`).join('\n'),
});
