import { createStore, type Store } from '@/lib/store';
import { getErpToken } from '@/net/erp/core';
import { firstText } from '@/net/reading';

import {
  loadMailAccounts,
  pickDefaultAccount,
  type MailAccount,
  type MailAccounts,
} from '../accounts';
import { loadMailSettings, type MailSettings } from '../settings';

export interface Sender {
  accounts: MailAccount[];
  /** "" until the accounts have loaded. */
  source: MailAccounts['source'] | '';
  account: MailAccount | null;
  smtp: MailSettings;
}

const UNKNOWN: Sender = { accounts: [], source: '', account: null, smtp: {} };
let newest = createStore(UNKNOWN);

/** The sender of a new mail. It starts as the last mail's, so that it shows at once. */
export function createSender(): Store<Sender> {
  // The last one may have been staff, whose accounts a customer can't use.
  newest = createStore(getErpToken() ? newest.get() : UNKNOWN);
  return newest;
}

/** Reloads a mail's sender in the background; returns a function that drops the pending results. */
export function refreshSender(sender: Store<Sender>): () => void {
  let isCurrent = true;
  void loadMailSettings().then((smtp) => isCurrent && sender.patch({ smtp }));
  void loadMailAccounts().then(async ({ accounts, source }) => {
    // A newer mail may have changed the default; this one then keeps its account.
    const kept = sender === newest ? null : sender.get().account;
    const account = kept ?? (await pickDefaultAccount(accounts));
    if (isCurrent) sender.patch({ accounts, source, account });
  });
  return () => void (isCurrent = false);
}

export const deviceAddress = (smtp: MailSettings) => firstText(smtp, 'from', 'user');
