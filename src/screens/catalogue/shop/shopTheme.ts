import { accentOf } from '@/theme/accent';
import type { AppTheme } from '@/theme/build';
import type { FontName } from '@/theme/fonts';
import { legible } from '@/theme/readableOn';

/** The shop's titles keep this font under every font preset. */
export const SHOP_FONT: FontName = 'PlayfairDisplay_700Bold';

/** The accent's deep shade, lightened where a dark theme needs it. */
export const deepAccent = (theme: AppTheme) => legible(accentOf(theme).deep, theme.card);
