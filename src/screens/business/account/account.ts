/** Parsing and rules of the account screen. */
import { addDays, parseDay, toDay } from '@/lib/dates';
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

import { readTotals } from '../kit/purchases';
import { TINT } from '../kit/tints';

export const PERIODS = [
  ['', 'All time'],
  ['30', 'Last 30 days'],
  ['90', 'Last 90 days'],
  ['ytd', 'This year'],
  ['365', 'Last 12 months'],
  ['custom', 'Custom'],
] as const;
export type Period = (typeof PERIODS)[number][0];

const completeDay = (text: string) => (/^\d{4}-\d\d-\d\d$/.test(text) ? text : '');

const dayAfter = (day: string, count: number) => toDay(addDays(parseDay(day) ?? new Date(), count));

/** Today, or tomorrow if the house already has it, as it does when it is evening in America. */
const latestDay = (today: string, houseDay: string) =>
  houseDay === dayAfter(today, 1) ? houseDay : today;

/** `houseDay` is the current day where the house is, if known. */
export function rangeDates(
  period: Period,
  customFrom: string,
  customTo: string,
  today: string,
  houseDay = '',
) {
  if (period === 'custom') return { from: completeDay(customFrom), to: completeDay(customTo) };
  if (!period) return { from: '', to: '' };
  const from = period === 'ytd' ? `${today.slice(0, 4)}-01-01` : dayAfter(today, -period);
  return { from, to: latestDay(today, houseDay) };
}

const AGES = [
  { key: 'not_due', label: 'Not due', tint: TINT.green },
  { key: 'd0_30', label: '0–30 days', tint: '#16b6d4' },
  { key: 'd31_60', label: '31–60', tint: TINT.amber },
  { key: 'd61_90', label: '61–90', tint: '#f97316' },
  { key: 'd90p', label: '90+ days', tint: TINT.red },
];

function readBill(value: unknown) {
  const bill = asRecord(value);
  return {
    no: firstText(bill, 'bill_no', 'voucher_no'),
    due: asText(bill.due_date),
    amount: asNumber(bill.amount),
    settled: asNumber(bill.settled),
    outstanding: asNumber(bill.outstanding),
    daysOverdue: asNumber(bill.days_past_due),
  };
}

function readOutstanding({ total, overdue, symbol, bills, buckets }: Fields) {
  return {
    total: asNumber(total),
    overdue: asNumber(overdue),
    symbol: asText(symbol),
    bills: asList(bills, readBill),
    ages: buckets
      ? AGES.map((age) => ({ ...age, amount: Math.round(asNumber(asRecord(buckets)[age.key])) }))
      : null,
  };
}
export type BizOutstanding = ReturnType<typeof readOutstanding>;

/** The amounts stay text, because the CSV carries them exactly as the server sent them. */
function readEntry(value: unknown) {
  const { date, type, particulars, debit, credit, balance } = asRecord(value);
  return {
    date: asText(date),
    type: asText(type),
    particulars: asText(particulars),
    debit: asText(debit),
    credit: asText(credit),
    balance: asText(balance),
  };
}

export function readStatement({ from, to, opening, closing, rows }: Fields) {
  return {
    from: asText(from),
    to: asText(to),
    opening: asNumber(opening),
    closing: asNumber(closing),
    rows: asList(rows, readEntry),
  };
}
export type BizStatement = ReturnType<typeof readStatement>;

/** `to` is the last day that was asked for; empty for the current one. */
export function readAccount(response: Fields, to: string, houseDay = '') {
  const outstanding = readOutstanding(asRecord(response.outstanding));
  const statement = response.statement ? readStatement(asRecord(response.statement)) : null;
  // The closing balance of a past period isn't what the customer owes today.
  const isCurrent = !to || to >= latestDay(toDay(new Date()), houseDay);
  const netOwed = statement && isCurrent ? statement.closing : null;
  return {
    roleLimited: asFlag(response.role_limited),
    outstanding,
    statement,
    // A statement without a last day ends on the house's current one.
    houseDay: (!to && statement?.to) || houseDay,
    netOwed,
    unadjustedCredit: response.outstanding && netOwed !== null ? outstanding.total - netOwed : 0,
  };
}
export type Account = ReturnType<typeof readAccount>;

export function readYearPurchases(response: Fields) {
  if (response.success !== true || isNo(response.has_ledger)) return null;
  return {
    year: asText(response.year),
    categories: readTotals(response.by_category),
    topDesigns: readTotals(response.top_designs).slice(0, 8),
  };
}
export type YearPurchases = NonNullable<ReturnType<typeof readYearPurchases>>;

export const readYearInvoiced = ({ success, year, kpis }: Fields) =>
  success === true && kpis
    ? { year: asText(year), amount: asNumber(asRecord(kpis).invoiced) }
    : null;

/** The report's total includes freight and other charges; the categories hold only the goods. */
export function yearTotals(
  { year, categories }: YearPurchases,
  report: ReturnType<typeof readYearInvoiced>,
) {
  const goods = categories.reduce((sum, { amount }) => sum + amount, 0);
  const invoiced = report?.year === year ? report.amount : goods;
  return {
    year,
    invoiced,
    pieces: categories.reduce((sum, { pcs }) => sum + pcs, 0),
    charges: invoiced - goods > 0.5 ? invoiced - goods : 0,
  };
}
export type YearTotals = ReturnType<typeof yearTotals>;

/** Refuses commas, which can separate thousands or decimals. */
export function isValidAmount(typed: string): boolean {
  const text = typed.trim();
  return /^\d+(\.\d+)?$/.test(text) && Number.isFinite(+text) && +text > 0;
}
