/**
 * One book for each trade account, shared by its logins. Every figure that the portal shows is
 * derived from it, so the screens agree. Times are milliseconds, amounts are whole units of the
 * account's currency, and lists are newest first.
 */
import type { Customer } from '../data/people';
import type { Piece } from '../data/pieces';

export const DAY = 86_400_000;
export const day = (at: number) => new Date(at).toISOString().slice(0, 10);
export const daysBetween = (from: number, to: number) => Math.floor((to - from) / DAY);
export const sumOf = <T>(items: readonly T[], value: (item: T) => number) =>
  items.reduce((sum, item) => sum + value(item), 0);

export interface Line {
  piece: Piece;
  pcs: number;
  amount: number;
}

export const STAGES = ['CAD', 'Casting', 'Filing', 'Setting', 'Polishing', 'Quality check'];

/** The making of one order line. */
export interface Job {
  id: number;
  no: string;
  started: number;
  /** When each of the `STAGES` was finished, as far as the job has come. */
  finished: number[];
  cad?: { at: number; decision: 'pending' | 'approve' | 'changes'; note: string };
}

export interface OrderLine extends Line {
  id: number;
  note: string;
  confirmed?: number;
  cancelled?: boolean;
  job?: Job;
  /** The invoice whose `lines` hold this very line. */
  invoice?: Invoice;
}

export interface Order {
  id: number;
  no: string;
  at: number;
  due: number;
  lines: OrderLine[];
}

export interface Quotation {
  id: number;
  no: string;
  at: number;
  /** The last day on which its prices hold. */
  due: number;
  lines: Line[];
}

interface Shipment {
  courier: string;
  tracking: string;
  dispatched: number;
  delivered?: number;
}

export interface Invoice {
  id: number;
  no: string;
  at: number;
  due: number;
  lines: Line[];
  /** Freight and insurance. */
  charges: number;
  /** The lines and the charges. */
  amount: number;
  /** Paid or credited so far, last at `settledAt`. */
  settled: number;
  settledAt?: number;
  shipment?: Shipment;
}

/** A credit note for returned pieces; its amount is positive. */
interface CreditNote {
  id: number;
  no: string;
  at: number;
  lines: Line[];
  amount: number;
  invoice: Invoice;
}

interface Payment {
  id: number;
  no: string;
  at: number;
  amount: number;
  /** Empty for an advance, which is set against no bill. */
  invoices: Invoice[];
}

/** Pieces sent on approval. */
interface Memo {
  no: string;
  at: number;
  lines: { piece: Piece; sent: number; returned: number; kept: number }[];
}

export interface Book {
  /** The account's first login, whose prices and address the documents carry. */
  owner: Customer;
  paymentDays: number;
  /** The last id given to a document or line of this book. */
  lastId: number;
  quotations: Quotation[];
  orders: Order[];
  invoices: Invoice[];
  returns: CreditNote[];
  payments: Payment[];
  memos: Memo[];
}

export const piecesIn = (lines: readonly Line[]) => sumOf(lines, ({ pcs }) => pcs);
export const valueOf = (lines: readonly Line[]) => sumOf(lines, ({ amount }) => amount);
export const activeLines = ({ lines }: Order) => lines.filter(({ cancelled }) => !cancelled);

export type LineState = 'not_started' | 'wip' | 'ready' | 'invoiced' | 'dispatched' | 'delivered';

export function invoiceState({ shipment }: Invoice) {
  if (!shipment) return 'invoiced';
  return shipment.delivered ? 'delivered' : 'dispatched';
}

export function lineState({ job, invoice }: OrderLine): LineState {
  if (invoice) return invoiceState(invoice);
  if (!job) return 'not_started';
  return job.finished.length < STAGES.length ? 'wip' : 'ready';
}
