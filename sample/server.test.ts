/*
 * Runs one shop for the whole file and tests it over real HTTP and socket connections, reaching
 * into `shop.state` where a test needs a token, a phone code or a later time. `ask` sends a
 * request and returns status and text; `send` adds the storefront prefix and parses the JSON. The
 * state is shared, so what one test does, such as moving the clock forward, remains for those
 * after it.
 */
import { request } from 'node:http';
import sharp from 'sharp';
import { io } from 'socket.io-client';
import { afterAll, beforeAll, describe, expect, it } from 'vitest';

import { rightsOf } from './account/rights';
import { startShop, type Override, type Shop } from './server';

let shop: Shop;
beforeAll(async () => void (shop = await startShop()));
afterAll(() => shop.close());

/**
 * A body turns the request into a POST. Spreading the empty string of a missing token adds no
 * header.
 */
const ask = async (path: string, { token = '', body }: { token?: string; body?: object } = {}) => {
  const answer = await fetch(shop.url + path, {
    method: body ? 'POST' : 'GET',
    headers: {
      ...(token && { authorization: `Bearer ${token}` }),
      ...(body && { 'content-type': 'application/json' }),
    },
    body: body && JSON.stringify(body),
  });
  return { status: answer.status, text: await answer.text() };
};
const send = async (path: string, body: object, token?: string) => {
  const { status, text } = await ask(`/api/custapp${path}`, { body, token });
  return { status, ...JSON.parse(text) };
};

describe('the interceptor of a test', () => {
  // Each row holds an override and what the client should then see. The cut answer must begin as a
  // success and not end in a brace.
  it.each<[string, Override, { status: number; text: unknown }]>([
    ['refuses', { status: 503 }, { status: 503, text: expect.stringContaining('"success":false') }],
    ['answers what it is told', { body: { a: 1 } }, { status: 200, text: '{"a":1}' }],
    ['is a gateway', { status: 502, garble: 'html' }, { status: 502, text: /^<html>/ }],
    ['says nothing', { garble: 'empty' }, { status: 200, text: '' }],
    ['breaks off', { garble: 'cut' }, { status: 200, text: /^\{"success":true.*[^}]$/s }],
  ])('%s once, then answers as ever', async (_, how, expected) => {
    shop.next('/api/custapp/currencies', how);
    const { status, text } = await ask('/api/custapp/currencies');
    expect(status).toBe(expected.status);
    if (expected.text instanceof RegExp) expect(text).toMatch(expected.text);
    else expect(text).toEqual(expected.text);
    // The first request has used up the override, so this one gets the ordinary answer.
    expect(JSON.parse((await ask('/api/custapp/currencies')).text)).toMatchObject({
      success: true,
    });
  });

  it('holds a response back, by method too, and lets others pass', async () => {
    let release = () => undefined as void;
    // The promise's executor runs at once, so `release` is the real resolver before the first
    // request is sent.
    shop.next(/^GET .*\/config/, { hold: new Promise<void>((done) => (release = done)) });
    let arrived = false;
    const held = ask('/api/custapp/config').then(() => (arrived = true));
    // A full round trip to another URL gives the held answer time to arrive, should the hold fail.
    await ask('/api/custapp/currencies');
    expect(arrived).toBe(false);
    release();
    await held;
  });

  it('breaks the connection, and records the request', async () => {
    shop.next('/api/custapp/auth/login', { drop: true });
    // The socket is destroyed without a response, so `fetch` rejects; the request was recorded
    // before that, body included.
    await expect(send('/auth/login?ccode=QZ', { email: 'a' })).rejects.toThrow();
    expect(shop.requests.at(-1)).toMatchObject({
      method: 'POST',
      path: '/api/custapp/auth/login',
      query: { ccode: 'QZ' },
      body: { email: 'a' },
    });
  });
});

describe('sign-in', () => {
  it('checks the password, the approval and the token', async () => {
    const login = (email: string, password = 'brilliant') =>
      send('/auth/login', { email, password });
    expect(await login('anaya@mehta.example', 'wrong')).toMatchObject({ status: 401 });
    expect(await login('priya@nair.example')).toMatchObject({ status: 403, success: false });
    const { token, customer } = await login('anaya@mehta.example');
    expect(customer).toMatchObject({ id: 101 });
    expect(customer).not.toHaveProperty('password');
    expect((await ask('/api/custapp/auth/me', { token })).status).toBe(200);
    await send('/auth/logout', {}, token);
    expect((await ask('/api/custapp/auth/me', { token })).status).toBe(401);
    // A fresh storefront token is refused at `/auth/me` without the `/api/custapp` prefix: it does
    // not count as a sign-in there.
    expect(
      (await ask('/auth/me', { token: shop.state.signIn(shop.state.customers[0]!) })).status,
    ).toBe(401);
  });

  it('takes a phone code once and not after five minutes', async () => {
    const phone = '98200 11223';
    const code = async () => {
      await send('/auth/phone-send', { phone });
      return shop.state.messages.at(-1)?.code;
    };
    const verify = (otp?: string) => send('/auth/phone-verify', { phone, otp });
    const first = await code();
    expect(await verify(first)).toMatchObject({ success: true, customer: { id: 101 } });
    expect(await verify(first)).toMatchObject({ success: false });
    const late = await code();
    // Six minutes is past the five-minute limit. This code has not been used, so only its age can
    // fail it.
    shop.state.advanceClock(6 * 60_000);
    expect(await verify(late)).toMatchObject({ success: false });
  });
});

