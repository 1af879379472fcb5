/*
 * Runs the app's wishlist, hearts and cart against a shop server that is started for each test,
 * and checks what the phone holds as well as what the server received. Launches within a test
 * share one phone, so a second `launchApp` shows what storage has kept. With `shop.next` a test
 * alters, holds or drops responses, often to act while a request is still open. Requests run in
 * the background, so their effects are awaited with `eventually`.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';

import { createTestPhone, settled, startTestShop } from '@test/app';
import { eventually } from '@test/eventually';

import type { Shop } from '../../../sample/server';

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

/**
 * Signs in only if the launch hasn't restored a session, so `email` has no effect when a user is
 * still signed in.
 */
async function launchApp(email = 'thomas@berg.example') {
  const app = await phone.launch(shop);
  await app.ready();
  if (!app.now().isAuthed) await app.now().login(email, 'brilliant');
  const { getWishlist, saveToNewList } = await import('./wishlist');
  const { getCart } = await import('./cart');
  return { app, wishlist: getWishlist, saveToNewList, cart: getCart };
}
/**
 * Matches the end of the path, so '/wishlist' doesn't count requests to '/wishlists'.
 */
const sent = (method: string, suffix: string) =>
  shop.requests.filter(({ method: m, path }) => m === method && path.endsWith(suffix)).length;

it("saved pieces are persisted and merged with the server's", async () => {
  const piece = { stock_id: (await import('../../../sample/data/pieces')).allPieces()[0]!.id };
  const { wishlist } = await launchApp();
  // The empty record has no id and the last call repeats a saved piece; both leave nothing to do.
  expect([wishlist().add({}), wishlist().add(piece), wishlist().add(piece)]).toEqual([
    false,
    true,
    false,
  ]);
  expect(wishlist().has(String(piece.stock_id))).toBe(true);
  // The shop knows Thomas as 102 and, further down, Anaya as 101.
  await eventually(() => expect(shop.state.saved(102)).toEqual([piece.stock_id]));

  // Saved at the server only, so the next launch has to load it, while `piece` is already in
  // storage.
  const other = (await import('../../../sample/data/pieces')).allPieces()[1]!.id;
  shop.state.save(102, other, true);
  // The server names its fields differently.
  shop.next(/^GET .*\/wishlist(\?|$)/, { garble: 'otherDialect', times: Infinity });
  const next = await launchApp();
  await eventually(() =>
    expect([...next.wishlist().ids]).toEqual([piece.stock_id, other].map(String)),
  );
  next.wishlist().remove(other);
  await eventually(() => expect(shop.state.saved(102)).toEqual([piece.stock_id]));
});

it('a heart taken back while the saved pieces load stays taken back', async () => {
  const { wishlist } = await launchApp();
  const requests = () => sent('GET', '/wishlist');
  // The sign-in's own.
  await eventually(() => expect(requests()).toBe(1));
  // On the phone before the refresh and also in its response, so only the removal in between can
  // take it away.
  wishlist().merge([1001]);
  let respond = () => {};
  shop.next(/^GET .*\/wishlist(\?|$)/, {
    hold: new Promise<void>((resolve) => (respond = resolve)),
    body: { success: true, items: [{ stock_id: 1001 }] },
  });
  const loading = wishlist().refresh();
  await eventually(() => expect(requests()).toBe(2));
  // Changes `heartsSent` while the response is held. `afterHearts` therefore discards that
  // response and asks again, instead of adding 1001 back.
  wishlist().remove(1001);
  respond();
  await loading;
  expect(wishlist().has(1001)).toBe(false);
});

it("the portal's pieces are added while a heart is on its way, except one taken back", async () => {
  const [kept, takenBack, elsewhere] = (await import('../../../sample/data/pieces'))
    .allPieces()
    .map(({ id }) => id);
  const { wishlist } = await launchApp();
  const { fetchPortalSaved } = await import('./hearts');
  wishlist().merge([kept!, takenBack!]);
  let respond = () => {};
  // Keeps the removal unsettled while the portal is asked, so that `takenBack` has to filter the
  // response.
  shop.next(/^DELETE .*\/wishlist/, { hold: new Promise<void>((resolve) => (respond = resolve)) });
  wishlist().remove(takenBack!);
  // The portal still lists the removed piece, as it would until the removal arrives; `elsewhere`
  // isn't on the phone yet.
  for (const id of [kept, takenBack, elsewhere]) shop.state.save(102, id!, true);
  // Called directly because `loadPortalHearts` would wait for the held removal.
  await fetchPortalSaved();
  expect([...wishlist().ids].map(Number)).toEqual([kept, elsewhere]);
  respond();
});

it("the server's pieces are added to the phone's, until somebody else signs in", async () => {
  const [own, onPhone, anayas] = (await import('../../../sample/data/pieces'))
    .allPieces()
    .map(({ id }) => id);
  shop.state.save(101, anayas!, true);
  shop.state.save(102, own!, true);
  // An earlier version didn't store whose they are.
  phone.storage.set('qv_wishlist', JSON.stringify([onPhone]));
  const { app, wishlist } = await launchApp();
  const hearts = () => [...wishlist().ids].map(Number);
  // With no stored owner, `refreshHearts` assigns the phone's pieces to whoever signs in rather
  // than clearing them.
  await eventually(() => expect(hearts()).toEqual([onPhone, own]));
  // On another phone.
  shop.state.save(102, own!, false);
  // A refresh only adds, so a piece that was removed elsewhere stays on this phone.
  await wishlist().refresh();
  expect([hearts(), shop.state.saved(102)]).toEqual([[onPhone, own], []]);

  await app.now().logout();
  expect(hearts()).toEqual([onPhone, own]);
  // Shows that the previous user's hearts go before any response arrives: `refreshHearts` clears
  // them as soon as the identity differs from `owner`.
  const reconnect = shop.next(/\/wishlist(\?|$)/, { drop: true, times: Infinity });
  await app.now().login('anaya@mehta.example', 'brilliant');
  await eventually(() => expect(hearts()).toEqual([]));
  await settled();
  reconnect();
  // The dropped requests loaded nothing, so Anaya's piece can only arrive through a new refresh.
  app.device.emit('app', 'foreground');
  await eventually(() => expect(hearts()).toEqual([anayas]));
});

