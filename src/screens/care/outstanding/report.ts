/** What a customer owes, in the ledger's currency. */
import { slashDate } from '@/lib/dates';
import {
  asFlag,
  asList,
  asNumber,
  asRecord,
  asText,
  firstText,
  isNo,
  type Fields,
} from '@/net/reading';
import { groupNumber } from '@/theme/money';

import type { LedgerAmounts } from '../myStatus';
import { OVERDUE, SETTLED } from '../tints';

/**
 * The keys double as the bucket names read from the server. as const keeps them as literal types,
 * so AgeBuckets follows when a row is added or removed.
 */
export const AGE_BUCKET_ROWS = [
  { key: 'not_due', label: 'Not due', tint: SETTLED },
  { key: 'b0_30', label: '0–30 days', tint: '#16b6d4' },
  { key: 'b31_60', label: '31–60', tint: '#de8d2a' },
  { key: 'b61_90', label: '61–90', tint: '#f97316' },
  { key: 'b90p', label: '90+', tint: OVERDUE },
] as const;

export type AgeBuckets = Record<(typeof AGE_BUCKET_ROWS)[number]['key'], number>;

export interface OutstandingBill {
  id: string;
  number: string;
  voucher_date: string;
  due_date: string;
  bill_amount: number;
  settled_amount: number;
  settled_on: string;
  outstanding_amount: number;
  is_overdue: boolean;
  days_past_due: number;
  age_bucket: string;
}

export interface OutstandingReport {
  /** Empty when the server sent none. */
  symbol: string;
  as_of: string;
  bill_rows: OutstandingBill[];
  /**
   * null means the server gave no readable figure, which lets balanceOf fall back to the account
   * summary for the total and the overdue amount; a 0 is a real figure and is kept.
   */
  totals: {
    total_outstanding: number | null;
    overdue_amount: number | null;
    not_due_amount: number | null;
    oldest_days: number;
    buckets: AgeBuckets;
  };
  bills_truncated: boolean;
}

/** A bill without a readable amount is neither pending nor settled, and is dropped. */
function readBill(value: unknown, index: number): OutstandingBill[] {
  const bill = asRecord(value);
  // An explicit null means nothing is left to pay and reads as 0, while a missing amount gives
  // null and drops the bill on the next line.
  const due = bill.outstanding_amount === null ? 0 : asNumber(bill.outstanding_amount, null);
  if (due === null) return [];
  const is_overdue = asFlag(bill.is_overdue);
  // index is the bill's place in the server's list, counted before unreadable bills are dropped,
  // so the fallback ids stay distinct from one another. An overdue bill without an age_bucket goes
  // into b0_30, any other into not_due.
  return [
    {
      id: asText(bill.id) || `#${index}`,
      number: firstText(bill, 'voucher_no', 'bill_no') || '—',
      voucher_date: asText(bill.voucher_date),
      due_date: asText(bill.due_date),
      bill_amount: asNumber(bill.bill_amount),
      settled_amount: asNumber(bill.settled_amount),
      settled_on: asText(bill.settled_on),
      outstanding_amount: due,
      is_overdue,
      days_past_due: Math.round(asNumber(bill.days_past_due)),
      age_bucket: asText(bill.age_bucket) || (is_overdue ? 'b0_30' : 'not_due'),
    },
  ];
}

const readBills = (value: unknown) => asList(value).flatMap(readBill);
/**
 * Fills in every key of AGE_BUCKET_ROWS, so a bucket without bills is still present.
 */
const bucketsBy = (amountOf: (key: string) => number) =>
  Object.fromEntries(AGE_BUCKET_ROWS.map(({ key }) => [key, amountOf(key)])) as AgeBuckets;

