/*
 * Two tabs: the shop tab shows the stock screen when useBizMenuOn returns true and the shop
 * catalogue otherwise, and the saved tab is the stock screen with `saved` set.
 */
import { useBizMenuOn } from '@/context/portal/bizMenu';
import { asText } from '@/net/reading';
import type { MainTabProps } from '@/ui/navigation/tabSwitch';

import { ShopCatalog } from './shop/ShopCatalog';
import { BizStockScreen } from './stock/BizStockScreen';

export function ShopTab({ params }: MainTabProps) {
  const category = asText(params.category);
  return useBizMenuOn() ? (
    <BizStockScreen
      tab
      category={category ? { id: category, name: params.category_name } : undefined}
    />
  ) : (
    <ShopCatalog category={category} />
  );
}

export const SavedPiecesTab = () => <BizStockScreen tab saved />;
