/** The customer's account summary, from `api.myStatus()`. */
import { asNumber, asRecord, asText, type Fields } from '@/net/reading';

/** In the ledger's own currency; null where the server sent no amount. */
export interface LedgerAmounts {
  outstanding: number | null;
  total: number | null;
  overdue: number | null;
  not_due: number | null;
  /** The ledger's currency symbol; empty when the server sent none. */
  currency: string;
}

export interface MyStatus {
  customer: { name: string };
  /** The tier is empty when the customer has none. */
  membership: { tier: string };
  counts: { open_requests: number; open_documents: number };
  money: LedgerAmounts | null;
  /** Some servers send the amounts under this name instead. */
  outstanding: LedgerAmounts | null;
}

function readAmounts(value: unknown): LedgerAmounts | null {
  if (typeof value !== 'object' || value === null) return null;
  const { outstanding, total, overdue, not_due, currency } = asRecord(value);
  return {
    outstanding: asNumber(outstanding, null),
    total: asNumber(total, null),
    overdue: asNumber(overdue, null),
    not_due: asNumber(not_due, null),
    currency: asText(currency),
  };
}

/** Null unless the response reports success. */
export function readMyStatus(response: unknown): MyStatus | null {
  const { success, customer, membership, counts, money, outstanding }: Fields = asRecord(response);
  if (success !== true) return null;
  const tier = asText(asRecord(membership).tier);
  const { open_requests, open_documents } = asRecord(counts);
  return {
    customer: { name: asText(asRecord(customer).name) },
    membership: { tier: tier === 'none' ? '' : tier },
    counts: { open_requests: asNumber(open_requests), open_documents: asNumber(open_documents) },
    money: readAmounts(money),
    outstanding: readAmounts(outstanding),
  };
}
