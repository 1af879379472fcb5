import { useEffect, useState } from 'react';

import { track } from '@/diagnostics/analytics';
import { useStore, useStoreSlice } from '@/lib/store';
import type { Id } from '@/net/reading';
import { api } from '@/net/storefront';
import { showAlert } from '@/platform/alerts';
import { deleteFile } from '@/platform/files';
import { pickImage, requestPhotoPermission } from '@/platform/imagePicker';
import { useLoad } from '@/ui/data/useLoad';
import { useRefresh } from '@/ui/data/useOnReturn';
import { useNav } from '@/ui/navigation/nav';

import { createSearch } from './searchStore';
import { createRecentTerms, POPULAR_TERMS, readPopularTerms } from './terms';

export type Search = ReturnType<typeof useSearch>;

export function useSearch(initialText: string) {
  const nav = useNav();
  const [search] = useState(() => createSearch(initialText));
  const [recent] = useState(createRecentTerms);
  const popular = useLoad(() => api.categories(), [], readPopularTerms);
  useEffect(() => search.start(), [search]);
  useRefresh(search);

  const photo = useStoreSlice(search.store, (state) => state.photo?.uri);
  useEffect(() => (photo ? () => void deleteFile(photo) : undefined), [photo]);

  /** Opens a piece of the results or of the suggestion list. */
  function openProduct(id: Id) {
    const { text, results } = search.store.get();
    const event = { product_id: id, correlation_id: search.record() };
    const position = results.findIndex((piece) => String(piece.id) === String(id)) + 1;
    if (position) {
      const props = { position, query: text.trim() };
      track('search.result_click', { ...event, module: 'search', props });
    }
    const props = { list: 'search', position: position || undefined };
    track('product.card_click', { ...event, module: 'catalog', props });
    void recent.saveRecent(text);
    nav?.navigate('Product', { id });
  }

  return {
    ...useStore(search.store),
    recentTerms: useStore(recent.store),
    popularTerms: popular.data ?? POPULAR_TERMS,
    clearRecent: recent.clearRecent,
    setText: search.searchText,
    exitVisual: search.exitVisual,
    retry: search.retry,
    openProduct,
    pick: (term: string) => {
      search.pick(term);
      void recent.saveRecent(term);
    },
    submit: () => {
      void recent.saveRecent(search.store.get().text);
      search.record();
    },
    visualSearch: async () => {
      const photo = await choosePhoto();
      if (photo) search.searchPhoto(photo);
    },
  };
}

async function choosePhoto() {
  try {
    return (await requestPhotoPermission()) ? await pickImage({ quality: 0.8 }) : null;
  } catch {
    showAlert('Could not open the photo', 'Try another one.');
    return null;
  }
}
