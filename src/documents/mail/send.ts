import { sameUser } from '@/context/session/session';
import { mailtoLink } from '@/lib/links';
import { erpapi, getErpToken } from '@/net/erp';
import { asFlag, asRecord, asText, firstText, type Id } from '@/net/reading';
import { isUnanswered } from '@/net/result';
import { openLink } from '@/platform/links';
import { Failure } from '@/ui/data/unwrap';

import type { ResolvedAttachment } from './attachments';
import type { MailSettings } from './settings';
import { uploadEntry } from '../erpCatalogue/delivery';
import type { CatalogueEntry } from '../erpCatalogue/entry';
import { entryToDataUrl } from '../erpCatalogue/files';
import { html } from '../html';

interface MailOptions {
  to: string;
  cc?: string;
  bcc?: string;
  subject: string;
  /** Plain text. */
  body: string;
  attachments?: readonly Omit<ResolvedAttachment, 'bytes'>[];
  /** A catalogue to attach when there are no `attachments`. */
  entry?: CatalogueEntry;
  accountId?: Id;
  replyTo?: string;
  /** Used only without an account. */
  smtp?: MailSettings;
}

/** `link` is the URL that was written into the text in place of an attachment, or "". */
export type MailSendOutcome = { via: 'server' } | { via: 'mailto'; link: string };

const hasAccount = ({ accountId }: MailOptions) => asText(accountId) !== '';

function toMailSendRequest(mail: MailOptions) {
  const { to, cc = '', bcc = '', subject, body, attachments = [], replyTo, smtp } = mail;
  return {
    to,
    cc,
    bcc,
    subject,
    text: body,
    html: String(html`<pre style="font-family:inherit;white-space:pre-wrap">${body}</pre>`),
    attachments: attachments.map(({ filename, mime, dataUrl }) => ({ filename, mime, dataUrl })),
    ...(hasAccount(mail) ? { account_id: mail.accountId } : asText(smtp?.host) && { smtp }),
    ...(replyTo && { reply_to: replyTo }),
  };
}

/**
 * Sends through the ERP server. When it has no mailer for this user and no account was chosen, the
 * phone's mail app opens instead. Rejects with a message for the user, and with the response when
 * the mail may have been sent although no answer came.
 */
export async function sendEmail(mail: MailOptions): Promise<MailSendOutcome> {
  const { entry } = mail;
  const isErpUser = !!getErpToken();
  const isSameUser = sameUser();
  const attachments =
    entry && !mail.attachments?.length ? [await entryToDataUrl(entry)] : mail.attachments;
  const response = asRecord(await erpapi.erpMailSend(toMailSendRequest({ ...mail, attachments })));
  if (asFlag(response.ok) || asFlag(response.success)) return { via: 'server' };

  const status = response._status;
  const error = firstText(response, 'error', 'message');
  // The mail app would send it a second time. Only ERP users can have sent it.
  if (isErpUser && isUnanswered(response)) throw new Failure(error, response);
  if (response._aborted || !isSameUser()) throw new Error(error);
  const hasNoMailer =
    !status ||
    status === 404 ||
    /not found|cannot post/i.test(error) ||
    // Customers have no ERP session, so the server refuses all their mail.
    (status === 401 && !isErpUser);
  if (!hasNoMailer) throw new Error(error || 'mail send failed');
  if (hasAccount(mail)) throw new Error(error || 'The server could not send from that account.');

  const link = (entry && (await uploadEntry(entry).catch(() => null))?.url) ?? '';
  await openMailApp(link ? { ...mail, body: `${mail.body}\n\nCatalogue PDF: ${link}` } : mail);
  return { via: 'mailto', link };
}

async function openMailApp({ to, cc, subject, body }: MailOptions) {
  if (!(await openLink(mailtoLink(to, subject, body, cc)))) {
    throw new Error('No mail app could be opened on this phone.');
  }
}
