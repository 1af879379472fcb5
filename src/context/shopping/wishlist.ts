/** The named wishlists and the list picker; `useWishlist` offers them together with the hearts. */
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

import { addHearts, hasHeart, hearts, refreshHearts, setHeart } from './hearts';
import type { NamedWishlist, PieceLike, WishlistValue } from './types';
import { sameUser } from '../session/session';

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

/** Saves a piece, or opens the list picker for it. */
function add(piece: PieceLike): boolean {
  const id = idOf(piece);
  if (id === null || hasHeart(id)) return false;
  if (namedLists.get().length) promptSave(piece);
  else void setHeart(id, true);
  return true;
}

async function setSaved(piece: PieceLike, isSaved: boolean): Promise<ApiResult | null> {
  const id = idOf(piece);
  return id === null ? null : setHeart(id, isSaved);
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
  const response = await api.wishlists();
  if (response.success === true) namedLists.set(asList(response.wishlists, readList));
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

/** Saves a piece to a named list and the wishlist; resolves to the list's response. */
async function saveTo(listId: Id, piece: PieceLike): Promise<ApiResult | null> {
  const id = idOf(piece);
  if (id === null) return null;
  addHearts([id]);
  const response = await api.addWishlistItem(listId, id, 1, '');
  // The next user must not get the piece too.
  if (response._aborted) return response;
  await setHeart(id, true);
  // By now it may be open for another piece.
  if (picker.get().piece === piece) picker.set(CLOSED);
  return response;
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

const value = derive<WishlistValue>([hearts, namedLists], () => {
  const ids = hearts.get();
  return {
    ids,
    count: ids.size,
    has: (id) => ids.has(String(id)),
    add,
    remove: (id) => void setHeart(id, false),
    bump: (id) => addHearts([id]),
    setSaved,
    merge: addHearts,
    refresh: refreshHearts,
    lists: namedLists.get(),
    loadLists,
    saveTo,
    promptSave,
  };
});

export const getWishlist = value.get;
export const useWishlist = () => useStore(value);

/** Creates a list and saves the piece to it; resolves to the response that decides, if any. */
export async function saveToNewList(name: string, piece: PieceLike): Promise<ApiResult | null> {
  const wanted = name.trim();
  if (!wanted || piece == null) return null;
  const isSameUser = sameUser();
  const response = await api.createWishlist(wanted, '');
  if (response._aborted) return response;
  const isWanted = (list: NamedWishlist) => list.name === wanted;
  const created =
    readList(response.wishlist) ?? asList(response.wishlists, readList).find(isWanted);
  const list = created ?? (await loadLists()).find(isWanted);
  if (created) await loadLists();
  if (!list || !isSameUser()) return isFailure(response) ? response : null;
  return saveTo(list.id, piece);
}

export const usePicker = () => useStore(picker);
