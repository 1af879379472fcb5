/** Saved pieces and named wishlists. */
import { isStale } from '@/lib/dates';
import { createStore, derive, useStore } from '@/lib/store';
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
import { deviceStorage } from '@/platform/deviceStorage';

import type { NamedWishlist, PieceLike, WishlistValue } from './types';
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

/** Whose hearts these are, by `identity`; empty if that was never stored. */
let owner = '';

function addIds(ids: readonly (Id | null | undefined)[]) {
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
export async function afterHearts<Response>(fetch: () => Promise<Response>): Promise<Response> {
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

let loadedAt = 0;
export const isWishlistStale = () => isStale(loadedAt);

/** Adds the server's saved pieces to the phone's; those of another user end here. */
export async function refreshWishlist(): Promise<void> {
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
  if (response.success !== true || identity() !== userKey) return;
  loadedAt = Date.now();
  const entries = asList(firstFilled(response, 'items', 'wishlist', 'data'), asRecord);
  addIds(entries.map((entry) => asId(firstFilled(entry, 'stock_id', 'id', 'product_id'))));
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
