import type { MailAccount } from '../accounts';

export interface MailForm {
  to: string;
  cc: string;
  subject: string;
  body: string;
  /** Instructions for the AI draft. */
  hint: string;
}

const ADDRESS = /^[^\s@,;]+@[^\s@,;]+\.[^\s@,;]{2,}$/;

const addressesIn = (field: string) => field.split(/[,;\s]+/).filter(Boolean);

/** Why the mail can't go to the preview, or "". */
export function formError({ to, cc, subject }: Pick<MailForm, 'to' | 'cc' | 'subject'>): string {
  const recipients = addressesIn(to);
  if (!recipients.length) return 'Enter the recipient e-mail.';
  const bad = [...recipients, ...addressesIn(cc)].find((address) => !ADDRESS.test(address));
  if (bad) return `This does not look like an address: ${bad}`;
  return subject.trim() ? '' : 'Enter a subject.';
}

type Signer = Pick<MailAccount, 'signature'> | null;

export function addSignature(body: string, account: Signer): string {
  if (!account?.signature) return body;
  const text = body.trimEnd();
  return text.includes(account.signature) ? text : `${text}\n\n${account.signature}`;
}

export const removeSignature = (body: string, account: Signer) =>
  account?.signature ? body.replace(account.signature, '').trimEnd() : body;
