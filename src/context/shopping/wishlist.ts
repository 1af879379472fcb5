/** The pieces that people saved, and the named lists that they keep them in. */
import { createStore, derive, useStore } from '@/lib/store';
import { asId, asList, asNumber, asRecord, asText, type Id } from '@/net/reading';
import type { ApiResult } from '@/net/result';
import { api, getToken } from '@/net/storefront';
import { deviceStorage } from '@/platform/deviceStorage';

import { identity } from '../session/session';
import type { NamedWishlist, PieceLike, WishlistValue } from '../types';

const saved = createStore<ReadonlySet<string>>(new Set());
const named = createStore<NamedWishlist[]>([]);

/** The list picker: open while there is a piece to save. */
interface Picker {
  piece: PieceLike;
  /** Whether the lists are on their way, or why they are not. */
  loading: boolean;
  error: string | null;
}
const CLOSED: Picker = { piece: null, loading: false, error: null };
const picker = createStore(CLOSED);

const idOf = (piece: PieceLike): Id | null => {
  if (typeof piece !== 'object' || !piece) return asId(piece);
  return asId(piece.id) ?? asId(piece.stock_id);
};

function put(ids: readonly (Id | null | undefined)[]) {
  const before = saved.get();
  const fresh = ids.filter((id) => id != null).map(String);
  if (fresh.some((id) => !before.has(id))) saved.set(new Set([...before, ...fresh]));
}

function takeOut(id: Id) {
  const rest = new Set(saved.get());
  if (rest.delete(String(id))) saved.set(rest);
}

// A heart answers at once; the server's answers change nothing here.
const tell = (answer: Promise<unknown>) => void answer;

function add(piece: PieceLike): boolean {
  const id = idOf(piece);
  if (id === null || saved.get().has(String(id))) return false;
  if (named.get().length) {
    promptSave(piece);
  } else {
    put([id]);
    tell(api.addWishlist(id));
  }
  return true;
}

function remove(id: Id): void {
  takeOut(id);
  tell(api.removeWishlist(id));
}

function setSaved(piece: PieceLike, isSaved: boolean): void {
  const id = idOf(piece);
  if (id === null) return;
  if (!isSaved) return remove(id);
  put([id]);
  tell(api.addWishlist(id));
}

/** Adds what the server has saved for this person; takes nothing away. */
export async function refreshWishlist(): Promise<void> {
  if (!getToken()) return;
  const person = identity();
  const answer = await api.wishlist();
  if (answer.success !== true || identity() !== person) return;
  const entries = asList(answer.items ?? answer.wishlist ?? answer.data, asRecord);
  put(entries.map(({ stock_id, id, product_id }) => asId(stock_id ?? id ?? product_id)));
}

function readList(value: unknown): NamedWishlist | null {
  const list = asRecord(value);
  const id = asId(list.id);
  const count = list.item_count ?? list.items_count;
  return id === null
    ? null
    : { ...list, id, name: asText(list.name), item_count: asNumber(count, null) };
}

/** When the server doesn't answer, the lists that are known stay. */
async function askForLists(): Promise<ApiResult> {
  const person = identity();
  const answer = await api.wishlists();
  if (answer.success === true && identity() === person) {
    named.set(asList(answer.wishlists, readList));
  }
  return answer;
}

async function loadLists(): Promise<NamedWishlist[]> {
  if (!getToken()) return [];
  await askForLists();
  return named.get();
}

/** Names of lists belong to one person. */
export function dropLists(): void {
  named.set([]);
  picker.set(CLOSED);
}

/** Into a list with a name, and among the hearts; false when the server didn't confirm the list. */
async function saveTo(listId: Id, piece: PieceLike): Promise<boolean> {
  const id = idOf(piece);
  if (id === null) return false;
  put([id]);
  const answer = await api.addWishlistItem(listId, id, 1, '');
  await api.addWishlist(id);
  picker.set(CLOSED);
  return answer.success === true;
}

/** After a cold start the lists are missing: they are asked for each time the picker opens. */
function promptSave(piece: PieceLike): void {
  picker.set({ ...CLOSED, piece: piece ?? null });
  if (piece != null) void showLists();
}

/** For the picker, also to try again. */
export async function showLists(): Promise<void> {
  const { piece } = picker.get();
  picker.patch({ loading: true, error: null });
  const answer = await askForLists();
  if (picker.get().piece !== piece) return;
  const error = answer.success === true ? null : asText(answer.message);
  picker.patch({ loading: false, error });
}

const value = derive<WishlistValue>([saved, named], () => {
  const ids = saved.get();
  return {
    ids,
    count: ids.size,
    has: (id) => ids.has(String(id)),
    add,
    remove,
    bump: (id) => put([id]),
    setSaved,
    merge: put,
    refresh: refreshWishlist,
    lists: named.get(),
    loadLists,
    saveTo,
    promptSave,
  };
});

export const getWishlist = value.get;
/** For a heart of its own, which redraws only when its piece changes. */
export const onSavedChange = saved.subscribe;
export const useWishlist = () => useStore(value);

/** A new list with this name, and the piece in it; false when the server made none. */
export async function saveToNewList(name: string, piece: PieceLike): Promise<boolean> {
  const wanted = name.trim();
  if (!wanted || piece == null) return false;
  const answer = await api.createWishlist(wanted, '');
  const isWanted = (list: NamedWishlist) => list.name === wanted;
  const made = readList(answer.wishlist) ?? asList(answer.wishlists, readList).find(isWanted);
  const list = made ?? (await loadLists()).find(isWanted);
  if (made) await loadLists();
  if (!list) return false;
  return saveTo(list.id, piece);
}

export const usePicker = () => useStore(picker);

/** Takes up the hearts of last time, and keeps those to come; answers how to stop. */
export function startWishlist(): () => void {
  let stop: (() => void) | null = null;
  let stopped = false;
  void deviceStorage.wishlist.read().then((stored) => {
    if (stopped) return;
    const write = () => void deviceStorage.wishlist.write([...saved.get()]);
    const early = saved.get().size;
    put(asList(stored, asId));
    if (early) write();
    stop = saved.subscribe(write);
  });
  return () => {
    stopped = true;
    stop?.();
  };
}
