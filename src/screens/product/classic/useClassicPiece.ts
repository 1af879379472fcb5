/*
 * Loads the data of the classic product screen and keeps the state of its images. The product and
 * four extras load side by side, keyed by the id, and only the product's error is returned to the
 * caller. The piece's own images and the gallery then meet in useMedia, which merges them through
 * imageList. URLs that fail to load are fed back into that merge, so the list can shrink while it
 * is shown.
 */
import { useEffect, useState } from 'react';

import { track } from '@/diagnostics/analytics';
import { readShopPiece } from '@/net/piece';
import { asList, asRecord, type Id } from '@/net/reading';
import { api } from '@/net/storefront';
import { useLoad } from '@/ui/data/useLoad';

import { imageList, readGallery, type GalleryMedia } from './media';
import { readClassicPiece, readReviewSummary } from './piece';
import { NOT_LOADED } from '../detail/readDetail';

/** Loads the piece, and in parallel its extras; if one of those fails, its section is left out. */
export function useClassicPiece(id: Id) {
  // An empty id switches the extras off, while the product load still runs on a made-up failure,
  // so that readClassicPiece throws and an error appears.
  const extra = { enabled: id !== '' };
  const loaded = useLoad(
    async () => (id === '' ? { success: false } : api.product(id)),
    [id],
    (response) => readClassicPiece(response, id),
    { fallbackMessage: NOT_LOADED },
  );
  const gallery = useLoad(() => api.productGallery(id), [id], readGallery, extra);
  const set = useLoad(
    () => api.recommend(id),
    [id],
    (response) => asList(response.complete_set, readShopPiece),
    extra,
  );
  const reviews = useLoad(() => api.reviewSummary(id), [id], readReviewSummary, extra);
  const reviewList = useLoad(() => api.reviewsList(id), [id], asRecord, extra);

  const isLoaded = loaded.data !== undefined;
  // Depending on the flag, not on the data, keeps fresh data for the same piece from sending the
  // event again.
  useEffect(() => {
    if (!isLoaded) return;
    track('product.view', { product_id: id, module: 'product', props: { source: 'app_classic' } });
  }, [isLoaded, id]);

  function retry() {
    // Extras that loaded are left alone; the product is loaded again in any case, and its promise
    // is the one returned.
    for (const load of [gallery, set, reviews, reviewList]) if (load.error) void load.reload();
    return loaded.reload();
  }

  return {
    piece: loaded.data,
    error: loaded.error,
    retry,
    media: useMedia(loaded.data?.images ?? [], gallery.data),
    completeSet: set.data,
    reviews: reviews.data?.summary ? reviews.data : null,
  };
}

function useMedia(own: readonly string[], gallery: GalleryMedia | undefined) {
  const [chosenIndex, setChosenIndex] = useState(0);
  const [failed, setFailed] = useState<string[]>([]);
  const [failedOnlyImage, setFailedOnlyImage] = useState('');
  const list = imageList(own, gallery?.images ?? [], failed);
  const images = list.map(({ url }) => url);
  // Dropping an image can leave the chosen index past the end: with index 2 of three images,
  // losing one leaves two, and the first is shown.
  const index = chosenIndex < images.length ? chosenIndex : 0;
  const current = images[index] ?? '';
  const dropImage = (url: string) => setFailed((urls) => [...urls, url]);
  return {
    images,
    videos: (gallery?.videos ?? []).map(({ url, is360 }) => ({
      url: api.galleryAssetUrl(url),
      is360,
    })),
    index,
    current,
    /** The first image, without the user's token. */
    publicImage: list[0]?.publicUrl ?? '',
    hasPlaceholder: !current || (images.length === 1 && current === failedOnlyImage),
    select: setChosenIndex,
    dropImage,
    // The only image isn't dropped but remembered by its URL, which turns on the placeholder. If
    // the gallery then brings more images, the length is no longer 1 and the placeholder goes
    // away.
    onMainError: () => (images.length > 1 ? dropImage(current) : setFailedOnlyImage(current)),
  };
}

export type Media = ReturnType<typeof useMedia>;
