/** Saved pieces and named wishlists. */
import { isStale } from '@/lib/dates';
import { createStore, derive, useStore } from '@/lib/store';
import { wl } from '@/net/portal';
import {
  asId,
  asList,
  asNumber,
  asRecord,
  asText,
  firstFilled,
  firstText,
  type Id,
} from '@/net/reading';
import { isFailure, type ApiResult } from '@/net/result';
import { api, getToken } from '@/net/storefront';
import { isLost, requestAll } from '@/net/storefront/requestAll';
import { deviceStorage } from '@/platform/deviceStorage';

import type { NamedWishlist, PieceLike, WishlistValue } from './types';
import { configValue } from '../config/configuration';
import { identity } from '../session/session';

const saved = createStore<ReadonlySet<string>>(new Set());
const namedLists = createStore<NamedWishlist[]>([]);

/** The list picker: open while there is a piece to save. */
interface Picker {
  piece: PieceLike;
  loading: boolean;
  error: string | null;
}
const CLOSED: Picker = { piece: null, loading: false, error: null };
export const picker = createStore(CLOSED);

const idOf = (piece: PieceLike): Id | null => {
  if (typeof piece !== 'object' || !piece) return asId(piece);
  return asId(piece.id) ?? asId(piece.stock_id);
};

const VISITOR = 'visitor';
/** The visitor's, until all are sent for the user who has signed in since. */
const claimedBy = (userKey: string) => `${VISITOR}, now ${userKey}`;
/** Whose hearts these are: a user's `identity`, `VISITOR`, `claimedBy`, or '' if that isn't known. */
let owner = '';

function setOwner(next: string) {
  owner = next;
  void deviceStorage.wishlistOwner.write(next);
}

function addIds(ids: readonly (Id | null | undefined)[]) {
  if (!identity() && owner !== VISITOR) {
    saved.set(new Set());
    setOwner(VISITOR);
  }
  const before = saved.get();
  const fresh = ids.filter((id) => id != null).map(String);
  if (fresh.some((id) => !before.has(id))) saved.set(new Set([...before, ...fresh]));
}

function removeId(id: Id) {
  const rest = new Set(saved.get());
  if (rest.delete(String(id))) saved.set(rest);
}

let heartsSent: Promise<unknown> = Promise.resolve();

/** Registers the request of a heart, so that no older list of the saved pieces undoes it. */
export function sendHeart<Response>(request: Promise<Response>): Promise<Response> {
  heartsSent = Promise.all([heartsSent, request]).then(() => undefined);
  return request;
}

/** A heart tapped meanwhile is newer than the response: then it asks again. */
async function afterHearts<Response>(fetch: () => Promise<Response>): Promise<Response> {
  const sent = heartsSent;
  const user = identity();
  await sent;
  const response = await fetch();
  return sent === heartsSent || identity() !== user ? response : afterHearts(fetch);
}

/** The server's saved pieces. */
export const fetchSaved = () => afterHearts(api.wishlist);

// `add`, `remove` and `setSaved` are optimistic: the server's response never rolls them back.
function add(piece: PieceLike): boolean {
  const id = idOf(piece);
  if (id === null || saved.get().has(String(id))) return false;
  if (namedLists.get().length) {
    promptSave(piece);
  } else {
    addIds([id]);
    void sendHeart(api.addWishlist(id));
  }
  return true;
}

function remove(id: Id) {
  removeId(id);
  return sendHeart(api.removeWishlist(id));
}

async function setSaved(piece: PieceLike, isSaved: boolean): Promise<ApiResult | null> {
  const id = idOf(piece);
  if (id === null) return null;
  if (!isSaved) return remove(id);
  addIds([id]);
  return sendHeart(api.addWishlist(id));
}

const hasPortal = () => configValue.get().feat('account', 'business_portal');

/** The pieces that the shop lists as saved; null when that isn't known. */
function readSaved(response: ApiResult<'items' | 'wishlist' | 'data'>): Id[] | null {
  if (response.success !== true) return null;
  const entries = asList(firstFilled(response, 'items', 'wishlist', 'data'), asRecord);
  return asList(
    entries.map((entry) => asId(firstFilled(entry, 'stock_id', 'id', 'product_id'))),
    asId,
  );
}

/** The same for the portal, where trade customers save too. */
async function fetchSavedAtPortal(): Promise<Id[] | null> {
  if (!hasPortal()) return [];
  const response = await wl<'ids'>('saved');
  if (response.success === true) return asList(response.ids, asId);
  return response.disabled ? [] : null;
}

async function saveForUser(id: string) {
  const body = { stock_id: Number(id), saved: true, channel: 'app' };
  if (hasPortal()) void sendHeart(wl('saved', { method: 'POST', body }));
  return sendHeart(api.addWishlist(id));
}

let loadedAt = 0;
export const isWishlistStale = () => isStale(loadedAt);

