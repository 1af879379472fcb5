import { typedRoundSum } from '@/lib/text';
import { asFlag, asList, asNumber, asRecord, asText } from '@/net/reading';
import type { ApiResult } from '@/net/result';
import { roundTo } from '@/theme/money';

export const EMI_AMOUNTS = [25_000, 50_000, 100_000, 250_000];

export const startAmount = (param: unknown) => (asNumber(param) > 0 ? asNumber(param) : 50_000);

/**
 * Converts an amount typed in the display currency, which has this `factor`, to the store's base
 * currency. Null if it is below 1000 in both.
 */
export function typedAmount(text: string, factor: number) {
  const typed = asNumber(typedRoundSum(text));
  const amount = typed / factor;
  return Math.max(typed, amount) >= 1000 ? roundTo(amount, factor === 1 ? 0 : 4) : null;
}

export type EmiPlan = ReturnType<typeof readPlan>;

function readPlan(value: unknown) {
  const plan = asRecord(value);
  return {
    id: asText(plan.emi_id),
    bank: asText(plan.bank_name) || 'Other banks',
    months: asText(plan.tenure_months),
    noCost: asFlag(plan.no_cost),
    rate: asNumber(plan.interest_rate, null),
    monthly: asNumber(plan.monthly),
    total: asNumber(plan.total_payable),
    fee: asNumber(plan.processing_fee),
  };
}

/** The plans by bank, in the order of each bank's first plan. */
export function readBanks(response: ApiResult<'available' | 'emi_options'>) {
  const plans = asFlag(response.available) ? asList(response.emi_options, readPlan) : [];
  return [...new Set(plans.map(({ bank }) => bank))].map((name) => ({
    name,
    plans: plans.filter(({ bank }) => bank === name),
  }));
}
