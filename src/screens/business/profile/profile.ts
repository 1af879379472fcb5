import {
  asFlag,
  asNumber,
  asRecord,
  asText,
  isNo,
  numbers,
  texts,
  type Fields,
} from '@/net/reading';
import { messageOf } from '@/net/result';

function readBusiness(response: Fields) {
  const { ledger, terms, activity, role } = response;
  const stored = asRecord(response.fields);
  return {
    mayChange: role === 'owner' || role === 'accounts',
    pendingUpdates: asNumber(response.pending_updates),
    ...texts(ledger, 'name', 'customer_code', 'since'),
    kycVerified: asFlag(asRecord(ledger).kyc_verified),
    terms: {
      ...texts(terms, 'currency', 'salesman', 'certificate_company'),
      ...numbers(terms, 'payment_days'),
    },
    activity: activity ? texts(activity, 'invoices', 'first_invoice', 'last_invoice') : null,
    details: Object.entries(asRecord(response.labels)).map(([key, label]) => ({
      key,
      label: asText(label) || key,
      value: asText(stored[key]),
    })),
  };
}
export type BusinessProfile = ReturnType<typeof readBusiness>;

/** A failure is returned as data, because the screen's login links stay usable. */
export function readProfile(response: Fields): { failure?: string; business?: BusinessProfile } {
  if (response.success !== true) {
    return { failure: messageOf(response, 'Could not load your business details.') };
  }
  return isNo(response.has_ledger) ? {} : { business: readBusiness(response) };
}

export type Edits = Readonly<Record<string, string>>;

export interface ProfileChangeRequest {
  changes: Partial<Edits>;
  note: string;
}
