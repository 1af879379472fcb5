import { useBizMenuOn } from '@/screens/business';
import { tabs } from '@/screens/catalogue';
import type { MainTabProps } from '@/ui/navigation/tabSwitch';

import { WishlistCollections } from './WishlistCollections';

/** Trade customers see their saved pieces, which the catalogue loads on demand. */
export async function loadWishlistTab() {
  const SavedPiecesTab = await tabs.savedPieces();
  return function WishlistTab({ params }: MainTabProps) {
    return useBizMenuOn() ? <SavedPiecesTab /> : <WishlistCollections params={params} />;
  };
}
