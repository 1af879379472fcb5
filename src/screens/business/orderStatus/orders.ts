/** Purchase orders as the order-status screen counts and filters them. */
import { joined } from '@/lib/text';
import { asList, asNumber, asRecord, firstText, numbers, texts, type Fields } from '@/net/reading';

import { readLine } from './lines';
import { TINT } from '../kit/tints';

/**
 * Shared by the readers of a single order and of the summary, so a count added here is read for
 * both.
 */
const COUNTS = [
  'ordered',
  'not_started',
  'wip',
  'ready',
  'invoiced',
  'dispatched',
  'delivered',
  'confirmed',
] as const;

/**
 * Reads an order so that later code needs no checks for missing fields. `status` is never empty:
 * the derived status comes first, then the plain one, then "Pending". The functions below rely on
 * that when they lower its case or print it.
 */
export function readOrder(value: unknown) {
  const order = asRecord(value);
  return {
    ...texts(order, 'id', 'no', 'date', 'due_date', 'erp_status'),
    ...numbers(order, ...COUNTS, 'pending'),
    status: firstText(order, 'derived_status', 'status') || 'Pending',
    // A server that doesn't count `not_started` sends `in_production` in place of `wip`.
    inWork: asNumber(order.wip) || (order.not_started == null ? asNumber(order.in_production) : 0),
    lines: asList(order.items, readLine),
  };
}
export type PortalPo = ReturnType<typeof readOrder>;

/**
 * `hasSummary` tells a summary that wasn't sent from one whose counts are all 0, because the
 * numbers look the same in both cases. The page count never drops below 1, even without a total.
 */
export const readOrderStatus = (response: Fields) => ({
  hasSummary: !!response.summary,
  summary: numbers(response.summary, ...COUNTS, 'pos', 'unconfirmed', 'cancelled'),
  orders: asList(response.pos, readOrder),
  pages: Math.max(1, Math.ceil(asNumber(response.total) / (asNumber(response.per_page) || 20))),
});
type OrderStatusPage = ReturnType<typeof readOrderStatus>;
export type PortalPoSummary = OrderStatusPage['summary'];

/**
 * The keys must be in lower case, because `orderTint` lowers the status before looking it up. A
 * status that isn't listed, such as "On hold", gets no tint.
 */
const STATUS_TINTS = new Map([
  ['pending', TINT.amber],
  ['partly dispatched', TINT.orange],
  ['dispatched', TINT.orange],
  ['delivered', TINT.green],
]);
export const orderTint = ({ status }: PortalPo) => STATUS_TINTS.get(status.toLowerCase());

/**
 * Adds counts to a pending order only; another status is returned exactly as it was read, with its
 * own capitals.
 */
export function poHead({ status, wip, ready, not_started }: PortalPo) {
  if (status.toLowerCase() !== 'pending') return status;
  return joined(
    'Pending',
    wip && `${wip} in WIP`,
    ready && `${ready} ready`,
    not_started && `${not_started} not started`,
  );
}

/** Compares the due date with today's date in UTC. */
export const isLate = ({ due_date, status }: PortalPo, now = new Date()) =>
  due_date !== '' &&
  !/^(dispatched|delivered)$/i.test(status) &&
  due_date.slice(0, 10) < now.toISOString().slice(0, 10);

/** The parts of the progress bar; `percent` is of the pieces ordered. */
export const progressSegments = (order: PortalPo) =>
  [
    { label: 'Not started', count: order.not_started, color: '#cbd5e1' },
    { label: 'WIP', count: order.inWork, color: TINT.grey },
    { label: 'Ready', count: order.ready + order.invoiced, color: TINT.blue },
    { label: 'Dispatched', count: order.dispatched, color: TINT.orange },
    { label: 'Delivered', count: order.delivered, color: TINT.green },
  ]
    .filter(({ count }) => count !== 0)
    .map((segment) => ({
      ...segment,
      percent: order.ordered ? Math.min(100, (segment.count / order.ordered) * 100) : 0,
    }));

/**
 * Gives '' when there is nothing to report. Otherwise the first part is present even at 0, so 0
 * unconfirmed and 2 cancelled read "All confirmed · 2 cancelled".
 */
export function confirmationNote({ unconfirmed, cancelled }: PortalPoSummary) {
  if (!unconfirmed && !cancelled) return '';
  return joined(
    unconfirmed ? `${unconfirmed} awaiting confirmation` : 'All confirmed',
    cancelled && `${cancelled} cancelled`,
  );
}