/**
 * For a signed-in user, the server's saved pieces count: another phone may have changed them, and
 * another user may have left theirs here. What was saved before signing in is added to them.
 */
export async function refreshWishlist(): Promise<void> {
  await restored;
  const userKey = identity();
  if (!userKey) {
    // An earlier version didn't store the owner.
    if (!owner) setOwner(VISITOR);
    return;
  }
  const isVisitors = [VISITOR, claimedBy(userKey)].includes(owner);
  if (isVisitors) {
    setOwner(claimedBy(userKey));
  } else if (owner !== userKey) {
    saved.set(new Set());
    setOwner(userKey);
  }
  loadedAt = 0;
  if (!getToken()) return;
  if (isVisitors) {
    const responses = await requestAll([...saved.get()], saveForUser);
    if (identity() !== userKey || responses.some(isLost)) return;
    setOwner(userKey);
  }
  const [atShop, atPortal] = await afterHearts(() =>
    Promise.all([api.wishlist().then(readSaved), fetchSavedAtPortal()]),
  );
  if (!atShop || identity() !== userKey) return;
  if (!atPortal) return addIds(atShop);
  loadedAt = Date.now();
  saved.set(new Set([...atShop, ...atPortal].map(String)));
}

export function readList(value: unknown): NamedWishlist | null {
  const list = asRecord(value);
  const id = asId(list.id);
  if (id === null) return null;
  return {
    id,
    name: firstText(list, 'name'),
    description: firstText(list, 'description'),
    item_count: asNumber(firstFilled(list, 'item_count', 'items_count'), null),
  };
}

/** On a failure the lists already loaded stay. */
async function fetchLists(): Promise<ApiResult> {
  const userKey = identity();
  const response = await api.wishlists();
  if (response.success === true && identity() === userKey) {
    namedLists.set(asList(response.wishlists, readList));
  }
  return response;
}

async function loadLists(): Promise<NamedWishlist[]> {
  if (!getToken()) return [];
  await fetchLists();
  return namedLists.get();
}

/** Named lists are per user, unlike the saved ids. */
export function resetLists(): void {
  namedLists.set([]);
  picker.set(CLOSED);
}

/** Saves a piece to a named list and the wishlist; false when the list wasn't confirmed. */
async function saveTo(listId: Id, piece: PieceLike): Promise<boolean> {
  const id = idOf(piece);
  if (id === null) return false;
  addIds([id]);
  const response = await api.addWishlistItem(listId, id, 1, '');
  // The next user must not get the piece too.
  if (response._aborted) return false;
  await sendHeart(api.addWishlist(id));
  // By now it may be open for another piece.
  if (picker.get().piece === piece) picker.set(CLOSED);
  return !isFailure(response);
}

/** Lists aren't persisted, so they are fetched each time the picker opens. */
function promptSave(piece: PieceLike): void {
  picker.set({ ...CLOSED, piece: piece ?? null });
  if (piece != null) void loadPickerLists();
}

/** Also the picker's retry action. */
export async function loadPickerLists(): Promise<void> {
  const { piece } = picker.get();
  picker.patch({ loading: true, error: null });
  const response = await fetchLists();
  if (picker.get().piece !== piece) return;
  const error = response.success === true ? null : asText(response.message);
  picker.patch({ loading: false, error });
}

const value = derive<WishlistValue>([saved, namedLists], () => {
  const ids = saved.get();
  return {
    ids,
    count: ids.size,
    has: (id) => ids.has(String(id)),
    add,
    remove: (id) => void remove(id),
    bump: (id) => addIds([id]),
    setSaved,
    merge: addIds,
    refresh: refreshWishlist,
    lists: namedLists.get(),
    loadLists,
    saveTo,
    promptSave,
  };
});

export const getWishlist = value.get;
/** Lets a single heart subscribe, and re-render only when its own piece changes. */
export const onSavedChange = saved.subscribe;
/** Takes back a `bump` whose save has failed; sends no request. */
export const unbump = (id: Id) =>
  saved.set(new Set([...saved.get()].filter((other) => other !== String(id))));

export const useWishlist = () => useStore(value);

/** Creates a list and saves the piece to it; false when either step fails. */
export async function saveToNewList(name: string, piece: PieceLike): Promise<boolean> {
  const wanted = name.trim();
  if (!wanted || piece == null) return false;
  const user = identity();
  const response = await api.createWishlist(wanted, '');
  if (response._aborted) return false;
  const isWanted = (list: NamedWishlist) => list.name === wanted;
  const created =
    readList(response.wishlist) ?? asList(response.wishlists, readList).find(isWanted);
  const list = created ?? (await loadLists()).find(isWanted);
  if (created) await loadLists();
  if (!list || identity() !== user) return false;
  return saveTo(list.id, piece);
}

export const usePicker = () => useStore(picker);

let restored: Promise<void> = Promise.resolve();

/** Restores the persisted ids and persists later changes; returns the cleanup function. */
export function startWishlist(): () => void {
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
