/** The customers picked last on this device, newest first. */
import { userHash, type SavedRecord } from '@/context/access/savedRecords';
import { createStore } from '@/lib/store';
import { asList, type Id } from '@/net/reading';
import { deviceStorage } from '@/platform/deviceStorage';

import { readCustomer, type ExhibitionCustomer } from './customer';

const MAX_RECENT = 8;

type RecentCustomer = ExhibitionCustomer & SavedRecord;

/**
 * Ids are compared as strings, so 7 and "7" count as the same customer.
 */
const without = (id: Id, customers: RecentCustomer[]) =>
  customers.filter((customer) => String(customer.id) !== String(id));

export function createRecentCustomers() {
  const stored = deviceStorage.recentCustomers;
  const list = createStore<RecentCustomer[]>([]);

  /** Changes the shown list at once, then the stored one, which can differ from it. */
  async function change(apply: (customers: RecentCustomer[]) => RecentCustomer[]) {
    // `apply` serves twice, on the shown list and on the stored items, so it must build a new list
    // from whatever it receives and change nothing else. If the update gives nothing back, the
    // list set here stays.
    list.set(apply(list.get()));
    const saved = await stored.update((items) => apply(asList(items, readCustomer)));
    if (saved) list.set(saved);
  }

  return {
    list,
    load: async () => list.set(asList(await stored.read(), readCustomer)),
    // Taking the customer out before putting it in front keeps one entry per id: picking B from
    // [A, B, C] gives [B, A, C]. With eight others, the slice drops the oldest.
    add: (customer: ExhibitionCustomer) =>
      change((others) =>
        [{ ...customer, savedBy: userHash() }, ...without(customer.id, others)].slice(
          0,
          MAX_RECENT,
        ),
      ),
    removeRecent: (id: Id) => change((customers) => without(id, customers)),
    clear() {
      list.set([]);
      return stored.remove();
    },
  };
}
