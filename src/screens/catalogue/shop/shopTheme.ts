import { accentOf } from '@/theme/accent';
import type { AppTheme } from '@/theme/build';
import type { FontName } from '@/theme/fonts';

/** The shop's titles keep this font under every font preset. */
export const SHOP_FONT: FontName = 'PlayfairDisplay_700Bold';

/** The accent's deep shade; on a dark theme that would look disabled. */
export const deepAccent = (theme: AppTheme) => (theme.dark ? theme.primary : accentOf(theme).deep);
