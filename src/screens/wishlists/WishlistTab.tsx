import { useConfig, useSession } from '@/context/app';
import { bizMenuOn, useBizContext } from '@/screens/business';
import { tabs } from '@/screens/catalogue';
import type { MainTabProps } from '@/ui/navigation/tabSwitch';

import { WishlistCollections } from './WishlistCollections';

/**
 * Trade customers see their saved pieces, which the catalogue loads on demand. Those for whom the
 * portal is closed save in the shop, like private customers.
 */
export async function loadWishlistTab() {
  const SavedPiecesTab = await tabs.savedPieces();
  return function WishlistTab({ params }: MainTabProps) {
    const { feat } = useConfig();
    const { isAuthed } = useSession();
    const [context] = useBizContext();
    const isTrade = bizMenuOn(feat, isAuthed) && !context?.closed;
    return isTrade ? <SavedPiecesTab /> : <WishlistCollections params={params} />;
  };
}
