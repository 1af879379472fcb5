import { readDate } from '@/lib/dates';
import { joined } from '@/lib/text';
import { readShopPiece, type PieceRecord } from '@/net/piece';
import { asFlag, asId, asRecord, asText, type Id } from '@/net/reading';

export interface ForYouItem {
  id: Id;
  from: string;
  sent_at: string;
  /** Empty while the customer hasn't seen it. */
  opened_at: string;
  note: string;
  /** Null when the piece is no longer offered. */
  product: PieceRecord | null;
  in_stock: boolean;
  action: string;
  action_at: string;
}

export const PICK_ACTIONS = [
  { key: 'hold', label: 'Hold', icon: 'hand-left-outline', requested: 'Hold requested' },
  { key: 'quote', label: 'Quotation', icon: 'document-text-outline', requested: 'Quotation asked' },
  { key: 'order', label: 'Order', icon: 'bag-check-outline', requested: 'Order requested' },
] as const;

export function readPick(value: unknown): ForYouItem | null {
  const pick = asRecord(value);
  const id = asId(pick.id);
  if (id === null) return null;
  return {
    id,
    from: asText(pick.from),
    sent_at: asText(pick.sent_at),
    opened_at: asText(pick.opened_at),
    note: asText(pick.note),
    product: readShopPiece(pick.product),
    in_stock: asFlag(pick.in_stock),
    action: asText(pick.action),
    action_at: asText(pick.action_at),
  };
}

/** In whole days of 24 hours; empty for a time that is missing or can't be parsed. */
export function ago(time: string, now = new Date()): string {
  const date = readDate(time);
  if (!date) return '';
  const days = Math.floor((now.getTime() - date.getTime()) / 86_400_000);
  return days <= 0 ? 'today' : days === 1 ? 'yesterday' : `${days} days ago`;
}

const withTime = (text: string, time: string) => joined(text, ago(time));

export const pickedLine = ({ from, sent_at }: ForYouItem) =>
  withTime(from ? `Picked by ${from}` : 'Picked for you', sent_at);

export const requestedLine = ({ action, action_at }: ForYouItem) =>
  withTime(PICK_ACTIONS.find(({ key }) => key === action)?.requested ?? 'Request sent', action_at);
