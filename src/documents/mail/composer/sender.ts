import { createStore } from '@/lib/store';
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
/** Outlives a composer, so that the next one opens with its sender already shown. */
export const sender = createStore(UNKNOWN);

/** Reloads the sender in the background; returns a function that drops the pending results. */
export function refreshSender(): () => void {
  let isCurrent = true;
  // The last one may have been staff, whose accounts a customer can't use.
  if (!getErpToken()) sender.set(UNKNOWN);
  void loadMailSettings().then((smtp) => isCurrent && sender.patch({ smtp }));
  void loadMailAccounts().then(async ({ accounts, source }) => {
    const account = await pickDefaultAccount(accounts);
    if (isCurrent) sender.patch({ accounts, source, account });
  });
  return () => void (isCurrent = false);
}

export const deviceAddress = (smtp: MailSettings) => firstText(smtp, 'from', 'user');
