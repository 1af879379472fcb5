/*
 * Loads one wishlist and gives the component its lines together with the actions that change,
 * share or print them. An action sends its change to the server first or shows it at once, and
 * then either patches the loaded data or reloads it. Failures end in a toast, and `savedOrToast`
 * or `saveMedia` tells the action whether to go on. Remarks, voice notes and photos are first
 * compared with a fresh copy of the line, so that work from another phone isn't overwritten
 * unasked.
 */
import { useState } from 'react';

import { useConfig } from '@/context/app';
import { sameUser } from '@/context/session/session';
import { getCart } from '@/context/shopping/cart';
import type { NamedWishlist } from '@/context/shopping/types';
import { readList } from '@/context/shopping/wishlist';
import { errorText } from '@/lib/errors';
import { asText, type Id } from '@/net/reading';
import { isFailure, messageOf } from '@/net/result';
import { api } from '@/net/storefront';
import { confirm } from '@/platform/confirm';
import { deleteFile } from '@/platform/files';
import { shareText } from '@/platform/share';
import { unwrap } from '@/ui/data/unwrap';
import { useLoad } from '@/ui/data/useLoad';
import { showToast } from '@/ui/overlays/Toast';

import { savedOrToast, flash } from './feedback';
import { pickPhoto, saveMedia } from './media';
import { loadSavedLines } from './useSavedPieces';
import { readLines, shareMessage, toCartObj, type WishlistItem } from './wishlist';
import { wishlistPdf } from './wishlistPdf';

/**
 * Taken from the request's own parameter, so that `patch` can apply to the shown line exactly what
 * was sent.
 */
type LineChange = Parameters<typeof api.updateWishlistItem>[2];
export type ShownList = ReturnType<typeof useShownList>;

async function fetchList(id: Id) {
  const { list, lines } = await unwrap(api.wishlistDetail(id), (response) => ({
    list: readList(response.list),
    lines: readLines(response.items),
  }));
  if (lines.length) return { list, lines };
  return { list, lines: await loadSavedLines() };
}

/** Whether removing the line would delete something that the user has added to it. */
const hasRemarks = ({ notes, voice_note, attachments }: WishlistItem) =>
  !!notes || !!voice_note || attachments.length > 0;

const confirmLoss = (lines: readonly WishlistItem[]) =>
  confirm(
    lines.length > 1 ? 'Remove these pieces?' : 'Remove this piece?',
    'Remarks, voice notes and photos are deleted too.',
    { yes: 'Remove', destructive: true },
  );

const confirmReplacement = (what: string) =>
  confirm(`Replace the ${what}?`, 'Another one was saved for this piece meanwhile.', {
    yes: 'Replace',
    no: 'Discard mine',
    mustChoose: true,
    destructive: true,
  });

/**
 * This only adds to the cart. The lines stay in the wishlist unless the caller removes them.
 */
export function moveToCart(lines: readonly WishlistItem[]) {
  for (const line of lines) getCart().add(toCartObj(line), line.qty);
  flash('Moved to cart');
}

/**
 * One list, its lines and the actions on them. The component needs a `key` for each list.
 * `reloadLists` is called when the number of lines may have changed.
 */
