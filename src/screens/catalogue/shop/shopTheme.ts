import type { FontName } from '@/theme/fonts';

/** The shop's titles keep this font under every font preset. */
export const SHOP_FONT: FontName = 'PlayfairDisplay_700Bold';
