import { useConfig, useSession } from '@/context/app';
import { bizMenuOn } from '@/screens/business';
import { ComingSoon } from '@/ui/feedback/ComingSoon';
import type { MainTabProps } from '@/ui/navigation/tabSwitch';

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
    <ComingSoon title="Shop" />
  );
}

export const SavedPiecesTab = () => <BizStockScreen tab saved />;
