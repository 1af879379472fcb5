/**
 * Which of a stock row's many fields is its price or cost, and the user's own price rule. Here
 * "GP" is the general price, the list price.
 */
import { COMPANY_CODE } from '@/config';
import { getMyPricing } from '@/net/erp/user';
import { asNumber, asText, firstText, type Fields } from '@/net/reading';
import { DOC_CURRENCY_SYMBOLS } from '@/theme/currencySymbols';

import { dec, grp, numOrNull, pos, roundHalfUp, roundUpToHundred } from './numbers';

/** A stock item as the ERP sends it. */
export type ErpStockRow = Fields;
type Row = ErpStockRow | null | undefined;

const PRICE_FIELDS = [
  'general_price',
  'price',
  'pricecode',
  'price_code',
  'gp',
  'rate',
  'po_rate',
  'approval_rate',
  'sale_price',
  'amount',
  'total',
];
const APPROVAL_FIELDS = ['consignment_price', 'co_rate'];
const UNROUNDED_FIELDS = [
  'gp_amt',
  'gp_amount',
  'general_price_raw',
  'general_price',
  'net_price',
  'amount',
];
const COST_FIELDS = [
  'cost',
  'item_cost',
  'cost_price',
  'total_cost',
  'jewellery_amount',
  'jewellery_cost',
  'jewellery_total',
  'purchase_cost',
  'net_cost',
];
const PART_GROUPS = [
  ['diamond_amount', 'diamond_cost', 'diamond_total'],
  ['stone_amount', 'stone_cost', 'stone_total'],
  ['gold_amount', 'gold_cost', 'metal_amount', 'metal_cost'],
  ['chain_amount', 'chain_cost'],
  ['labour_amount', 'labour_cost', 'labour_total', 'labour'],
];

/** The numeric values of these fields; each field is tried in all rows before the next. */
const numbersIn = (rows: readonly Row[], fields: readonly string[]) =>
  fields.flatMap((field) => rows.flatMap((row) => numOrNull(row?.[field]) ?? []));

const firstPositive = (row: Row, fields: readonly string[]) =>
  numbersIn([row], fields).find((value) => value > 0) ?? null;

export const rowPrice = (row: Row) => firstPositive(row, PRICE_FIELDS);

export const approvalPrice = (row: Row) => firstPositive(row, APPROVAL_FIELDS);

export const rowSym = (row: Row): string =>
  asText(row?.currency_symbol) ||
  DOC_CURRENCY_SYMBOLS[firstText(row, 'currency_code', 'currency').toUpperCase()] ||
  '$';

const partsSum = (...rows: Row[]) =>
  pos(PART_GROUPS.reduce((sum, fields) => sum + (numbersIn(rows, fields)[0] ?? 0), 0));

/** A cost field, else the sum of the parts' costs. */
export const itemCostOf = (...rows: Row[]): number | null =>
  numbersIn(rows, COST_FIELDS).find((value) => value !== 0) ?? partsSum(...rows);

/** Finds the exact figure behind a price rounded up to hundreds, so that it isn't rounded twice. */
export function gpBase<Price>(row: Row, price: Price): Price | number {
  const rounded = pos(price);
  if (!rounded || rounded % 100 !== 0) return price;
  const candidates = [partsSum(row) ?? 0, ...numbersIn([row], UNROUNDED_FIELDS)];
  return (
    candidates.find(
      (value) => value > 0 && value < rounded && roundUpToHundred(value) === rounded,
    ) ?? price
  );
}

/** In a component, pass the `pricing` of `useMyPricingReady`, here and below. */
export function applyMyPricing(value: unknown, noMultiplier = false, pricing = getMyPricing()) {
  const discounted = asNumber(value) * (1 - pricing.discount_pct / 100);
  return noMultiplier ? discounted : discounted * (pricing.gp_multiplier || 1);
}

const roundPrice = (value: number) =>
  COMPANY_CODE.toUpperCase() === 'VELMORA' ? roundHalfUp(value, 2) : roundUpToHundred(value);

/** The user's price. Returns anything but a positive number unchanged. */
export function myGp<Value>(value: Value, pricing = getMyPricing()): Value | number {
  if (pos(value)) return roundPrice(applyMyPricing(value, false, pricing));
  return Number(value) === 0 ? 0 : value;
}

export function gpTxt(value: unknown, sym = '$', noMultiplier = false, pricing = getMyPricing()) {
  return value == null ? '—' : sym + grp(roundPrice(applyMyPricing(value, noMultiplier, pricing)));
}

/** The general price with the user's rule, or "—". */
export const generalPriceTxt = (row: Row, noMultiplier = false, pricing = getMyPricing()) =>
  gpTxt(gpBase(row, rowPrice(row)), rowSym(row), noMultiplier, pricing);

/** `rawPrice` shows the row's `price` without the user's rule. */
export function headlinePrice(
  row: Row,
  rawPrice: boolean,
  noMultiplier = false,
  pricing = getMyPricing(),
): string {
  const asSent = rowSym(row) + dec(row?.price);
  if (rawPrice) return asSent;
  if (approvalPrice(row)) return gpTxt(approvalPrice(row), rowSym(row), noMultiplier, pricing);
  if (rowPrice(row)) return generalPriceTxt(row, noMultiplier, pricing);
  return row?.price !== undefined || row?.general_price !== undefined ? asSent : '—';
}

export const cardPriceTxt = (row: Row, noMultiplier = false, pricing = getMyPricing()) =>
  headlinePrice(row, false, noMultiplier, pricing);
