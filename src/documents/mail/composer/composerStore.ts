import { sameUser } from '@/context/session/session';
import { reportError } from '@/diagnostics/errors';
import { errorText } from '@/lib/errors';
import { createStore } from '@/lib/store';
import { showAlert } from '@/platform/alerts';
import { confirm } from '@/platform/confirm';
import { unconfirmed, warnIfUnanswered } from '@/ui/data/unconfirmed';
import { Failure } from '@/ui/data/unwrap';

import { addSignature, formError, removeSignature, type MailForm } from './form';
import { createSender } from './sender';
import { rememberAccount, type MailAccount } from '../accounts';
import { attachName, resolveAll } from '../attachments';
import type { MailAttachment, MailComposeRequest, MailVia } from '../bus';
import { aiComposeMail } from '../draft';
import { sendEmail } from '../send';

export interface ComposerState extends MailForm {
  mode: 'compose' | 'preview';
  /** Those that the user hasn't removed. */
  attachments: MailAttachment[];
  busy: '' | 'ai' | 'send';
}

const MAYBE_SENT = unconfirmed('the e-mail', 'sent', 'in the sender’s sent mail');

export type Composer = ReturnType<typeof createComposer>;

function sentMessage(via: MailVia, to: string, account: MailAccount | null) {
  return via === 'server'
    ? `Sent to ${to}${account ? ` from ${account.email}` : ''} ✓`
    : 'No mailer on the server — the phone Mail app was opened instead (the attachment could not go with it).';
}

/** The state and actions of the composer for one request. */
export function createComposer(request: MailComposeRequest, close: () => void) {
  const state = createStore<ComposerState>({
    mode: 'compose',
    to: request.to,
    cc: request.cc,
    subject: request.subject,
    body: request.body,
    hint: '',
    attachments: request.attachments,
    busy: '',
  });
  const sender = createSender();

  /** The body as the composer last filled it in, to detect the user's own edits. */
  let filledBody = request.body;
  function isEdited() {
    const { body } = state.get();
    return body.trim() !== '' && body !== filledBody;
  }

  function chooseAccount(account: MailAccount) {
    const unsigned = removeSignature(state.get().body, sender.get().account);
    sender.patch({ account });
    void rememberAccount(account);
    const body = addSignature(unsigned, account);
    if (!isEdited()) filledBody = body;
    state.patch({ body });
  }

  function removeAttachment(index: number) {
    state.patch({ attachments: state.get().attachments.filter((_, i) => i !== index) });
  }

  async function draft(brand: string) {
    const { busy, to, subject, hint, attachments } = state.get();
    if (busy) return;
    const question = 'The draft takes the place of what you have written.';
    if (isEdited() && !(await confirm('Write it with AI', question, { yes: 'Replace' }))) return;
    const isSameUser = sameUser();
    state.patch({ busy: 'ai' });
    const files = attachments.map((attachment) => ({ filename: attachName(attachment) }));
    try {
      const written = await aiComposeMail({
        what: request.ai?.what || subject || files[0]?.filename,
        details: request.ai?.details,
        lang: request.ai?.lang,
        brand,
        to,
        hint,
        attachments: files,
      });
      filledBody = addSignature(written.body || state.get().body, sender.get().account);
      state.patch({ subject: written.subject || state.get().subject, body: filledBody });
    } catch (error) {
      if (isSameUser()) showAlert('AI', errorText(error));
    }
    state.patch({ busy: '' });
  }

  function preview() {
    const error = formError(state.get());
    if (error) showAlert('E-mail', error);
    else state.patch({ mode: 'preview' });
  }

  function back() {
    if (state.get().mode === 'preview') state.patch({ mode: 'compose' });
    else close();
  }

  async function send() {
    const { busy, cc, subject, body, attachments } = state.get();
    if (busy) return;
    const to = state.get().to.trim();
    const { account, smtp } = sender.get();
    const isSameUser = sameUser();
    state.patch({ busy: 'send' });
    try {
      const files = await resolveAll(attachments);
      if (!isSameUser()) return state.patch({ busy: '' });
      const { via } = await sendEmail({
        to,
        cc: cc.trim(),
        subject: subject.trim(),
        body,
        attachments: files,
        ...(account ? { accountId: account.id, replyTo: account.reply_to } : { smtp }),
      });
      close();
      notifyCaller(via, to);
      showAlert('E-mail', sentMessage(via, to, account));
    } catch (error) {
      const message = errorText(error);
      const stack = error instanceof Error ? error.stack : undefined;
      const extra = { account: String(account?.id ?? ''), files: attachments.length };
      state.patch({ busy: '' });
      // The next user must read nothing of it.
      if (!isSameUser()) return;
      if (error instanceof Failure && warnIfUnanswered(error.response, MAYBE_SENT)) return;
      reportError({ source: 'manual', screen: 'MailComposer.send', message, stack, extra });
      showAlert('E-mail failed', message);
    }
  }

  function notifyCaller(via: MailVia, to: string) {
    try {
      request.onSent?.({ via, to });
    } catch {
      // The mail was sent, so an error in the callback changes nothing.
    }
  }

  return { state, sender, chooseAccount, removeAttachment, draft, preview, back, send };
}
