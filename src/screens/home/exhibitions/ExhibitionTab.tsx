import { useSession } from '@/context/app';
import { useUiPackV2 } from '@/context/config/uiPack';

import { ExhibitionsScreen } from './ExhibitionsScreen';
import { ExhibitionHubScreen } from '../menus/ExhibitionHubScreen';

/** The fairs to visit; staff get their tools for them. */
export function ExhibitionTab() {
  const isV2 = useUiPackV2();
  const { isStaff } = useSession();
  return isV2 || isStaff ? <ExhibitionHubScreen /> : <ExhibitionsScreen />;
}
