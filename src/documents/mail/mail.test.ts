import { afterAll, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';

import { session } from '@/context/session/session';
import { setErpToken } from '@/net/erp';
import { resetDevice, storedValues } from '@/platform/device';
import { deviceStorage } from '@/platform/deviceStorage';
import { eventually } from '@test/eventually';
import { startTestServer, type Reply } from '@test/server';

import { loadMailAccounts, pickDefaultAccount, rememberAccount } from './accounts';
import { onMailCompose, openMailComposer } from './bus';
import { createComposer } from './composer/composerStore';
import { createSender, refreshSender } from './composer/sender';
import { aiComposeMail, parseDraft } from './draft';
import { sendEmail } from './send';
import { loadMailSettings, MAIL_SETTINGS_KEY } from './settings';

vi.mock('@/platform/appInfo', async (original) => ({
  ...(await original<object>()),
  ...(await import('@test/server')).testBuild,
}));
vi.mock('@/diagnostics/errors');

let server: Awaited<ReturnType<typeof startTestServer>>;
beforeAll(async () => (server = await startTestServer()));
beforeEach(async () => {
  server.reset();
  resetDevice();
  await setErpToken('staff');
});
afterAll(() => server.close());

const sentBody = (index = 0) => JSON.parse(server.requests[index]?.body ?? '');
const openedLinks = () =>
  __device.log.flatMap((call) => (call.service === 'links' ? call.url : []));

it('refuses a request while no composer is mounted, and cleans the next', () => {
  expect(openMailComposer()).toBe(false);
  const listener = vi.fn();
  const unsubscribe = onMailCompose(listener);
  expect(openMailComposer({ attachments: [null, { name: 'a' }] })).toBe(true);
  unsubscribe();
  expect(listener).toHaveBeenCalledWith(
    expect.objectContaining({ id: 2, to: '', attachments: [{ name: 'a' }], onSent: null }),
  );
});

describe('accounts', () => {
  const rows = [
    { account_id: 12, from: 'a@x.in', from_name: 'Desk' },
    { email: 'b@x.in', default: true },
    { id: 3, email: 'c@x.in', can_send: false },
    { id: 4, label: 'No address' },
  ];

  it('are cached for ten minutes, and for longer when the server fails', async () => {
    server.next({ json: { rows } });
    server.always({ status: 500, json: { error: 'Down' } });
    const { accounts } = await loadMailAccounts();
    expect(accounts).toMatchObject([
      { id: 12, label: 'Desk', email: 'a@x.in' },
      { id: 'b@x.in', is_default: true },
    ]);
    expect(await loadMailAccounts()).toEqual({ accounts, source: 'cache', error: '' });
    expect(server.requests).toHaveLength(1);

    await deviceStorage.mailAccounts.write({ at: Date.now() - 600_000, accounts });
    expect(await loadMailAccounts()).toEqual({ accounts, source: 'cache', error: '' });
    expect(server.requests).toHaveLength(2);

    await setErpToken(null);
    expect(await loadMailAccounts()).toEqual({ accounts: [], source: 'none', error: 'Down' });
    await setErpToken('staff');
    await deviceStorage.mailAccounts.remove();
    expect(await loadMailAccounts()).toEqual({ accounts: [], source: 'none', error: 'Down' });
  });

  it('start with the remembered one, else the default', async () => {
    server.next({ json: { accounts: rows } });
    const { accounts } = await loadMailAccounts({ force: true });
    expect(await pickDefaultAccount(accounts)).toBe(accounts[1]);
    await rememberAccount(accounts[0]);
    expect(await pickDefaultAccount(accounts)).toBe(accounts[0]);
  });

  it('that load late leave a mail its sender, though a newer one has chosen another', async () => {
    server.always({ json: { accounts: rows } });
    const { accounts } = await loadMailAccounts({ force: true });
    const older = createSender();
    older.patch({ account: accounts[1] });
    createSender();
    await rememberAccount(accounts[0]);
    refreshSender(older);
    await eventually(() => expect(older.get().source).toBe('cache'));
    expect(older.get().account).toBe(accounts[1]);
  });
});

it('moves an SMTP password out of the plain store and still loads it', async () => {
  const settings = { host: 'smtp.x.in', user: 'desk', pass: 'hunter2' };
  await deviceStorage.mailSettings.write(settings);
  expect(await loadMailSettings()).toEqual(settings);
  expect(storedValues.get(MAIL_SETTINGS_KEY)).not.toContain('hunter2');
  expect(await loadMailSettings()).toEqual(settings);
});

describe('sending', () => {
  const mail = { to: 'a@x.in', subject: 'Q & A', body: '<b>Hi</b>' };

  it('escapes the HTML part, and sends SMTP settings only without an account', async () => {
    const smtp = { host: 'smtp.x.in' };
    await sendEmail({ ...mail, smtp, accountId: 2, replyTo: 'r@x.in' });
    await sendEmail({ ...mail, smtp, accountId: '' });
    await sendEmail({ ...mail, smtp: { host: '' } });
    const common = {
      to: 'a@x.in',
      cc: '',
      bcc: '',
      subject: 'Q & A',
      text: '<b>Hi</b>',
      attachments: [],
      html: '<pre style="font-family:inherit;white-space:pre-wrap">&lt;b&gt;Hi&lt;/b&gt;</pre>',
    };
    expect([0, 1, 2].map(sentBody)).toEqual([
      { ...common, account_id: 2, reply_to: 'r@x.in' },
      { ...common, smtp },
      common,
    ]);
  });

  it.each<[string, Reply, string]>([
    ['a 404', { status: 404, json: { error: 'No mailer' } }, 'No mailer'],
    ['"cannot post"', { status: 500, json: { error: 'Cannot POST /x' } }, 'Cannot POST /x'],
    ['an unconfirmed send', { json: {} }, 'The server could not send from that account.'],
  ])('after %s opens the mail app, unless an account was chosen', async (_, reply, error) => {
    server.always(reply);
    await expect(sendEmail({ ...mail, accountId: 1 })).rejects.toThrow(error);
    expect(await sendEmail({ ...mail, bcc: 'b@x.in' })).toEqual({ via: 'mailto', link: '' });
    expect(openedLinks()).toEqual(['mailto:a%40x.in?subject=Q%20%26%20A&body=%3Cb%3EHi%3C%2Fb%3E']);
  });

  it('leaves a mail that may have been sent to the user', async () => {
    server.always({ broken: 'before' });
    await expect(sendEmail(mail)).rejects.toMatchObject({ response: { _unanswered: true } });
    expect(openedLinks()).toEqual([]);
  });

  it('treats a 401 as "no mailer" only without an ERP session', async () => {
    server.always({ status: 401, json: { error: 'Sign in' } });
    await expect(sendEmail(mail)).rejects.toThrow('Your session expired');
    expect(await sendEmail(mail)).toMatchObject({ via: 'mailto' });
    __device.answer('links', 'open', false);
    await expect(sendEmail(mail)).rejects.toThrow('No mail app');
  });

  it('fails with the server’s refusal', async () => {
    server.next({ status: 500, json: { error: 'Mailbox full' } });
    await expect(sendEmail(mail)).rejects.toThrow('Mailbox full');
    expect(openedLinks()).toEqual([]);
  });
});

describe('when the user changes during a request, the next one reads nothing of the mail', () => {
  const request = {
    id: 1,
    to: 'a@x.in',
    cc: '',
    subject: 'Rings',
    body: '',
    ai: null,
    onSent: null,
  };
  const url = '/api/docs/1.pdf';
  const headers = { 'Content-Type': 'application/pdf' };
  const refusal = { status: 401, json: { error: 'Sign in' } };

  it.each([
    ['an attachment is loaded', 'staff', [{ url }], 'send', { text: '%PDF-', headers }],
    ['an attachment is refused', 'staff', [{ url }], 'send', refusal],
    ['staff send it', 'staff', [], 'send', refusal],
    ['a customer sends it', null, [], 'send', refusal],
    ['it is being drafted', 'staff', [], 'draft', refusal],
  ] as const)('while %s', async (_, token, attachments, action, reply) => {
    await setErpToken(token);
    session.patch({ user: { id: 1 } });
    let respond = () => {};
    const after = new Promise<void>((resolve) => (respond = resolve));
    server.always({ ...reply, after });
    const arrival = server.arrival();
    const composer = createComposer({ ...request, attachments: [...attachments] }, () => {});
    const done = composer[action]('Velmora');
    await arrival;
    await setErpToken(null);
    session.patch({ user: { id: 2 } });
    respond();
    await done;
    expect(__device.log.filter(({ service }) => /alerts|links/.test(service))).toEqual([]);
  });
});

describe('an AI draft', () => {
  it.each([
    ['SUBJECT : Rings\n\nDear Anaya', 'Rings', 'Dear Anaya'],
    ['Sure.\n\n subject:\n\nRings\nDear Anaya', 'Rings', 'Sure.\n\nDear Anaya'],
    ['On the subject: rings', '— message', 'On the subject: rings'],
  ])('is parsed from %j', (text, subject, body) => {
    expect(parseDraft(text, ' — message')).toEqual({ subject, body });
  });

  it('falls back to the second service, then fails', async () => {
    server.next({ status: 500, json: {} }, { json: { ok: true, text: 'Hello' } });
    const attachments = [...'abcdefgh'].map((name) => ({ name }));
    expect(await aiComposeMail({ brand: 'Velmora', attachments })).toEqual({
      subject: 'Velmora — message',
      body: 'Hello',
    });
    expect(sentBody(0).message).toContain(
      'from Velmora. Attached to the mail: a, b, c, d, e, f. Do',
    );
    expect(sentBody(1)).toEqual({ text: sentBody(0).message, tone: 'professional' });
    await expect(aiComposeMail({})).rejects.toThrow('AI not available right now.');
  });
});
