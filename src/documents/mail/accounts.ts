import { erpapi, getErpToken } from '@/net/erp';
import {
  asFlag,
  asId,
  asList,
  asRecord,
  asText,
  firstFilled,
  firstText,
  type Id,
  isNo,
} from '@/net/reading';
import { deviceStorage } from '@/platform/deviceStorage';

/** One of the firm's sending accounts, which administrators set up on the ERP server. */
export interface MailAccount {
  id: Id;
  label: string;
  email: string;
  from_name: string;
  reply_to: string;
  signature: string;
  is_default: boolean;
  can_send: boolean;
}

export interface MailAccounts {
  accounts: MailAccount[];
  source: 'cache' | 'server' | 'none';
  error: string;
}

const FRESH_MS = 600_000;

/** Null for an account that can't send. */
function readAccount(value: unknown): MailAccount | null {
  const record = asRecord(value);
  const email = firstText(record, 'email', 'from', 'user');
  if (!email || isNo(record.can_send)) return null;
  return {
    id: asId(firstFilled(record, 'id', 'account_id', 'email')) ?? '',
    label: firstText(record, 'label', 'name', 'from_name', 'email'),
    email,
    from_name: firstText(record, 'from_name', 'name'),
    reply_to: firstText(record, 'reply_to'),
    signature: firstText(record, 'signature'),
    is_default: asFlag(record.is_default) || asFlag(record.default),
    can_send: true,
  };
}

/** Only staff can send from the cached accounts, which outlive their session. */
async function readCache() {
  if (!getErpToken()) return { accounts: [], isFresh: false };
  const { at, accounts } = asRecord(await deviceStorage.mailAccounts.read());
  return {
    accounts: asList(accounts, readAccount),
    isFresh: Array.isArray(accounts) && typeof at === 'number' && Date.now() - at < FRESH_MS,
  };
}

/** Never rejects: when the server gives no list, a cached one of any age is used. */
export async function loadMailAccounts({ force = false } = {}): Promise<MailAccounts> {
  if (!force) {
    const { accounts, isFresh } = await readCache();
    if (isFresh) return { accounts, source: 'cache', error: '' };
  }

  const response = asRecord(await erpapi.erpMailAccounts());
  const list = response.accounts || response.rows || response.data;
  if (!Array.isArray(list)) {
    const { accounts } = await readCache();
    return accounts.length
      ? { accounts, source: 'cache', error: '' }
      : { accounts, source: 'none', error: firstText(response, 'error', 'message') };
  }

  const accounts = asList(list, readAccount);
  await deviceStorage.mailAccounts.write({ at: Date.now(), accounts });
  return { accounts, source: 'server', error: '' };
}

/** The account chosen last, else the firm's default, else the first. */
export async function pickDefaultAccount(
  accounts: readonly MailAccount[],
): Promise<MailAccount | null> {
  const remembered = await deviceStorage.mailAccountPick.read();
  return (
    accounts.find(({ id }) => String(id) === remembered) ??
    accounts.find((account) => account.is_default) ??
    accounts[0] ??
    null
  );
}

export const rememberAccount = (account?: MailAccount | null) =>
  deviceStorage.mailAccountPick.write(asText(account?.id || ''));

export function fromLine(account?: MailAccount | null): string {
  if (!account) return '';
  return account.from_name ? `${account.from_name} <${account.email}>` : account.email;
}
