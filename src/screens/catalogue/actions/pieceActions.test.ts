/*
 * Runs the piece actions against a sample shop server and a simulated phone, both created anew for
 * each test. `setUp` signs a user in and builds the actions; the tests then call the handlers as a
 * card would and check the hearts, the holds, the alerts and the requests that reached the shop.
 * `shop.next` replaces or delays the reply to one coming request. Many tests use such a delay to
 * let something else happen while a request is under way.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';

import { createTestPhone, startTestShop } from '@test/app';
import { eventually } from '@test/eventually';

import type { Shop } from '../../../../sample/server';

// Only the bundler can load the icon font.
vi.mock('@/ui/Icon', () => ({ Icon: () => null }));

// The first test waits for React Native to be imported.
vi.setConfig({ testTimeout: 90_000 });

let shop: Shop;
let phone: ReturnType<typeof createTestPhone>;
beforeEach(async () => {
  shop = await startTestShop();
  phone = createTestPhone();
});
afterEach(async () => {
  phone.close();
  await shop.close();
});

/** The piece actions of a user who has just signed in. */
async function setUp(email = 'anaya@mehta.example') {
  // The order matters: the context is loaded after the login, and `pieceActions` decides from it
  // once which handlers exist. The handlers thus remain after a logout, which the visitor test
  // relies on.
  const app = await phone.launch(shop);
  await app.ready();
  await app.now().login(email, 'brilliant');
  const { createPieceActionState, pieceActions } = await import('./pieceActions');
  const { loadBizContext } = await import('@/context/portal/bizContext');
  const { allPieces } = await import('../../../../sample/data/pieces');
  const { readPiece } = await import('@/net/piece');
  const state = createPieceActionState();
  const navigate = vi.fn();
  const context = await loadBizContext();
  // Pieces reserved in the sample data are left out, so that a test can hold any piece it picks by
  // index.
  const free = allPieces().filter(({ reserved }) => !reserved);
  return {
    app,
    state,
    navigate,
    a: pieceActions({ state, list: 'stock', context, navigate }),
    // Builds a new record on each call, so records of the same piece are equal in content but are
    // not the same object.
    piece: (index: number) =>
      readPiece({ id: free[index]!.id, design_code: free[index]!.design.code })!,
    // Includes the questions that `confirm` asks, such as "Release hold?", not only the results.
    alertTitles: () =>
      app.device.log.filter(({ service }) => service === 'alerts').map((entry) => entry.title),
  };
}
/**
 * Compares the end of the path, so a longer suffix such as "weblogin/saved" narrows the match to
 * the portal.
 */
const posts = (suffix: string) =>
  shop.requests.filter(({ method, path }) => method === 'POST' && path.endsWith(suffix));

it('saves for a trade customer at the portal, in the order of the taps', async () => {
  const { a, state, piece, alertTitles } = await setUp();
  // The taps aren't awaited one by one. Each handler flips the heart before its first `await`, so
  // the next tap already sees the new value: on, off, on.
  const taps = [a.onSave!(piece(0)), a.onSave!(piece(0)), a.onSave!(piece(0))];
  expect([a.isSaved(piece(0)), state.toast.get()?.text]).toEqual([true, 'Saved to wishlist']);
  await Promise.all(taps);
  expect(posts('/saved').map(({ body }) => body)).toMatchObject([
    ...[true, false, true].map((saved) => ({ stock_id: piece(0).id, saved, channel: 'app' })),
  ]);

  // The heart is on at this point, so the next tap tries to remove it. The refusal must turn it on
  // again and raise an alert.
  shop.next('POST /api/weblogin/saved', { body: { success: false, message: 'The list is full.' } });
  await a.onSave!(piece(0));
  expect([a.isSaved(piece(0)), alertTitles()]).toEqual([true, ['Could not save']]);
});

it('saves only in the shop for a user without the portal', async () => {
  const { a, piece, alertTitles } = await setUp('thomas@berg.example');
  await a.onSave!(piece(0));
  await eventually(() => expect(shop.state.saved(102)).toContain(piece(0).id));
  expect([a.isSaved(piece(0)), posts('weblogin/saved'), alertTitles()]).toEqual([true, [], []]);
});

