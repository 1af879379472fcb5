import { useConfig, useSession } from '@/context/app';
import { bizMenuOn } from '@/screens/business';
import { LaterTab, type MainTabProps } from '@/screens/main';

import { BizStockScreen } from './stock/BizStockScreen';
import type { CategoryWish } from './stock/wishes';

function useIsTrade() {
  const { feat } = useConfig();
  return bizMenuOn(feat, useSession().isAuthed);
}

export function ShopTab({ tabKey, params }: MainTabProps) {
  const { category, category_name } = params;
  const wish = category ? ({ id: category, name: category_name } as CategoryWish) : undefined;
  return useIsTrade() ? <BizStockScreen tab category={wish} /> : <LaterTab tabKey={tabKey} />;
}

export const WishlistTab = ({ tabKey }: MainTabProps) =>
  useIsTrade() ? <BizStockScreen tab saved /> : <LaterTab tabKey={tabKey} />;
