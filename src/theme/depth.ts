/** Elevation styles for rows, cards and tiles. Use them with `useStyles(depthStyles)`. */
import { StyleSheet } from 'react-native';

import type { AppTheme } from './build';
import { darken, lighten } from './colour';

export const RADIUS = { row: 15, tile: 13, card: 18, pill: 999 };

/**
 * Levels 1, 2 and 3 give the elevations 5, 8 and 11; levels outside that range are clamped.
 */
export const lift = (level = 1) => ({ elevation: 2 + 3 * Math.min(3, Math.max(1, level)) });

/**
 * Scales every part of the shadow by `strength`, which isn't clamped. At 0.7 the opacity is 0.196,
 * the radius 8.4, the offset 3.5 and the elevation 4.
 */
export const glow = (colour: string, strength = 1) => ({
  shadowColor: colour,
  shadowOpacity: 0.28 * strength,
  shadowRadius: 12 * strength,
  shadowOffset: { width: 0, height: 5 * strength },
  elevation: Math.round(6 * strength),
});

/** A light-to-dark gradient, for tiles. */
export const facet = (colour: string): [string, string] => [
  lighten(colour, 0.26),
  darken(colour, 0.16),
];

/**
 * The middle stop is slightly lighter than the two ends: a channel of 200 becomes 20, 36 and 20.
 */
export const glassDark = (colour: string): [string, string, string] => [
  darken(colour, 0.9),
  darken(colour, 0.82),
  darken(colour, 0.9),
];

/**
 * `primary` must have the form #rrggbb, because the styles append two hex digits to it as the
 * opacity: 66 is 40 %, 22 about 13 % and 16 about 9 %.
 */
export function depthStyles({ primary, surface, line, ink, sub, dark, elevation }: AppTheme) {
  // The base of `row` and `card`. Both spread `lift` after it, so that the elevation of their
  // level replaces the theme's. The top border has its own colour, which overrides `borderColor`
  // on that edge.
  const raised = {
    // The web ignores `elevation` and needs the shadow properties.
    ...elevation,
    backgroundColor: surface,
    borderWidth: 1,
    borderColor: line,
    borderTopColor: dark ? 'rgba(255,255,255,0.10)' : 'rgba(255,255,255,0.9)',
  };
  return StyleSheet.create({
    row: {
      ...raised,
      ...lift(1),
      flexDirection: 'row',
      alignItems: 'center',
      borderRadius: RADIUS.row,
      paddingVertical: 10,
      paddingHorizontal: 12,
      marginBottom: 9,
    },
    /** Added to `row` when it is selected. */
    rowOn: { borderColor: `${primary}66`, ...glow(primary, 0.7) },
    tile: {
      width: 40,
      height: 40,
      borderRadius: RADIUS.tile,
      alignItems: 'center',
      justifyContent: 'center',
      borderWidth: 1,
      borderColor: 'rgba(255,255,255,0.30)',
      ...glow(primary, 1),
    },
    tileGloss: {
      position: 'absolute',
      left: 0,
      right: 0,
      top: 0,
      height: '52%',
      borderTopLeftRadius: RADIUS.tile,
      borderTopRightRadius: RADIUS.tile,
      backgroundColor: 'rgba(255,255,255,0.20)',
    },
    chev: {
      width: 29,
      height: 29,
      borderRadius: 15,
      alignItems: 'center',
      justifyContent: 'center',
      backgroundColor: `${primary}16`,
      borderWidth: 1,
      borderColor: `${primary}22`,
    },
    card: { ...raised, ...lift(2), borderRadius: RADIUS.card, padding: 14 },
    title: { fontSize: 13.5, fontWeight: '900', color: ink, letterSpacing: -0.2 },
    sub: { fontSize: 11, color: sub, marginTop: 1.5 },
    cap: { fontSize: 9.5, fontWeight: '900', color: sub, letterSpacing: 1.1 },
  });
}