it('keeps a heart off that is taken off while the saved pieces load', async () => {
  const { a, piece } = await setUp();
  const { loadPortalHearts } = await import('@/context/shopping/hearts');
  await a.onSave!(piece(0));
  let respond = () => {};
  // The delayed reply still lists the piece as saved, although its heart is taken off before the
  // reply arrives.
  shop.next('GET /api/weblogin/saved', {
    hold: new Promise<void>((resolve) => (respond = resolve)),
    body: { success: true, ids: [piece(0).id] },
  });
  const loading = loadPortalHearts();
  // Waits until the shop has received the request. Otherwise the tap might come before the load
  // and not during it.
  await eventually(() =>
    expect(
      shop.requests.some(({ method, path }) => method === 'GET' && path.endsWith('/saved')),
    ).toBe(true),
  );
  await a.onSave!(piece(0));
  respond();
  await loading;
  expect(a.isSaved(piece(0))).toBe(false);
});

it('tells a visitor that saving and holding need a sign-in', async () => {
  const { a, app, piece } = await setUp();
  await app.now().logout();
  await a.onSave!(piece(0));
  await a.onHold!(piece(0));
  const message = 'Please sign in again.';
  expect(app.device.log.filter(({ service }) => service === 'alerts')).toMatchObject([
    { title: 'Could not save', message },
    { title: 'Could not hold', message },
  ]);
  expect([a.isSaved(piece(0)), a.myHold(piece(0))]).toEqual([false, null]);
});

it('holds a piece once the portal accepts, and releases it once the user confirms', async () => {
  const { a, app, piece, alertTitles } = await setUp();
  const isHeld = () => a.myHold(piece(0)) !== null;
  // A reply without `success` counts as a refusal. It applies to one request only, so the second
  // attempt below gets the shop's normal reply.
  shop.next('POST /api/weblogin/request', { body: {} });
  await a.onHold!(piece(0));
  expect([isHeld(), alertTitles()]).toEqual([false, ['Could not hold']]);
  await a.onHold!(piece(0));
  expect([isHeld(), alertTitles().at(-1)]).toEqual([true, 'Hold requested']);

  // The answer has to be set before the action that asks. With "Keep hold" no release request may
  // be sent.
  app.device.answer('alerts', 'show', 'Keep hold');
  await a.onRelease!(piece(0));
  expect([isHeld(), posts('/release')]).toEqual([true, []]);
  app.device.answer('alerts', 'show', 'Release');
  await a.onRelease!(piece(0));
  expect([isHeld(), alertTitles().at(-1)]).toEqual([false, 'Hold released']);
});

it('shows what another phone has held or released, once that refuses a tap here', async () => {
  const { a, app, piece } = await setUp();
  const { hold } = await import('../../../../sample/holds');
  // Writes the hold straight into the shop's data, so this phone doesn't know of it until it
  // reloads the holds.
  const elsewhere = hold(shop.state, 101, Number(piece(0).id), 24);
  await a.onHold!(piece(0));
  // The reload after a refusal isn't awaited by the handler, hence the polling.
  await eventually(() => expect(a.myHold(piece(0))).not.toBeNull());
  elsewhere.released = true;
  app.device.answer('alerts', 'show', 'Release');
  await a.onRelease!(piece(0));
  await eventually(() => expect(a.myHold(piece(0))).toBeNull());
});

it('says nothing of a release to whoever has signed in meanwhile', async () => {
  const { a, app, piece, alertTitles } = await setUp();
  let respond = () => {};
  shop.next('POST /api/weblogin/holds/release', {
    hold: new Promise<void>((resolve) => (respond = resolve)),
  });
  app.device.answer('alerts', 'show', 'Release');
  const release = a.onRelease!(piece(0));
  // The logout must come after the request has reached the shop but before its reply. The only
  // alert left is then the question itself.
  await eventually(() => expect(posts('/release')).toHaveLength(1));
  await app.now().logout();
  respond();
  await release;
  expect(alertTitles()).toEqual(['Release hold?']);
});

it('sends one request for a piece that is tapped twice, and keeps others free', async () => {
  const { a, piece } = await setUp();
  let respond = () => {};
  shop.next('POST /api/weblogin/request', {
    hold: new Promise<void>((resolve) => (respond = resolve)),
  });
  // Left pending on purpose: the second tap on this piece returns at once, while the tap on the
  // other piece goes through. Two requests remain, one for each piece.
  const first = a.onHold!(piece(0));
  await a.onHold!(piece(0));
  await a.onHold!(piece(1));
  respond();
  await first;
  expect(posts('weblogin/request').map(({ body }) => body)).toMatchObject(
    [0, 1].map((index) => ({ items: [{ id: piece(index).id }] })),
  );
});

it('knows the holds of a private customer too, so that they can be released', async () => {
  const { a, piece } = await setUp('thomas@berg.example');
  const { loadHolds } = await import('./holds');
  const { hold } = await import('../../../../sample/holds');
  // The hold exists only at the shop, so it can become known here only through `loadHolds`.
  hold(shop.state, 102, Number(piece(0).id), 24);
  await loadHolds();
  expect(a.myHold(piece(0))).not.toBeNull();
});

