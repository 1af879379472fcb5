import { useConfig, useSession } from '@/context/app';
import { asText } from '@/net/reading';
import { bizMenuOn } from '@/screens/business';
import type { MainTabProps } from '@/ui/navigation/tabSwitch';

import { ShopCatalog } from './shop/ShopCatalog';
import { BizStockScreen } from './stock/BizStockScreen';

function useIsTrade() {
  const { feat } = useConfig();
  return bizMenuOn(feat, useSession().isAuthed);
}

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
