/*
 * Shows the hub menu when useUiPackV2() is true, and the list of fairs otherwise.
 */
import { useUiPackV2 } from '@/context/config/uiPack';

import { ExhibitionsScreen } from './ExhibitionsScreen';
import { ExhibitionHubScreen } from '../menus/ExhibitionHubScreen';

export const ExhibitionTab = () =>
  useUiPackV2() ? <ExhibitionHubScreen /> : <ExhibitionsScreen />;