export function useShownList(selected: NamedWishlist, reloadLists: () => Promise<void>) {
  const { app } = useConfig().config;
  const { id } = selected;
  const { data, state, error, reload, setData } = useLoad(() => fetchList(id), [id]);
  const list = data?.list ?? selected;
  // This is also empty while there is no data yet, so `state` and `error` must be looked at before
  // the list is called empty.
  const lines = data?.lines ?? [];
  // `sameUser` runs once, as the initialiser, and the function it returns is kept. Later checks
  // therefore refer to the user at the first render, not to whoever is signed in by then.
  const [isSameUser] = useState(sameUser);
  const reloadAll = () => Promise.all([reload(), reloadLists()]);

  // Matches by `key` and not by `id`, because a line's id can change while it is on screen.
  const patch = (line: WishlistItem, change: LineChange) =>
    setData((shown) => ({
      ...shown,
      lines: shown.lines.map((each) => (each.key === line.key ? { ...each, ...change } : each)),
    }));

  // A success changes just the shown line, without another fetch. The reload after a failure isn't
  // awaited, so callers get their answer at once.
  async function update(line: WishlistItem, change: LineChange) {
    const isSaved = await savedOrToast(api.updateWishlistItem(id, line.id, change));
    if (isSaved) patch(line, change);
    // The change may have failed because another phone removed the line.
    else void reloadAll();
    return isSaved;
  }

  /** Fetches the line again, because another phone may have changed it. */
  async function fetchLine(line: WishlistItem) {
    const response = await api.wishlistDetail(id);
    const latest = readLines(response.items);
    const isSame = (one: WishlistItem) => one.id === line.id;
    const isSamePiece = (one: WishlistItem) => one.stock_id === line.stock_id;
    // The id is tried first, because a list can hold the same piece twice. The piece is the
    // fallback for a line whose id has changed, and the line as shown is the last resort.
    return { response, latest: latest.find(isSame) ?? latest.find(isSamePiece) ?? line };
  }

  async function addPhoto(line: WishlistItem, url: string) {
    const { response, latest } = await fetchLine(line);
    // Without the latest attachments, the update below could drop photos that another phone has
    // added. Returning the failure lets `saveMedia` offer a retry, which reuses the uploaded URL.
    if (isFailure(response)) return response;
    // A Set, because an earlier attempt may have succeeded although its response was lost.
    const attachments = [...new Set([...latest.attachments, url])];
    return api.updateWishlistItem(id, line.id, { attachments });
  }

  return {
    list,
    lines,
    state,
    error,
    reload,

    async setQty(line: WishlistItem, wanted: number) {
      const qty = Math.max(1, wanted);
      // Shows the new quantity before the server answers. With 3 shown and 0 wanted, the line goes
      // to 1, and back to 3 if the update fails.
      patch(line, { qty });
      if (!(await update(line, { qty }))) patch(line, { qty: line.qty });
    },

    async saveRemark(line: WishlistItem, typed: string) {
      // Keyboards add a space to a suggested word. The server drops it, which isn't a newer remark.
      const notes = typed.trim();
      const { latest } = await fetchLine(line);
      // A remark is newer only if it is neither the one shown nor the one being saved. With "A"
      // shown and "B" typed, finding "A" or "B" on the server asks nothing, but "C" asks before it
      // is replaced.
      const isNewer = latest.notes && ![line.notes, notes].includes(latest.notes);
      if (isNewer && !(await confirmReplacement('remark'))) {
        // The user kept the other remark, so it is loaded, and true says that nothing is left to
        // save.
        await reload();
        return true;
      }
      const isSaved = await update(line, { notes });
      if (isSaved) flash('Remark saved');
      return isSaved;
    },

    async saveVoiceNote(line: WishlistItem, uri: string) {
      const { latest } = await fetchLine(line);
      if (latest.voice_note && !(await confirmReplacement('voice note'))) {
        // `saveMedia` deletes the recording when it ends, but it isn't reached here, so the file
        // is deleted directly.
        await Promise.all([deleteFile(uri), reload()]);
        return;
      }
      const save = (voice_note: string) => api.updateWishlistItem(id, line.id, { voice_note });
      if (!(await saveMedia(uri, 'audio', save))) return;
      await reloadAll();
      flash('Voice note saved');
    },

    async attach(line: WishlistItem) {
      try {
        // A denied permission throws and is shown by the `catch` below, whereas a cancelled choice
        // gives null and ends quietly.
        const photo = await pickPhoto();
        if (!photo) return;
        flash('Uploading…', false);
        if (!(await saveMedia(photo.uri, 'image', (url) => addPhoto(line, url)))) return;
        await reloadAll();
        flash('Attached');
      } catch (error) {
        showToast(errorText(error, 'Failed'));
      }
    },

    /** Resolves to the keys of the lines that were not removed. */
    async remove(chosen: readonly WishlistItem[]) {
      if (chosen.some(hasRemarks) && !(await confirmLoss(chosen))) {
        return chosen.map(({ key }) => key);
      }
      // One failure doesn't stop the others. The keys are collected because they, unlike the ids,
      // still match after the reload.
      const failed: string[] = [];
      for (const line of chosen) {
        // If somebody else has signed in, their token must not be used for the rest.
        if (!isSameUser()) return [];
        if (!(await savedOrToast(api.removeWishlistItem(id, line.id)))) failed.push(line.key);
      }
      await reloadAll();
      return failed;
    },

    async clear() {
      const options = { yes: 'Clear', destructive: true };
      if (!(await confirm('Clear wishlist', 'Remove all items?', options))) return;
      if (await savedOrToast(api.clearWishlist(id))) await reloadAll();
    },

    async share() {
      const response = await api.updateWishlist(id, { is_shared: 1 });
      if (!isSameUser()) return;
      const url = asText(response.share_url);
      // The message is shared even if the request gave no URL; `shareMessage` then leaves the link
      // out. The failure is shown afterwards.
      await shareText(shareMessage(list.name, app.app_name || app.name, url));
      if (isFailure(response)) showToast(messageOf(response, 'Could not share this wishlist'));
      else if (url) flash('Share link ready');
    },

    async exportPdf(withPrices: boolean) {
      flash('Building PDF…', false);
      try {
        // Fetched again, so that the document has the current prices.
        const latest = await fetchList(id);
        // The screen gets the same lines as the document, so the two agree.
        setData(() => latest);
        await wishlistPdf(latest.list ?? selected, latest.lines, withPrices);
      } catch {
        showToast('Could not export PDF');
      }
    },
  };
}
