import { useConfig } from '../app';

/**
 * Whether the config selects the second layout of the main screen and dock. The exhibition counter
 * then also works with the stock register.
 */
export const useUiPackV2 = () => useConfig().config.settings.ui_pack === 'v2';
