/*
 * Defines the request data and the texts made from it. Raw values, from the route parameters or
 * the server, pass through readPrefill or readRequest first and come out with plain strings, so
 * the screens can test for empty text instead of missing fields. The other helpers turn kinds,
 * statuses, times and the account summary into icons, badges and lines.
 */
import { dateText } from '@/lib/dates';
import { joined } from '@/lib/text';
import { asRecord, asText } from '@/net/reading';
import { groupNumber } from '@/theme/money';
import type { IconName } from '@/ui/Icon';

import type { MyStatus } from '../myStatus';
import { DONE, LATE, NEUTRAL } from '../tints';

/** Fills the request form. A kind without a chip, such as "ledger", is still sent. */
export type RequestPrefill = { kind?: string; subject?: string; body?: string };

export interface CustomerRequest extends Required<RequestPrefill> {
  id: string;
  status: string;
  created_at: string;
  answer: string;
  answered_at: string;
}

/**
 * Kept apart because it is both the last chip and the source of the icon for an unknown kind.
 */
const OTHER = { key: 'other', label: 'Something else', icon: 'ellipsis-horizontal' } as const;

export const REQUEST_KINDS: readonly { key: string; label: string; icon: IconName }[] = [
  { key: 'quotation', label: 'Need a quotation', icon: 'document-text-outline' },
  { key: 'price', label: 'Ask for a rate', icon: 'pricetag-outline' },
  { key: 'appointment', label: 'Visit / timing', icon: 'calendar-outline' },
  { key: 'order', label: 'About my order', icon: 'cube-outline' },
  { key: 'support', label: 'Need help', icon: 'help-buoy-outline' },
  { key: 'callback', label: 'Call back', icon: 'call-outline' },
  OTHER,
];

const REQUEST_STATUS = new Map([
  ['new', { text: 'Sent', color: '#f59e0b' }],
  ['working', { text: 'Viewing', color: '#0ea5e9' }],
  ['answered', { text: 'Answered', color: DONE }],
  ['declined', { text: 'Declined', color: LATE }],
]);

export const kindIcon = (kind: string) =>
  (REQUEST_KINDS.find(({ key }) => key === kind) ?? OTHER).icon;
/**
 * A status outside the map is shown by its own name in the neutral colour.
 */
export const statusBadge = (status: string) =>
  REQUEST_STATUS.get(status) ?? { text: status, color: NEUTRAL };
export const when = (time: string) => dateText(time, 'dd MMM, HH:mm');

export function readPrefill(value: unknown): Required<RequestPrefill> {
  const { kind, subject, body } = asRecord(value);
  return { kind: asText(kind), subject: asText(subject), body: asText(body) };
}

/**
 * readPrefill supplies kind, subject and body, so the form and the list read them alike. A value
 * that is not an object gives null.
 */
export function readRequest(value: unknown): CustomerRequest | null {
  if (typeof value !== 'object' || value === null) return null;
  const { id, status, created_at, answer, answered_at } = asRecord(value);
  return {
    ...readPrefill(value),
    id: asText(id),
    status: asText(status),
    created_at: asText(created_at),
    answer: asText(answer),
    answered_at: asText(answered_at),
  };
}

/** "GOLD · 1 open · 2 document". */
export const summaryLine = ({ membership, counts }: MyStatus) =>
  joined(
    membership.tier.toUpperCase(),
    counts.open_requests ? `${counts.open_requests} open` : 'nothing pending',
    counts.open_documents ? `${counts.open_documents} document` : '',
  );

/** In the ledger's currency, which is not the one chosen for the shop's prices. */
export function outstandingLine({ money }: MyStatus): string {
  // A null total means unknown and gives no line, while 150000 in ₹ gives "Outstanding ₹1,50,000".
  if (!money || money.outstanding === null) return '';
  return `Outstanding ${money.currency}${groupNumber(money.outstanding, { indian: true })}`;
}