it('opens a staff tool to whoever was given it, and no other', async () => {
  const thomas = shop.state.customerWith('thomas@berg.example')!;
  const token = shop.state.signIn(thomas);
  const statuses = () =>
    Promise.all(
      ['appointments', 'exhibition/customers', 'app-users'].map(
        async (path) => (await ask(`/api/custapp/${path}`, { token })).status,
      ),
    );
  expect(await statuses()).toEqual([403, 403, 403]);
  // The token stays the same, so the test also shows that a new right needs no new sign-in.
  rightsOf(shop.state).overrides.set(thomas.id, { appointments: true });
  expect(await statuses()).toEqual([200, 403, 403]);
});

it('notifies a customer’s open apps over the socket, and nobody without a token', async () => {
  const connect = (token: unknown) =>
    io(shop.url, { transports: ['websocket'], auth: { token }, reconnection: false });
  const own = connect(shop.state.signIn(shop.state.customers[0]!));
  // Wait until the server reports the socket ready; an event emitted earlier could be lost, and
  // `told` would never resolve.
  await new Promise((done) => own.once('live:ready', done));
  const told = new Promise((done) => own.once('customer:status', done));
  shop.state.emit(101, 'customer:status', { order: 7 });
  expect(await told).toEqual({ order: 7 });
  own.close();

  // The object cannot be turned into a string, since its `toString` is not a function; the server
  // must still answer with a refusal.
  for (const token of ['nobody', { toString: 1 }]) {
    const stranger = connect(token);
    await new Promise((done) => stranger.once('connect_error', done));
    stranger.close();
  }
});

// An `image/` prefix is not enough: the plus sign in svg+xml and the comma in the last row fall
// outside the pattern in `uploads.ts`, so both go out as plain downloads.
it.each([
  ['image/jpeg', 'image/jpeg'],
  ['text/html', 'application/octet-stream'],
  ['image/svg+xml', 'application/octet-stream'],
  ['image/png;a=b,text/html', 'application/octet-stream'],
])('serves an upload of type %s as %s', async (type, served) => {
  const { headers } = await fetch(shop.url + shop.state.storeFile(Buffer.from('<script>'), type));
  expect(headers.get('content-type')).toBe(served);
});

it('drops the oldest uploads when they outgrow their memory', () => {
  // Five uploads of 60 MiB make 300 MiB. Only the first goes, so the limit lies from 240 up to
  // under 300 MiB.
  const large = Buffer.alloc(60 << 20);
  const urls = Array.from({ length: 5 }, () => shop.state.storeFile(large));
  expect(urls.map((url) => shop.state.files.has(url))).toEqual([false, true, true, true, true]);
});

it('responds in JSON to unknown URLs, and allows other origins', async () => {
  expect(JSON.parse((await ask('/api/custapp/none')).text)).toMatchObject({ success: false });
  // The preflight needs no route of its own: the `onRequest` hook of the server answers OPTIONS
  // with 204.
  const answer = await new Promise<number | undefined>((done) =>
    request(`${shop.url}/api/custapp/config`, { method: 'OPTIONS' }, ({ statusCode }) =>
      done(statusCode),
    ).end(),
  );
  expect(answer).toBe(204);
});

it('photographs each piece for itself, as wide as it is asked to', async () => {
  const image = async (name: string) => {
    const answer = await fetch(`${shop.url}/media/pieces/${name}`);
    return { status: answer.status, data: Buffer.from(await answer.arrayBuffer()) };
  };
  const [one, other] = await Promise.all([image('1001-1.jpg?w=120'), image('1004-1.jpg?w=120')]);
  expect(await sharp(one.data).metadata()).toMatchObject({
    format: 'jpeg',
    width: 120,
    height: 120,
  });
  // Different bytes show that the two pieces do not share one picture.
  expect(one.data.equals(other.data)).toBe(false);
  expect((await image('1001-99.jpg')).status).toBe(404);
});