function readReport(rep: Fields): OutstandingReport {
  const totals = asRecord(rep.totals);
  return {
    symbol: asText(rep.symbol),
    as_of: asText(rep.as_of),
    bill_rows: readBills(rep.bill_rows),
    totals: {
      total_outstanding: asNumber(totals.total_outstanding, null),
      overdue_amount: asNumber(totals.overdue_amount, null),
      not_due_amount: asNumber(totals.not_due_amount, null),
      oldest_days: Math.round(asNumber(totals.oldest_days)),
      buckets: bucketsBy((key) => asNumber(asRecord(totals.buckets)[key])),
    },
    bills_truncated: asFlag(rep.bills_truncated),
  };
}

/** The server sends either a ready report or only the bills. */
export function asReport(value: unknown): OutstandingReport | null {
  const response = asRecord(value);
  if (response.success !== true) return null;
  if (response.rep) {
    const report = readReport(asRecord(response.rep));
    return { ...report, symbol: report.symbol || asText(response.currency) };
  }
  if (isNo(response.money_visible) || !Array.isArray(response.bills)) return null;

  const bills = readBills(response.bills);
  // Credits are negative and lower the totals, but the buckets take pending bills alone. A bill
  // with an age_bucket outside the known keys counts in the totals and in no bucket.
  const sum = (counts: (bill: OutstandingBill) => boolean) =>
    bills.filter(counts).reduce((total, bill) => total + bill.outstanding_amount, 0);
  return {
    symbol: asText(response.currency),
    as_of: asText(response.as_of),
    bill_rows: bills,
    totals: {
      total_outstanding: sum(() => true),
      overdue_amount: sum((bill) => bill.is_overdue),
      not_due_amount: sum((bill) => !bill.is_overdue),
      oldest_days: 0,
      buckets: bucketsBy((key) => sum((bill) => isPending(bill) && bill.age_bucket === key)),
    },
    bills_truncated: false,
  };
}

export const isPending = (bill: OutstandingBill) => bill.outstanding_amount > 0;

/**
 * Dates are compared as text, so they need a form such as 2025-03-01 whose text order is its time
 * order. For 2025-03-01 against 2025-01-15 the comparator gives 0 − 1 = −1, putting the later one
 * first. Equal dates keep their order, and the copy leaves the caller's array untouched.
 */
export const newestFirst = <T>(items: readonly T[], dateOf: (item: T) => string) =>
  [...items].sort((a, b) => Number(dateOf(a) < dateOf(b)) - Number(dateOf(a) > dateOf(b)));

export const settledBills = (bills: readonly OutstandingBill[]) =>
  newestFirst(
    bills.filter((bill) => !isPending(bill)),
    (bill) => bill.settled_on || bill.voucher_date,
  );

export const amountText = (symbol: string, amount: number) =>
  symbol + groupNumber(amount, { decimals: 2, fixed: true });

/** "05/03/2025". */
export const dayText = (date: string) => slashDate(date) || '—';

/** The headline figures, taken from the account summary where the report lacks them. */
export function balanceOf(report: OutstandingReport | null, status: LedgerAmounts | null) {
  const symbol = report?.symbol || status?.currency || '';
  // ?? keeps a total of 0 from the report, where || would pass on to the summary; the symbol above
  // uses || because an empty one should be replaced.
  const total = report?.totals.total_outstanding ?? status?.outstanding ?? null;
  const overdue = report?.totals.overdue_amount ?? status?.overdue ?? 0;
  if (total === null) return { symbol, total, remark: NOT_FETCHED };
  return { symbol, total, remark: remarkOn(total, overdue, symbol) };
}

const NOT_FETCHED = 'We could not fetch this just now. Pull down to try again.';

/**
 * The order matters: a total of 0 or less ends it before overdue is looked at, so a credit balance
 * never mentions late bills. A total of 150000 with 20000 overdue gives "₹20,000.00 of it is past
 * its due date".
 */
function remarkOn(total: number, overdue: number, symbol: string) {
  if (total <= 0) return 'You have nothing outstanding.';
  if (overdue <= 0) return 'Nothing is past its due date';
  return `${amountText(symbol, overdue)} of it is past its due date`;
}