it('saving opens the picker once lists have loaded, and sign-out clears the lists', async () => {
  const [one, two] = (await import('../../../sample/data/pieces')).allPieces();
  const { app, wishlist, saveToNewList } = await launchApp();
  expect(wishlist().lists).toEqual([]);
  wishlist().promptSave(one!.id);
  await eventually(() => expect(wishlist().lists.map(({ name }) => name)).toContain('Anniversary'));
  // Once lists are loaded, `add` returns true for opening the picker, but the piece isn't saved
  // until a list is chosen.
  expect([wishlist().add(two!.id), wishlist().has(two!.id)]).toEqual([true, false]);
  // This endpoint needn't send `success`.
  shop.next(/^POST .*items/, { body: {} });
  expect(await saveToNewList(' For June ', two!.id)).toEqual({});
  expect(wishlist().has(two!.id)).toBe(true);
  expect(wishlist().lists.find(({ name }) => name === 'For June')).toMatchObject({ item_count: 0 });
  await app.now().logout();
  // Sign-out clears the lists but keeps the one heart, which stays until a different user signs
  // in.
  expect([wishlist().lists, wishlist().count]).toEqual([[], 1]);
});

it('a save that ends late leaves the picker open for the next piece', async () => {
  const { wishlist } = await launchApp();
  const { picker } = await import('./wishlist');
  const [ring, brooch] = [{ id: 12 }, { id: 13 }];
  wishlist().promptSave(ring);
  const pending = wishlist().saveTo(1, ring);
  // The picker now shows the brooch, so the end of the ring's save must not close it.
  wishlist().promptSave(brooch);
  await pending;
  expect(picker.get().piece).toBe(brooch);
  await wishlist().saveTo(1, brooch);
  expect(picker.get().piece).toBeNull();
});

it.each([
  ['to a list', 'POST', '/items'],
  ['to a new list', 'GET', '/wishlists'],
])(
  'a save %s that ends after another user has signed in adds nothing to their wishlist',
  async (target, method, path) => {
    const { app, wishlist, saveToNewList } = await launchApp();
    let respond = () => {};
    const hold = new Promise<void>((resolve) => (respond = resolve));
    shop.next(new RegExp(`^${method} .*${path}`), { hold });
    const pending = target === 'to a list' ? wishlist().saveTo(1, 12) : saveToNewList('June', 12);
    // The request has to be open before the user changes, or the save wouldn't span both sessions.
    // For a new list, the held request is the one that loads the lists.
    await eventually(() => expect(sent(method, path)).toBe(1));
    await app.now().login('anaya@mehta.example', 'brilliant');
    respond();
    await pending;
    // A POST here would put piece 12 into the wishlist of Anaya, who is signed in by now.
    expect(sent('POST', '/wishlist')).toBe(0);
  },
);

it('the cart computes totals, is persisted, and syncs once after a burst of changes', async () => {
  const { cart } = await launchApp();
  cart().add({ id: 12, title: 'Ring', price: '100', images: [{ image_url: 'a.jpg' }] });
  // Matches the ring despite the text id and raises its quantity from 1 to 3.
  cart().add({ id: '12' }, 2);
  cart().add({ stock_id: 13, price: 50 });
  // Becomes 1, so the subtotal is 3 × 100 + 1 × 50 = 350, exactly what the coupon below was
  // calculated for.
  cart().setQty(13, -4);
  cart().setCoupon({ code: 'X', discount: 500, subtotal: 350 });
  expect(cart()).toMatchObject({ count: 4, subtotal: 350, discount: 350 });
  // Raises the subtotal to 400, which no longer matches the coupon's 350.
  cart().setQty(13, 2);
  expect(cart()).toMatchObject({ subtotal: 400, coupon: null, discount: 0 });
  cart().setQty(13, 1);
  expect(cart().items[0]).toMatchObject({ name: 'Ring', image: 'a.jpg', qty: 3 });
  // The changes above fall within one debounce period, so they share a single request.
  await eventually(() => expect(sent('POST', '/cart/sync')).toBe(1));

  const next = await launchApp();
  await eventually(() => expect(next.cart().count).toBe(4));
  next.cart().clear();
  expect(next.cart()).toMatchObject({ items: [], coupon: null, discount: 0 });
  await eventually(() => expect(phone.storage.get('qv_cart')).toBe('[]'));
});

it("somebody else's sign-in empties the phone's cart, but not theirs on the server", async () => {
  const { cart } = await launchApp();
  const { emitSession } = await import('../session/events');
  cart().add({ id: 12, price: 100 });
  await eventually(() => expect(sent('POST', '/cart/sync')).toBe(1));
  // Faked only after the first sync has been sent, so a timer counted below could only come from
  // emptying the cart.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  emitSession('newUser');
  expect([cart().count, vi.getTimerCount()]).toEqual([0, 0]);
  vi.useRealTimers();
});
