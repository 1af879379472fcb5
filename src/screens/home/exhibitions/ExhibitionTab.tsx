import { useUiPackV2 } from '@/screens/main';

import { ExhibitionsScreen } from './ExhibitionsScreen';
import { ExhibitionHubScreen } from '../menus/ExhibitionHubScreen';

export const ExhibitionTab = () =>
  useUiPackV2() ? <ExhibitionHubScreen /> : <ExhibitionsScreen />;
