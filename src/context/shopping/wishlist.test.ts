import { afterEach, beforeEach, expect, it, vi } from 'vitest';

import { newPhone, openShop } from '@test/app';

import type { Shop } from '../../../sample/server';

let shop: Shop;
let phone: ReturnType<typeof newPhone>;
beforeEach(async () => {
  shop = await openShop();
  phone = newPhone();
});
afterEach(async () => {
  phone.close();
  await shop.close();
});

async function launched(email = 'thomas@berg.example') {
  const app = await phone.launch(shop);
  await app.ready();
  if (!app.now().isAuthed) await app.now().login(email, 'brilliant');
  const { getWishlist, saveToNewList } = await import('./wishlist');
  const { getCart } = await import('./cart');
  return { app, wishes: getWishlist, saveToNewList, cart: getCart };
}
const sent = (method: string, end: string) =>
  shop.requests.filter(({ method: m, path }) => m === method && path.endsWith(end)).length;

it('hearts stay on the device, and grow by those of the server', async () => {
  const piece = { stock_id: (await import('../../../sample/data/pieces')).allPieces()[0]!.id };
  const { wishes } = await launched();
  expect([wishes().add({}), wishes().add(piece), wishes().add(piece)]).toEqual([
    ...[false, true, false],
  ]);
  expect(wishes().has(String(piece.stock_id))).toBe(true);
  await vi.waitFor(() => expect(shop.state.saved(102)).toEqual([piece.stock_id]));

  const other = (await import('../../../sample/data/pieces')).allPieces()[1]!.id;
  shop.state.save(102, other, true);
  const next = await launched();
  await vi.waitFor(() =>
    expect([...next.wishes().ids]).toEqual([piece.stock_id, other].map(String)),
  );
  next.wishes().remove(other);
  await vi.waitFor(() => expect(shop.state.saved(102)).toEqual([piece.stock_id]));
});

it('a heart asks for a list once the lists are there, and their names go with the person', async () => {
  const [one, two] = (await import('../../../sample/data/pieces')).allPieces();
  const { app, wishes, saveToNewList } = await launched();
  expect(wishes().lists).toEqual([]);
  wishes().promptSave(one!.id);
  await vi.waitFor(() => expect(wishes().lists.map(({ name }) => name)).toContain('Anniversary'));
  expect([wishes().add(two!.id), wishes().has(two!.id)]).toEqual([true, false]);
  expect(await saveToNewList(' For June ', two!.id)).toBe(true);
  expect(wishes().has(two!.id)).toBe(true);
  expect(wishes().lists.find(({ name }) => name === 'For June')).toMatchObject({ item_count: 0 });
  await app.now().logout();
  expect([wishes().lists, wishes().count]).toEqual([[], 1]);
});

it('the cart adds up, stays on the device, and is told once after a run of changes', async () => {
  const { cart } = await launched();
  cart().add({ id: 12, title: 'Ring', price: '100', images: [{ image_url: 'a.jpg' }] });
  cart().add({ id: '12' }, 2);
  cart().add({ stock_id: 13, price: 50 });
  cart().setQty(13, -4);
  cart().setCoupon({ code: 'X', discount: 500 });
  expect(cart()).toMatchObject({ count: 4, subtotal: 350, discount: 350 });
  expect(cart().items[0]).toMatchObject({ name: 'Ring', image: 'a.jpg', qty: 3 });
  await vi.waitFor(() => expect(sent('POST', '/cart/sync')).toBe(1), { timeout: 2500 });

  const next = await launched();
  await vi.waitFor(() => expect(next.cart().count).toBe(4));
  next.cart().clear();
  expect(next.cart()).toMatchObject({ items: [], coupon: null, discount: 0 });
  await vi.waitFor(() => expect(phone.kept.get('qv_cart')).toBe('[]'));
});
