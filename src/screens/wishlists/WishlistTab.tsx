import { useConfig, useSession } from '@/context/app';
import { bizMenuOn } from '@/screens/business';
import { tabs } from '@/screens/catalogue';

import { WishlistCollections } from './WishlistCollections';

/** Trade customers see their saved pieces, which the catalogue loads on demand. */
export async function loadWishlistTab() {
  const SavedPiecesTab = await tabs.savedPieces();
  return function WishlistTab() {
    const { feat } = useConfig();
    const { isAuthed } = useSession();
    return bizMenuOn(feat, isAuthed) ? <SavedPiecesTab /> : <WishlistCollections />;
  };
}
