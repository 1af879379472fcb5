/*
 * Tests the card actions against a running sample shop and a simulated phone, from sign-in to the
 * requests the shop receives. `cards` signs a person in and builds the actions as a page would,
 * with a mocked `navigate`. The tests then compare three things: the state that the actions
 * report, the requests logged by the shop, and the alerts logged by the device. `shop.next` sets
 * the reply to the next matching request, which is how refusals and slow answers are played.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';

import { newPhone, openShop } from '@test/app';

import type { Shop } from '../../../sample/server';

// Its font is the bundler's to load.
vi.mock('@/ui/Icon', () => ({ Icon: () => null }));

// The first test waits until the toolkit is there.
vi.setConfig({ testTimeout: 20_000 });

let shop: Shop;
let phone: ReturnType<typeof newPhone>;
beforeEach(async () => {
  shop = await openShop();
  phone = newPhone();
});
// The phone goes first, so that the app isn't left running against a closed shop.
afterEach(async () => {
  phone.close();
  await shop.close();
});

/** What a page's cards can do, for a person who has just signed in. */
async function cards(email = 'anaya@mehta.example') {
  const app = await phone.launch(shop);
  await app.ready();
  await app.now().login(email, 'brilliant');
  const { createPieceActionState, pieceActions } = await import('./actions');
  const { loadBizContext } = await import('@/screens/business');
  const { allPieces } = await import('../../../sample/data/pieces');
  const { readPiece } = await import('./piece');
  const desk = createPieceActionState();
  const navigate = vi.fn();
  const context = await loadBizContext();
  const free = allPieces().filter(({ reserved }) => !reserved);
  return {
    app,
    desk,
    navigate,
    a: pieceActions({ desk, list: 'stock', context, navigate }),
    // Counts among the unreserved pieces only, so that a hold isn't refused because the sample
    // data has already reserved the piece.
    piece: (at: number) => readPiece({ id: free[at]!.id, design_code: free[at]!.design.code })!,
    told: () =>
      app.device.log.filter(({ service }) => service === 'alerts').map((one) => one.title),
  };
}
const sent = (end: string) =>
  shop.requests.filter(({ method, path }) => method === 'POST' && path.endsWith(end));

it('saves for a trade customer at the portal, in the order of the taps', async () => {
  const { a, desk, piece, told } = await cards();
  // The taps aren't awaited one by one: the heart must show the last state at once, and the
  // requests must still arrive as true, false, true.
  const taps = [a.onSave!(piece(0)), a.onSave!(piece(0)), a.onSave!(piece(0))];
  expect([a.isSaved(piece(0)), desk.note.get()?.text]).toEqual([true, 'Saved to wishlist']);
  await Promise.all(taps);
  expect(sent('/saved').map(({ body }) => body)).toMatchObject([
    ...[true, false, true].map((saved) => ({ stock_id: piece(0).id, saved, channel: 'app' })),
  ]);

  // This tap would remove the piece, but the portal refuses, so it must be saved again afterwards.
  // The single alert also shows that the three earlier taps raised none.
  shop.next('POST /api/weblogin/saved', { body: { success: false, message: 'The list is full.' } });
  await a.onSave!(piece(0));
  expect([a.isSaved(piece(0)), told()]).toEqual([true, ['Could not save']]);
});

it('saves for a person without the portal in the shop alone', async () => {
  const { a, piece, told } = await cards('thomas@berg.example');
  await a.onSave!(piece(0));
  await vi.waitFor(() => expect(shop.state.saved(102)).toContain(piece(0).id));
  expect([a.isSaved(piece(0)), sent('weblogin/saved'), told()]).toEqual([true, [], []]);
});

it('holds a piece and lets it go, once the portal and the person agree', async () => {
  const { a, app, piece, told } = await cards();
  const isHeld = () => a.myHold(piece(0)) !== null;
  // A reply without `success` counts as a refusal, so no hold may be recorded. The second attempt
  // gets the shop's own answer.
  shop.next('POST /api/weblogin/request', { body: {} });
  await a.onHold!(piece(0));
  expect([isHeld(), told()]).toEqual([false, ['Could not hold']]);
  await a.onHold!(piece(0));
  expect([isHeld(), told().at(-1)]).toEqual([true, 'Hold requested']);

  // Declining the question must end the release before anything is posted; only the second answer
  // sends the request.
  app.device.answer('alerts', 'show', 'Keep hold');
  await a.onRelease!(piece(0));
  expect([isHeld(), sent('/release')]).toEqual([true, []]);
  app.device.answer('alerts', 'show', 'Release');
  await a.onRelease!(piece(0));
  expect([isHeld(), told().at(-1)]).toEqual([false, 'Hold released']);
});

it('keeps the holds of one person from the next', async () => {
  const { a, app, piece } = await cards();
  const { loadHolds } = await import('./holds');
  await a.onHold!(piece(0));
  const asked = () => shop.requests.filter(({ path }) => path.endsWith('weblogin/holds'));
  // `onHold` starts a load of the holds without awaiting it. That one must finish first, or it
  // could take the delayed reply prepared below.
  await vi.waitFor(() => expect(asked().map(({ status }) => status)).toEqual([200]));
  let answer = () => {};
  shop.next('GET /api/weblogin/holds', { hold: new Promise<void>((end) => (answer = end)) });
  const late = loadHolds();
  // The request must have reached the shop before the logout, so that the first person's answer
  // really arrives during the second person's session.
  await vi.waitFor(() => expect(asked()).toHaveLength(2));
  await app.now().logout();
  await app.now().login('layla@haddad.example', 'brilliant');
  answer();
  await late;
  expect(a.myHold(piece(0))).toBeNull();
});

it('selects in the order of the ids, and opens what belongs to a piece', async () => {
  const { a, desk, navigate, piece } = await cards();
  const { selectedPieces } = await import('./actions');
  // Copies of one piece that differ only in id, which is the key of the selection. Tapping 7 a
  // second time removes it, leaving 12 and 30.
  const pieces = [30, 7, 12].map((id) => ({ ...piece(0), id }));
  pieces.forEach((one) => a.onSelect!(one));
  a.onSelect!(pieces[1]!);
  expect(selectedPieces(desk.selection.get()).map(({ id }) => id)).toEqual([12, 30]);

  a.onRequestPrice!(pieces[0]!);
  expect(desk.quote.get()).toEqual({ kind: 'quotation', items: [pieces[0]] });
  a.onChat!(pieces[0]!);
  expect(navigate).toHaveBeenCalledWith('ClientChat', {
    context: expect.objectContaining({ kind: 'product', stock_id: 30, label: 'Piece' }),
  });
});
