import type { MyStatus } from '@/screens/care';
import { groupNumber } from '@/theme/money';

export type AccountSummary = ReturnType<typeof summaryOf>;

/** The amounts stay in the ledger's own currency; null where the server sent none. */
export function summaryOf(status: MyStatus | null | undefined) {
  const amounts = status?.outstanding ?? status?.money;
  const format = (amount: number | null | undefined) =>
    amount == null
      ? null
      : (amounts?.currency ?? '') + groupNumber(amount, { decimals: 2, fixed: true });
  return {
    balance: format(amounts?.total ?? amounts?.outstanding),
    overdue: format(amounts?.overdue),
    notDue: format(amounts?.not_due),
    isOverdue: (amounts?.overdue ?? 0) > 0,
  };
}
