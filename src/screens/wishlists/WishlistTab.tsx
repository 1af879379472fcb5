/*
 * Waits for the catalogue's saved pieces before it builds the component, which then chooses
 * between the two views on each render.
 */
import { useEffect } from 'react';

import { useBizMenuOn } from '@/context/portal/bizMenu';
import { opensSaved } from '@/context/shopping/savedView';
import { useStore } from '@/lib/store';
import { tabs } from '@/screens/catalogue';

import { WishlistCollections } from './WishlistCollections';

/** Trade customers see their saved pieces, which the catalogue loads on demand. */
export async function loadWishlistTab() {
  const SavedPiecesTab = await tabs.savedPieces();
  return function WishlistTab() {
    const showSaved = useStore(opensSaved);
    // Clears the request once it has been rendered, so `showSaved` soon falls back to false.
    useEffect(() => opensSaved.set(false), [showSaved]);
    return useBizMenuOn() ? <SavedPiecesTab /> : <WishlistCollections showSaved={showSaved} />;
  };
}
