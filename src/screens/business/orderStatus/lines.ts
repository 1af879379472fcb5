/** The lines of a purchase order: their states, filters and texts. */
import { counted, joined } from '@/lib/text';
import { asFlag, asNumber, asRecord, numbers, texts } from '@/net/reading';
import { roundTo } from '@/theme/money';

import { dmy } from '../kit/figures';
import { TINT } from '../kit/tints';

/**
 * Turns a raw item into a line whose fields are there whatever the server left out: missing texts
 * become '' and unreadable quantities 0, which the text functions below treat as absent.
 * `days_in_wip` keeps null for a missing value instead, because 0 days is a real answer that
 * `benchLine` prints.
 */
export function readLine(value: unknown) {
  const line = asRecord(value);
  return {
    ...texts(line, 'po_item_id', 'image', 'design', 'category', 'karat', 'gold_color', 'size'),
    ...texts(line, 'worksheet_no', 'note', 'state', 'stage', 'confirm_date'),
    ...texts(line, 'invoice_no', 'courier', 'tracking_no', 'delivered_on'),
    ...numbers(line, 'qty', 'gold_wt', 'dia_pcs', 'dia_wt'),
    days_in_wip: asNumber(line.days_in_wip, null),
    cancelled: asFlag(line.cancelled),
    confirmed: asFlag(line.confirmed),
  };
}
export type PortalPoItem = ReturnType<typeof readLine>;

/**
 * The keys are matched exactly, including case, against the state as it was read.
 */
const STATES = new Map([
  ['not_started', { text: 'Not started', tint: TINT.grey }],
  ['wip', { text: 'WIP', tint: TINT.amber }],
  ['in_production', { text: 'In production', tint: TINT.amber }],
  ['ready', { text: 'Ready', tint: TINT.blue }],
  ['invoiced', { text: 'Invoiced', tint: TINT.violet }],
  ['dispatched', { text: 'Dispatched', tint: TINT.orange }],
  ['delivered', { text: 'Delivered', tint: TINT.green }],
]);
/**
 * An unlisted state still gets a pill, with its own raw text and no tint; an empty one shows a
 * dash.
 */
export const statePill = ({ state }: PortalPoItem) => STATES.get(state) ?? { text: state || '—' };

/**
 * Pairs of key and label. `StatusFilter` is derived from the keys, so `as const` is needed to keep
 * them as literals. A key without its own branch in `passesFilter` is compared with the state
 * directly.
 */
export const STATUS_FILTERS = [
  ['all', 'All'],
  ['wip', 'WIP'],
  ['ready', 'Ready'],
  ['pending', 'Pending'],
  ['dispatched', 'Dispatched'],
  ['delivered', 'Delivered'],
] as const;
export type StatusFilter = (typeof STATUS_FILTERS)[number][0];

/**
 * The filters overlap, so their matches don't add up to the number of lines: an invoiced line
 * passes `ready`, `pending` and `all`. A line with an empty state passes `pending` and `all`.
 */
export function passesFilter({ state }: PortalPoItem, filter: StatusFilter) {
  if (filter === 'wip') return ['wip', 'not_started', 'in_production'].includes(state);
  if (filter === 'ready') return state === 'ready' || state === 'invoiced';
  if (filter === 'pending') return state !== 'dispatched' && state !== 'delivered';
  return filter === 'all' || state === filter;
}

export function specification({ size, qty, gold_wt, dia_pcs, dia_wt }: PortalPoItem) {
  // Either measure may be missing: 12 pieces without a weight give "12 pcs", and with 0.5 ct "12
  // pcs / 0.5 ct".
  const diamonds = [dia_pcs && `${dia_pcs} pcs`, dia_wt && `${roundTo(dia_wt, 2)} ct`]
    .filter(Boolean)
    .join(' / ');
  return joined(
    size && `Size ${size}`,
    qty && `Qty ${qty}`,
    gold_wt && `Gold ${roundTo(gold_wt, 2)} g`,
    diamonds && `Dia ${diamonds}`,
  );
}

export const benchLine = ({ state, stage, days_in_wip: days }: PortalPoItem) =>
  state === 'wip'
    ? joined(stage && `Stage: ${stage}`, days !== null && `${counted(days, 'day')} in WIP`)
    : '';

export const dispatchLine = ({ invoice_no, courier, tracking_no, delivered_on }: PortalPoItem) =>
  joined(
    invoice_no && `Inv ${invoice_no}`,
    `${courier} ${tracking_no && `#${tracking_no}`}`.trim(),
    delivered_on && `Delivered ${dmy(delivered_on)}`,
  );

/** The list view's short form of `benchLine` and `dispatchLine`. */
export function whereabouts(line: PortalPoItem) {
  // The three state conditions exclude one another, so at most one of them adds text. The invoice
  // number follows in any state.
  const { state, days_in_wip: days, invoice_no } = line;
  return joined(
    state === 'delivered' && `Delivered ${line.delivered_on && dmy(line.delivered_on)}`.trim(),
    state === 'dispatched' && joined(line.courier, line.tracking_no),
    state === 'wip' && joined(line.stage, days !== null && `${days}d`),
    invoice_no && `Inv ${invoice_no}`,
  );
}
