import { useIsTrade } from '@/screens/business';
import type { MainTabProps } from '@/ui/navigation/tabSwitch';

import { ShopCatalog } from './shop/ShopCatalog';
import { BizStockScreen, StockTab } from './stock/BizStockScreen';

export const ShopTab = ({ params }: MainTabProps) =>
  useIsTrade() ? <StockTab params={params} /> : <ShopCatalog params={params} />;

export const SavedPiecesTab = () => <BizStockScreen tab saved />;
