/*
 * Turns the theme into the colours and the style sheet of a screen. `makeStyles` calls `palette`
 * itself and uses part of the result; the rest, such as the full gradient and the opacity pairs,
 * is there for callers that ask `palette` directly with the same theme. Both of its branches carry
 * the same keys, so no reader has to check the mode again, and a new key belongs in both. Accent
 * colours are read when these functions run, so a finished sheet keeps the accent it was made
 * with.
 */
import { StyleSheet } from 'react-native';

import { ACC } from '@/theme/accent';
import type { AppTheme } from '@/theme/build';

/**
 * Requires at least two colours. A plain array literal would be inferred as `string[]`, which
 * loses that guarantee; hence the casts below.
 */
type Gradient = [string, string, ...string[]];
/**
 * Used for both `title` and `mark` in light mode, which keeps them the same; in dark mode the two
 * differ.
 */
const NAVY = '#17243f';

/** The screen's fixed dark and light colours; only the accent comes from the edition. */
export const palette = ({ dark }: Pick<AppTheme, 'dark'>) =>
  dark
    ? {
        background: ['#0b1310', '#0f2c24', '#06100c'] as Gradient,
        band: 'rgba(16,70,58,0.55)',
        title: '#f6f1e6',
        mark: ACC.gold,
        text: '#9aa39d',
        card: 'rgba(255,255,255,0.05)',
        cardBorder: ACC.a(0.22),
        podium: '#0a1411',
        hole: '#0b1310',
        dot: '#46504b',
        blobs: [0.14, 0.1] as const,
        glow: [0.35, 0.8] as const,
        social: ACC.a(0.06),
      }
    : {
        background: ['#ffffff', '#fbf8f2', '#f1e9da'] as Gradient,
        band: 'rgba(246,238,221,0.7)',
        title: NAVY,
        mark: NAVY,
        text: '#6b6f76',
        card: '#ffffff',
        cardBorder: '#ece4d4',
        podium: '#ffffff',
        hole: '#efe6d3',
        dot: ACC.a(0.3),
        blobs: [0.18, 0.13] as const,
        glow: [0.45, 0.9] as const,
        social: ACC.a(0.04),
      };

/**
 * Some entries only adjust another one and must come after it in a style array. `activeDot` widens
 * `dot` from 7 to 20 and keeps its height and corners, and `inner` replaces the inset and shadow
 * of `glow`. Round shapes have a radius of half their side, 22 for 44 and 21 for 42, so change
 * both together. `sheen` reaches 10 units past its parent at top and bottom, and a parent with
 * hidden overflow, such as `notify`, trims it.
 */
export const makeStyles = (theme: AppTheme) => {
  // The first background stop doubles as the plain fill of `screen`, so editing that stop changes
  // the gradient and the fill alike.
  const colors = palette(theme);
  return StyleSheet.create({
    screen: { flex: 1, overflow: 'hidden', backgroundColor: colors.background[0] },
    content: { alignItems: 'center', paddingHorizontal: 24 },
    brand: { fontSize: 40, fontWeight: '800', letterSpacing: 3, color: colors.mark },
    brandLine: { width: 18, height: 1, backgroundColor: ACC.gold },
    subline: { fontSize: 10, fontWeight: '700', letterSpacing: 3, color: colors.mark },
    title: {
      fontSize: 39,
      lineHeight: 45,
      fontWeight: '800',
      textAlign: 'center',
      color: colors.title,
    },
    gold: { color: ACC.gold },
    divider: { marginVertical: 14 },
    dividerLine: { width: 34, height: 1.5, backgroundColor: ACC.gold },
    message: {
      maxWidth: 312,
      fontSize: 14,
      lineHeight: 21,
      textAlign: 'center',
      color: colors.text,
    },
    wide: { width: '100%', maxWidth: 420 },
    // A shadow without a fill, so that the text on top keeps its contrast.
    glow: {
      position: 'absolute',
      inset: 0,
      borderRadius: 21,
      boxShadow: `0 0 20px 4px ${ACC.gold}`,
      pointerEvents: 'none',
    },
    /** Lies under the button; only its edge shows. */
    filled: { backgroundColor: ACC.gold },
    inner: { inset: 4, boxShadow: `0 0 12px 4px ${ACC.lite}` },
    status: { marginTop: 24 },
    card: {
      padding: 16,
      flexDirection: 'row',
      alignItems: 'center',
      gap: 14,
      borderWidth: 1,
      borderRadius: 20,
      borderColor: colors.cardBorder,
      backgroundColor: colors.card,
    },
    clock: {
      width: 44,
      height: 44,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 22,
      backgroundColor: ACC.a(0.16),
    },
    cardTitle: { fontSize: 14.5, fontWeight: '800', color: colors.title },
    cardText: { marginTop: 2, fontSize: 12.5, color: colors.text },
    dots: { marginVertical: 20 },
    dot: { width: 7, height: 7, borderRadius: 4, backgroundColor: colors.dot },
    activeDot: { width: 20, backgroundColor: ACC.gold },
    notify: {
      height: 56,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      gap: 10,
      overflow: 'hidden',
      borderRadius: 18,
    },
    notifyText: { fontSize: 16, fontWeight: '800' },
    sheen: {
      position: 'absolute',
      top: -10,
      bottom: -10,
      left: 0,
      width: 58,
      backgroundColor: 'rgba(255,255,255,0.35)',
    },
    follow: {
      marginTop: 26,
      marginBottom: 12,
      fontSize: 12.5,
      fontWeight: '600',
      color: colors.text,
    },
    social: {
      width: 42,
      height: 42,
      alignItems: 'center',
      justifyContent: 'center',
      borderWidth: 1,
      borderRadius: 21,
      borderColor: ACC.a(0.5),
      backgroundColor: colors.social,
    },
  });
};
