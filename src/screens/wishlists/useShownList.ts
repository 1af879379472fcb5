import { useConfig } from '@/context/app';
import { getCart } from '@/context/shopping/cart';
import { errorText } from '@/lib/errors';
import { asText, type Id } from '@/net/reading';
import { isFailure, messageOf } from '@/net/result';
import { api } from '@/net/storefront';
import { confirm } from '@/platform/confirm';
import { shareText } from '@/platform/share';
import { unwrap } from '@/ui/data/unwrap';
import { useLoad } from '@/ui/data/useLoad';
import { showToast } from '@/ui/overlays/Toast';

import { savedOrToast, flash } from './feedback';
import { pickPhoto, uploadUri } from './media';
import { loadSavedLines } from './useSavedPieces';
import {
  readLines,
  readList,
  shareMessage,
  toCartObj,
  type NamedWishlist,
  type WishlistItem,
} from './wishlist';
import { wishlistPdf } from './wishlistPdf';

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

/** Resolves to the uploaded photo's URL, or to null when the user cancels or it fails. */
async function uploadPhoto(): Promise<string | null> {
  try {
    const photo = await pickPhoto();
    if (!photo) return null;
    flash('Uploading…', false);
    return await uploadUri(photo.uri, 'image');
  } catch (error) {
    showToast(errorText(error, 'Failed'));
    return null;
  }
}

/** Removing these lines loses more than the piece, which is soon found again. */
const hasRemarks = ({ notes, voice_note, attachments }: WishlistItem) =>
  !!notes || !!voice_note || attachments.length > 0;

const confirmLoss = (lines: readonly WishlistItem[]) =>
  confirm(
    lines.length > 1 ? 'Remove these pieces?' : 'Remove this piece?',
    'Remarks, voice notes and photos are deleted too.',
    { yes: 'Remove', destructive: true },
  );

export function moveToCart(lines: readonly WishlistItem[]) {
  for (const line of lines) getCart().add(toCartObj(line), line.qty);
  flash('Moved to cart');
}

/** One list with its lines and changes. Key the caller by the list, so that two never mix. */
export function useShownList(selected: NamedWishlist) {
  const { app } = useConfig().config;
  const { id } = selected;
  const { data, state, error, reload, setData } = useLoad(() => fetchList(id), [id]);
  const list = data?.list ?? selected;
  const lines = data?.lines ?? [];

  const patch = (line: WishlistItem, change: LineChange) =>
    setData((shown) => ({
      ...shown,
      lines: shown.lines.map((each) => (each.key === line.key ? { ...each, ...change } : each)),
    }));

  async function update(line: WishlistItem, change: LineChange) {
    const isSaved = await savedOrToast(api.updateWishlistItem(id, line.id, change));
    if (isSaved) patch(line, change);
    return isSaved;
  }

  async function updateMedia(line: WishlistItem, change: LineChange, message: string) {
    if (!(await update(line, change))) return;
    await reload();
    flash(message);
  }

  return {
    list,
    lines,
    state,
    error,
    reload,

    async setQty(line: WishlistItem, qty: number) {
      patch(line, { qty });
      if (!(await update(line, { qty }))) patch(line, { qty: line.qty });
    },

    async saveRemark(line: WishlistItem, notes: string) {
      const isSaved = await update(line, { notes });
      if (isSaved) flash('Remark saved');
      return isSaved;
    },

    saveVoiceNote: (line: WishlistItem, url: string) =>
      updateMedia(line, { voice_note: url }, 'Voice note saved'),

    async attach(line: WishlistItem) {
      const url = await uploadPhoto();
      if (url) await updateMedia(line, { attachments: [...line.attachments, url] }, 'Attached');
    },

    /** Resolves to the keys of the lines that were not removed. */
    async remove(chosen: readonly WishlistItem[]) {
      if (chosen.some(hasRemarks) && !(await confirmLoss(chosen))) {
        return chosen.map(({ key }) => key);
      }
      const failed: string[] = [];
      for (const line of chosen) {
        if (!(await savedOrToast(api.removeWishlistItem(id, line.id)))) failed.push(line.key);
      }
      await reload();
      return failed;
    },

    async clear() {
      const options = { yes: 'Clear', destructive: true };
      if (!(await confirm('Clear wishlist', 'Remove all items?', options))) return;
      if (await savedOrToast(api.clearWishlist(id))) await reload();
    },

    async share() {
      const response = await api.updateWishlist(id, { is_shared: 1 });
      if (isFailure(response)) {
        return showToast(messageOf(response, 'Could not share this wishlist'));
      }
      const url = asText(response.share_url);
      await shareText(shareMessage(list.name, app.app_name || app.name, url));
      if (url) flash('Share link ready');
    },

    async exportPdf(withPrices: boolean) {
      flash('Building PDF…', false);
      await wishlistPdf(list, lines, withPrices).catch(() => showToast('Could not export PDF'));
    },
  };
}
