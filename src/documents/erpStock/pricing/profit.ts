/** What a net price leaves over cost. Here "GP" is the gross profit. */
import { joined } from '@/lib/text';
import { asNumber, firstText, type Fields } from '@/net/reading';

import { numOrNull, pos, roundHalfUp } from './numbers';
import { printAmount } from '../../format';

/** The share of the net price from which a profit is on target. */
export const GP_TARGET_PCT = 25;

export interface GpResult {
  net: number;
  cost: number;
  amt: number;
  /** Percent of the net price. */
  pct: number;
  /** Percent of the cost. */
  markup: number;
  below: boolean;
  /** Totals only: how many lines had a cost, and how many had none. */
  lines?: number;
  missing?: number;
}

export interface ProfitLine {
  net?: unknown;
  cost?: unknown;
  qty?: unknown;
}

/** Null without a net price or a cost. */
export function gpOf(netPrice: unknown, itemCost: unknown): GpResult | null {
  const net = numOrNull(netPrice);
  const cost = pos(itemCost);
  if (net === null || cost === null) return null;
  const amt = roundHalfUp(net - cost, 2);
  const pct = net > 0 ? roundHalfUp((amt / net) * 100, 1) : amt < 0 ? -100 : 0;
  return { net, cost, amt, pct, markup: roundHalfUp((amt / cost) * 100, 1), below: net < cost };
}

/** Lines without a cost are left out of both sums. */
export function gpTotals(lines: readonly ProfitLine[] = []): GpResult | null {
  const counted = lines.filter(({ cost }) => pos(cost));
  const total = (field: 'net' | 'cost') =>
    counted.reduce((sum, line) => sum + asNumber(line[field]) * (asNumber(line.qty) || 1), 0);
  const figures = gpOf(total('net'), total('cost'));
  return figures && { ...figures, lines: counted.length, missing: lines.length - counted.length };
}

export const costOfRow = (row?: Fields | null) => pos(row?.cost);

/** "-$1,250". */
export const profitAmount = (amount: number, sym = '$') =>
  printAmount(Math.round(amount), sym, { decimals: 0 });

export function gpText(
  g: GpResult | null | undefined,
  { withCost = true, sym = '$' } = {},
): string {
  if (!g) return '';
  return joined(
    withCost && `Cost ${profitAmount(g.cost, sym)}`,
    `Profit ${profitAmount(g.amt, sym)} (${g.pct}%)`,
    g.below && 'Below cost',
  );
}

export function gpColor(g: GpResult | null | undefined): string {
  if (!g) return '#64748b';
  if (g.amt < 0) return '#dc2626';
  return g.pct < GP_TARGET_PCT ? '#d97706' : '#16a34a';
}

const OTHER_CURRENCY = /THB|฿|INR|₹|EUR|€|GBP|£|HK|AED|SGD|JPY|¥|CNY|RMB/i;

/** Costs are in US dollars, so only such a document has a profit. No currency means dollars. */
export function isUsdDoc(doc?: Fields | null): boolean {
  const text =
    `${firstText(doc, 'currency_symbol')} ${firstText(doc, 'currency_name', 'currency')}`.trim();
  return !text || (!OTHER_CURRENCY.test(text) && /\$|USD|dollar/i.test(text));
}
