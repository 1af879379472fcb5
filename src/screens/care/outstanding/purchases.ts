/*
 * Turns raw purchase orders into display rows, newest first. Unless the response reports success,
 * the result is an empty list.
 */
import { joined } from '@/lib/text';
import { asList, asNumber, asRecord, asText, firstText } from '@/net/reading';

import { newestFirst } from './report';

export interface PurchaseRecord {
  title: string;
  date: string;
  /** "3 items", or the one piece's category, karat and size. */
  description: string;
  amount: number;
  /** "4 pcs", a bare quantity, or empty. */
  quantity: string;
}

function readPurchase(value: unknown): PurchaseRecord {
  const order = asRecord(value);
  const items = asList(order.items, asRecord);
  const single = items.length === 1 ? items[0] : undefined;
  // An order without items is summed as if it were its own single item.
  const sumOf = (field: string) =>
    (items.length ? items : [order]).reduce((sum, item) => sum + asNumber(item[field]), 0);
  const count = items.length || asNumber(order.item_count);
  const traits = ['category', 'karat', 'size'].map((field) => firstText(single ?? order, field));
  const [pieces, quantity] = [sumOf('pcs'), sumOf('qty')];
  // A total_amount of 0 is kept, because ?? skips null but not 0; amount and then the item sum
  // follow. Pieces win over quantity, which is rounded: 2.4 with no pieces gives "2".
  return {
    title: asText(order.voucher_no) || firstText(single, 'design') || asText(order.design) || '—',
    date: asText(order.date),
    description: count > 1 ? `${count} items` : joined(...traits),
    amount: asNumber(order.total_amount, null) ?? asNumber(order.amount, null) ?? sumOf('amount'),
    quantity: pieces > 0 ? `${pieces} pcs` : quantity ? String(Math.round(quantity)) : '',
  };
}

export const readPurchases = ({ success, orders }: { success?: unknown; orders?: unknown }) =>
  success ? newestFirst(asList(orders, readPurchase), ({ date }) => date) : [];