it("discards a previous user's late holds response", async () => {
  const { a, app, piece } = await setUp();
  const { loadHolds } = await import('./holds');
  await a.onHold!(piece(0));
  const holdRequests = () => shop.requests.filter(({ path }) => path.endsWith('weblogin/holds'));
  // `onHold` starts a reload in the background. It must finish first, or it could take the delayed
  // reply that is meant for the next load.
  await eventually(() => expect(holdRequests().map(({ status }) => status)).toEqual([200]));
  let respond = () => {};
  shop.next('GET /api/weblogin/holds', {
    hold: new Promise<void>((resolve) => (respond = resolve)),
  });
  const late = loadHolds();
  await eventually(() => expect(holdRequests()).toHaveLength(2));
  await app.now().logout();
  await app.now().login('layla@haddad.example', 'brilliant');
  respond();
  await late;
  expect(a.myHold(piece(0))).toBeNull();
});

it('discards it also after a refusal, which keeps the token', async () => {
  const { a, piece } = await setUp();
  const { loadHolds } = await import('./holds');
  const { session } = await import('@/context/session/session');
  const holds = [{ stock_id: piece(0).id, status: 'held' }];
  shop.next('GET /api/weblogin/holds', { body: { success: true, holds } });
  const late = loadHolds();
  // `loadHolds` has already noted its user by the time it first waits, so removing the user here
  // makes its check fail when the reply arrives.
  session.patch({ user: null });
  await late;
  expect(a.myHold(piece(0))).toBeNull();
});

it('keeps a hold that was requested while an older list of holds was on its way', async () => {
  const { a, piece } = await setUp();
  const { loadHolds } = await import('./holds');
  let respond = () => {};
  // The empty list stands for the time before the hold. `addHold` raises the change counter
  // meanwhile, so `loadHolds` drops this list and asks again.
  shop.next('GET /api/weblogin/holds', {
    hold: new Promise<void>((resolve) => (respond = resolve)),
    body: { success: true, holds: [] },
  });
  const late = loadHolds();
  await eventually(() =>
    expect(shop.requests.some(({ path }) => path.endsWith('weblogin/holds'))).toBe(true),
  );
  await a.onHold!(piece(0));
  respond();
  await late;
  expect(a.myHold(piece(0))).not.toBeNull();
});

it("sorts the selection by id, and opens a piece's quotation sheet and chat", async () => {
  const { a, state, navigate, piece } = await setUp();
  const { selectedPieces } = await import('./pieceActions');
  const pieces = [30, 7, 12].map((id) => ({ ...piece(0), id }));
  pieces.forEach((entry) => a.onSelect!(entry));
  // The second tap on piece 7 removes it, which leaves 12 and 30 of the taps 30, 7, 12.
  a.onSelect!(pieces[1]!);
  expect(selectedPieces(state.selection.get()).map(({ id }) => id)).toEqual([12, 30]);

  a.onRequestPrice!(pieces[0]!);
  expect(state.quote.get()).toEqual({ kind: 'quotation', items: [pieces[0]] });
  a.onChat!(pieces[0]!);
  expect(navigate).toHaveBeenCalledWith('ClientChat', {
    context: expect.objectContaining({ kind: 'product', stock_id: 30, label: 'Piece' }),
  });
});

it('keeps the pieces that were ticked, and asked about, after an order was sent', async () => {
  const { state, piece } = await setUp();
  const { removeSent, selectedPieces } = await import('./pieceActions');
  const [sent, later, other] = [piece(0), piece(1), piece(2)];
  // Uses the id as a string for the key, as `toggleSel` does.
  const select = (...pieces: (typeof sent)[]) =>
    state.selection.set(new Map(pieces.map((entry) => [String(entry.id), entry])));
  // The second entry is undefined once the sheet has closed.
  const left = () => [selectedPieces(state.selection.get()), state.quote.get()?.items];

  select(sent);
  state.quote.set({ kind: 'purchase_order', items: [sent] });
  removeSent(state, [sent]);
  expect(left()).toEqual([[], undefined]);

  select(sent, later);
  state.quote.set({ kind: 'purchase_order', items: [sent, later] });
  removeSent(state, [sent]);
  expect(left()).toEqual([[later], [later]]);

  // The sheet shows a piece that wasn't sent, so it stays open unchanged while the selection is
  // emptied.
  state.quote.set({ kind: 'quotation', items: [other] });
  removeSent(state, [later]);
  expect(left()).toEqual([[], [other]]);
});
