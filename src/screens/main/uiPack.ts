import { useConfig } from '@/context/app';

/** Whether the server asks for the second layout of the main screen and its dock. */
export const useUiPackV2 = () => useConfig().config.settings.ui_pack === 'v2';
