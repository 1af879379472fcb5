/** The promotional sections use the house's own colours, whichever theme is chosen. */
import { processColor, StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { alpha } from '@/theme/colour';

export const HOUSE = { accent: '#E07820', ink: '#0B1A17', sub: '#7C7C7C' };

export const tint = (opacity: number) => `rgba(199,134,10,${opacity})`;

/** A colour from the server, if it is one: Android's gradient throws on anything else. */
export const colorOr = (color: string, fallback: string) =>
  color && processColor(color) != null ? color : fallback;

/** Use with `useStyles(houseStyles)`. */
export function houseStyles(t: AppTheme) {
  const shadow = t.dark ? `0 5px 12px ${alpha(t.gold, 0.22)}` : '0 2px 8px rgba(20,16,8,0.06)';
  return StyleSheet.create({
    card: {
      overflow: 'hidden',
      borderRadius: 14,
      borderWidth: 1,
      borderColor: tint(0.22),
      backgroundColor: t.card,
      ...(!t.reducedEffects && { boxShadow: shadow }),
    },
    /** Leaves room for the shadow, which a rail would cut off. */
    inRail: { marginTop: 4, marginBottom: 16 },
  });
}
