import { asText } from '@/net/reading';
import { useIsTrade } from '@/screens/business';
import type { MainTabProps } from '@/ui/navigation/tabSwitch';

import { ShopCatalog } from './shop/ShopCatalog';
import { BizStockScreen } from './stock/BizStockScreen';

export function ShopTab({ params }: MainTabProps) {
  const { category, category_name } = params;
  const categoryParam = category ? { id: category, name: category_name } : undefined;
  return useIsTrade() ? (
    <BizStockScreen tab category={categoryParam} />
  ) : (
    <ShopCatalog category={asText(category)} />
  );
}

export const SavedPiecesTab = () => <BizStockScreen tab saved />;
