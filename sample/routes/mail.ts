/*
 * Lists the sending accounts, accepts mail and drafts letters for the ERP. Accepted mail is not
 * delivered: it is turned into a `SentMail`, stored per shop and passed as plain text to
 * `shop.send`. Both drafting routes share `draftFor`, which picks labelled parts out of the prompt
 * and sets them into a fixed letter.
 */
import type { FastifyInstance } from 'fastify';

import { erp, refuse, text, type Body } from '../router';
import { shopData, type ShopState } from '../state';

/**
 * An account may send unless `can_send` is explicitly false, so leaving the field out permits it.
 */
const ACCOUNTS = [
  {
    id: 1,
    label: 'Showroom',
    email: 'showroom@house.example',
    from_name: 'The Showroom',
    reply_to: 'care@house.example',
    signature: 'With warm regards,\nThe Showroom\n+91 22 4000 1200',
    is_default: 1,
  },
  {
    id: 2,
    label: 'Accounts',
    email: 'accounts@house.example',
    from_name: 'Accounts Office',
    signature: 'Yours sincerely,\nAccounts Office',
  },
  { id: 3, label: 'Exhibitions', email: 'shows@house.example', from_name: 'Exhibition Desk' },
  { id: 4, label: 'Old enquiries inbox', email: 'info@house.example', can_send: false },
];

interface SentMail {
  from: string;
  to: string;
  cc: string;
  subject: string;
  text: string;
  files: { name: string; type: string; data: Buffer }[];
}

/** What the shop would have mailed, oldest first. */
export const sentMailOf = shopData((): SentMail[] => []);

/** The ERP's sending accounts, its mailer and its AI drafts. */
export function mail(shop: ShopState, app: FastifyInstance) {
  const office = erp(shop, app);

  office.get('/api/erpapp/mail/accounts', () => ({ accounts: ACCOUNTS }));

  office.post('/api/erpapp/mail/send', ({ body }) => {
    if (!text(body.to)) refuse('A recipient is required.');
    // The sender and every attachment are checked while this object is built, so a refused mail is
    // neither stored nor printed.
    const sent: SentMail = {
      from: senderOf(body),
      to: text(body.to),
      cc: text(body.cc),
      subject: text(body.subject),
      text: text(body.text),
      files: (Array.isArray(body.attachments) ? body.attachments : []).map(fileOf),
    };
    sentMailOf(shop).push(sent);
    shop.send({ to: sent.to, text: printed(sent) });
    return { ok: true };
  });

  office.post('/api/erpapp/ai', ({ body }) => ({ reply: draftFor(text(body.message)) }));
  office.post('/api/chat/rewrite', ({ body }) => ({ ok: true, text: draftFor(text(body.text)) }));
}

/**
 * An `account_id` takes precedence over `smtp`, even when the account turns out to be unusable.
 * Ids are compared as text, so 2 and '2' name the same account.
 */
function senderOf({ account_id, smtp }: Body): string {
  if (account_id !== undefined) {
    const account = ACCOUNTS.find(({ id }) => String(id) === text(account_id));
    if (!account || account.can_send === false) refuse('That account can no longer send mail.');
    return account.email;
  }
  // A missing or null `smtp` becomes an empty object and so ends in the 404 for want of a host.
  const { host, from, user } = (smtp ?? {}) as Body;
  if (!host) refuse('Mail sender not found.', 404);
  return text(from) || text(user);
}

function fileOf({ filename, mime, dataUrl }: Body) {
  // Needs at least one character after the comma, so an empty file is refused along with anything
  // that isn't a base64 data URL. The `s` flag lets the data span several lines.
  const base64 = /^data:[^,]*;base64,(.+)$/s.exec(text(dataUrl))?.[1];
  if (!base64) refuse(`The attachment ${text(filename)} is empty.`);
  return { name: text(filename), type: text(mime), data: Buffer.from(base64, 'base64') };
}

function printed({ from, cc, subject, text: message, files }: SentMail) {
  const headers = [
    `From: ${from}`,
    cc && `CC: ${cc}`,
    ...files.map(({ name, data }) => `Attached: ${name} (${Math.ceil(data.length / 1024)} KB)`),
  ];
  // The subject stands alone and every later line is indented by two spaces. The blank line is
  // added after the empty headers are filtered out, or it would be dropped with them.
  return [subject, ...headers.filter(Boolean), '', ...message.split('\n')].join('\n  ');
}

/** The sample shop has no language model: it fills a letter with what the prompt names. */
function draftFor(prompt: string) {
  const next = '(?:Context:|Attached to the mail:|Extra instructions|Do not invent)';
  // A part ends only at a full stop followed by one of the `next` markers, so it may contain full
  // stops itself. From "It is about: the spring show. Context: two guests. Do not invent" come the
  // topic "the spring show" and the details "two guests". A part with no marker after it is not
  // found.
  const part = (label: string) => new RegExp(`${label}: (.*?)\\. ${next}`, 's').exec(prompt)?.[1];
  const topic = part('It is about') ?? /jewellery catalogue "(.*?)"/.exec(prompt)?.[1];
  const details = part('Context');
  const files = part('Attached to the mail');
  const hint = part('Extra instructions from the sender');
  // Parts that were not found leave falsy entries, which are filtered out when the lines are
  // joined.
  const lines = [
    /follow.?up/i.test(hint ?? '')
      ? `We are following up on ${topic ?? 'our last conversation'}.`
      : `Thank you for your continued trust. We are writing about ${topic ?? 'your enquiry'}.`,
    files && `Please find ${files} attached.`,
    details && `For your reference: ${details}.`,
    'Should anything need a closer look, simply reply and we will be glad to help.',
  ];
  const subject = (topic ?? 'A note from our showroom').replace(/^./, (first) =>
    first.toUpperCase(),
  );
  return `Subject: ${subject}\n\nDear client,\n\n${lines.filter(Boolean).join('\n')}`;
}
