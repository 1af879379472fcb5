import { typedRoundSum } from '@/lib/text';
import { asFlag, asList, asNumber, asRecord, asText } from '@/net/reading';
import type { ApiResult } from '@/net/result';

export const EMI_AMOUNTS = [25_000, 50_000, 100_000, 250_000];

export const startAmount = (param: unknown) => (asNumber(param) > 0 ? asNumber(param) : 50_000);

/** Null below the smallest amount that banks finance. */
export function typedAmount(text: string) {
  const amount = asNumber(typedRoundSum(text));
  return amount >= 1000 ? Math.round(amount) : null;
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
