/** Hearts: the saved pieces of this phone, the storefront and, for trade customers, the portal. */
import { isStale } from '@/lib/dates';
import { createStore, useStore, type Readable } from '@/lib/store';
import { postToPortal, wl } from '@/net/portal';
import { asId, asList, asRecord, firstFilled, type Id } from '@/net/reading';
import { api, getToken } from '@/net/storefront';
import { deviceStorage } from '@/platform/deviceStorage';

import { isBizMenuOn } from '../portal/bizMenu';
import { identity, sameUser } from '../session/session';

const saved = createStore<ReadonlySet<string>>(new Set());
/** The ids of the saved pieces, as text. */
export const hearts: Readable<ReadonlySet<string>> = saved;

export const hasHeart = (id: Id) => saved.get().has(String(id));

/** Whose hearts these are, by `identity`; empty if that was never stored. */
let owner = '';

/** Taken back on this phone: while a heart is on its way, the portal may still list them. */
const takenBack = new Set<string>();

/** On this phone only. */
export function addHearts(ids: readonly (Id | null | undefined)[]) {
  const before = saved.get();
  const fresh = ids.filter((id) => id != null).map(String);
  fresh.forEach((id) => takenBack.delete(id));
  if (fresh.some((id) => !before.has(id))) saved.set(new Set([...before, ...fresh]));
}

/** On this phone only. */
export function dropHeart(id: Id) {
  takenBack.add(String(id));
  const rest = new Set(saved.get());
  if (rest.delete(String(id))) saved.set(rest);
}

// ---- Setting a heart ----

let heartsSent: Promise<unknown> = Promise.resolve();
let areHeartsSettled = true;

/** Registers the request of a heart, so that no older list of the saved pieces undoes it. */
function sendHeart<Response>(request: Promise<Response>): Promise<Response> {
  const sent = Promise.all([heartsSent, request]).then(() => {
    areHeartsSettled = sent === heartsSent;
  });
  heartsSent = sent;
  areHeartsSettled = false;
  return request;
}

/** Sets a heart on this phone and at the storefront, whose response never rolls it back. */
export function setHeart(id: Id, isOn: boolean) {
  if (isOn) addHearts([id]);
  else dropHeart(id);
  return sendHeart(isOn ? api.addWishlist(id) : api.removeWishlist(id));
}

const confirmedSaves = createStore(0);

/** Increments whenever the portal confirms a save, so that its saved list can be refetched. */
export const useConfirmedSaves = () => useStore(confirmedSaves);

/**
 * Sets a heart at the portal, where trade customers find their saved pieces. Null if the user has
 * changed meanwhile.
 */
export async function setPortalHeart(id: Id, isOn: boolean, correlation_id: string) {
  const isSameUser = sameUser();
  const body = { stock_id: Number(id), saved: isOn, channel: 'app', correlation_id };
  const response = await enqueue(id, async () =>
    // It may have waited for an earlier tap, and the user have changed.
    isSameUser() ? sendHeart(postToPortal('saved', body)) : null,
  );
  if (response?.success) confirmedSaves.set(confirmedSaves.get() + 1);
  return response;
}

const queues = new Map<string, Promise<unknown>>();

/** Serialises the requests for one piece, so that quick taps reach the portal in order. */
function enqueue<Response>(id: Id, send: () => Promise<Response>): Promise<Response> {
  const key = String(id);
  const request = (queues.get(key) ?? Promise.resolve()).then(send);
  queues.set(key, request);
  void request.then(() => {
    if (queues.get(key) === request) queues.delete(key);
  });
  return request;
}

// ---- Loading them ----

/** A heart tapped meanwhile is newer than the response: then it asks again. */
async function afterHearts<Response>(fetch: () => Promise<Response>): Promise<Response> {
  const sent = heartsSent;
  await sent;
  const response = await fetch();
  return sent === heartsSent ? response : afterHearts(fetch);
}

/** The storefront's saved pieces. */
export const fetchSaved = () => afterHearts(api.wishlist);

let loadedAt = 0;
export const areHeartsStale = () => isStale(loadedAt);

/** Adds the storefront's saved pieces to the phone's; those of another user end here. */
export async function refreshHearts(): Promise<void> {
  await restored;
  const userKey = identity();
  if (!userKey) return;
  if (owner !== userKey) {
    if (owner) saved.set(new Set());
    owner = userKey;
    loadedAt = 0;
    void deviceStorage.wishlistOwner.write(owner);
  }
  if (!getToken()) return;
  const response = await fetchSaved();
  if (response.success !== true) return;
  loadedAt = Date.now();
  const entries = asList(firstFilled(response, 'items', 'wishlist', 'data'), asRecord);
  addHearts(entries.map((entry) => asId(firstFilled(entry, 'stock_id', 'id', 'product_id'))));
}

/**
 * The portal's saved pieces, without waiting for a heart that is on its way. They are added to the
 * phone's; if there is one, except for those that were taken back.
 */
export async function fetchPortalSaved() {
  const sent = areHeartsSettled && heartsSent;
  const response = await wl<'ids'>('saved');
  if (response.success === true) {
    const isLatest = sent === heartsSent;
    const ids = asList(response.ids, asId);
    addHearts(ids.filter((id) => isLatest || !takenBack.has(String(id))));
  }
  return response;
}

/** Adds a trade customer's saved pieces, once no heart is on its way. */
export async function loadPortalHearts(): Promise<void> {
  if (isBizMenuOn()) await afterHearts(fetchPortalSaved);
}

let restored: Promise<void> = Promise.resolve();

/** Restores the persisted ids and persists later changes; returns the cleanup function. */
export function startHearts(): () => void {
  let stop: (() => void) | null = null;
  let stopped = false;
  const { wishlist, wishlistOwner } = deviceStorage;
  restored = Promise.all([wishlist.read(), wishlistOwner.read()]).then(([stored, storedOwner]) => {
    if (stopped) return;
    owner ||= storedOwner ?? '';
    const write = () => void wishlist.write([...saved.get()]);
    const addedBeforeLoad = saved.get();
    saved.set(new Set([...addedBeforeLoad, ...asList(stored, asId).map(String)]));
    if (addedBeforeLoad.size) write();
    stop = saved.subscribe(write);
  });
  return () => {
    stopped = true;
    stop?.();
  };
}
