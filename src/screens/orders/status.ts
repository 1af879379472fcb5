/** The server describes an order's state in free text; this maps it to one of five stages. */
import { dateText } from '@/lib/dates';
import { capitalize } from '@/lib/text';
import { asText, firstText, type Fields } from '@/net/reading';
import type { IconName } from '@/ui/Icon';

export interface OrderStage {
  key: string;
  label: string;
  icon: IconName;
  /** The name under a step of a progress rail. */
  short: string;
}

export const STAGES: readonly OrderStage[] = [
  { key: 'placed', label: 'Placed', icon: 'receipt-outline', short: 'Placed' },
  { key: 'confirmed', label: 'Confirmed', icon: 'shield-checkmark-outline', short: 'Confirmed' },
  { key: 'making', label: 'Being made', icon: 'hammer-outline', short: 'Making' },
  { key: 'shipped', label: 'On the way', icon: 'car-outline', short: 'On the way' },
  { key: 'delivered', label: 'Delivered', icon: 'checkmark-circle-outline', short: 'Delivered' },
];

/** An index of `STAGES`, or -1 for an order that was cancelled, returned or failed. */
type Stage = -1 | 0 | 1 | 2 | 3 | 4;

export interface StatusStyle {
  bg: string;
  fg: string;
  icon: IconName;
}

export interface OrderStatus extends StatusStyle {
  raw: string;
  label: string;
  stage: Stage;
  cancelled: boolean;
  done: boolean;
  /** Progress in per cent. */
  pct: number;
  next: OrderStage | null;
}

export const GREEN = '#16a34a';
export const RUST = '#b9542f';

export const STAGE_STYLES: Record<Stage, StatusStyle> = {
  [-1]: { bg: '#fdeaea', fg: RUST, icon: 'close-circle-outline' },
  0: { bg: '#fdf2d6', fg: '#8a5a00', icon: 'time-outline' },
  1: { bg: '#e7f7ee', fg: GREEN, icon: 'shield-checkmark-outline' },
  2: { bg: '#efe7fb', fg: '#7c3aed', icon: 'hammer-outline' },
  3: { bg: '#e6f0fd', fg: '#1d4ed8', icon: 'car-outline' },
  4: { bg: '#e7f7ee', fg: GREEN, icon: 'checkmark-circle-outline' },
};

/** The first match wins: "delivery failed" is cancelled, and "not delivered" is on the way. */
const PATTERNS: readonly (readonly [Stage, RegExp])[] = [
  [-1, /cancel|refund|return|reject|fail/],
  [3, /out for delivery|dispatch|courier|transit|shipped|shipping|on the way/],
  [3, /not deliver|undeliver/],
  [4, /deliver|complete|closed|collected|handed over|received/],
  [
    2,
    /process|making|\bmade\b|manufactur|craft|karigar|workshop|in progress|preparing|packing|ready/,
  ],
  [1, /confirm|accept|approved|paid|advance/],
];

const wordsOf = (value: unknown) => asText(value).replace(/[_-]+/g, ' ').trim();

/** Anything else, such as "pending" or "draft", counts as placed. */
export function stageOf(value: unknown): Stage {
  const text = wordsOf(value).toLowerCase();
  return PATTERNS.find(([, pattern]) => pattern.test(text))?.[0] ?? 0;
}

/** "out_for_delivery" becomes "Out for delivery". */
export function statusLabel(value: unknown): string {
  const text = wordsOf(value) || 'Pending';
  return capitalize(text);
}

export function orderStatus(order?: Fields | null): OrderStatus {
  const raw = firstText(order, 'status', 'order_status') || 'Pending';
  const stage = stageOf(raw);
  const cancelled = stage === -1;
  return {
    ...STAGE_STYLES[stage],
    raw,
    label: statusLabel(raw),
    stage,
    cancelled,
    done: stage === 4,
    pct: ((stage + 1) * 100) / STAGES.length,
    next: cancelled ? null : (STAGES[stage + 1] ?? null),
  };
}

export const orderDate = (value: unknown, withTime = false): string =>
  dateText(value, withTime ? 'dd MMM yyyy, hh:mm a' : 'dd MMM yyyy');

interface OrderFilter {
  key: string;
  label: string;
  match?: (status: OrderStatus) => boolean;
}

export const ORDER_TABS: readonly OrderFilter[] = [
  { key: 'all', label: 'All' },
  { key: 'active', label: 'Active', match: ({ cancelled, done }) => !cancelled && !done },
  { key: 'making', label: 'Being made', match: ({ stage }) => stage === 1 || stage === 2 },
  { key: 'shipped', label: 'On the way', match: ({ stage }) => stage === 3 },
  { key: 'delivered', label: 'Delivered', match: ({ done }) => done },
  { key: 'cancelled', label: 'Cancelled', match: ({ cancelled }) => cancelled },
];
