/*
 * Draws a wide button in layers: a pulsing pair of halos at the back, then the pressable body with
 * its gradient, a moving streak of light, and the title with an icon or a loader. A press goes
 * through `useActionPress`, whose `busy` joins the `loading` prop in one flag that disables the
 * button and swaps its title and icon. `Halos` and `Glint` each run a loop of their own, and
 * `still` leaves both out.
 */
import { Animated, StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { darken, lighten } from '@/theme/colour';
import { useTheme } from '@/theme/current';

import { DiamondLoader } from './DiamondLoader';
import { serifFace } from './faces';
import { Gradient } from './Gradient';
import { Icon, type IconName } from './Icon';
import { Text } from './Text';
import { Touchable } from './Touchable';
import { useActionPress, type Action } from './useActionPress';
import { between, useLoop, useMotion } from './useLoop';
import { View } from './View';

interface GlowButtonProps {
  title: string;
  icon?: IconName;
  onPress?: Action;
  /** Busy from outside, besides while the action's own promise is open. */
  loading?: boolean;
  /**
   * Replaces `title` on screen while the button works; the accessibility label doesn't change with
   * it.
   */
  busyTitle?: string;
  accessibilityLabel?: string;
  /** Filled in the plain accent colour instead of brushed gold. */
  plain?: boolean;
  /** Without the light behind it, for a button inside a dialog. */
  still?: boolean;
  /**
   * Takes the place of the current theme for the colours and the title's face.
   */
  theme?: AppTheme;
  style?: StyleProp<ViewStyle>;
}

/** The great button of the way in: brushed metal, a breath of light behind it, a glint across. */
export function GlowButton({
  title,
  icon,
  onPress,
  loading = false,
  busyTitle = 'Please wait…',
  accessibilityLabel,
  plain = false,
  still = false,
  theme,
  style,
}: GlowButtonProps) {
  // Called even when `theme` is given, since a hook may not be skipped from one render to the
  // next.
  const current = useTheme();
  const t = theme ?? current;
  const { press, busy } = useActionPress(onPress, loading);
  // `noPressLoading` below keeps `Touchable` from following the promise as well, which would lay a
  // second spinner over the loader.
  const working = loading || busy;
  const ink = t.onPrimary;
  return (
    <View style={[styles.place, style]}>
      {still ? null : <Halos color={t.primary} />}
      <Touchable
        noPressLoading
        activeOpacity={0.85}
        accessibilityLabel={accessibilityLabel ?? title}
        accessibilityState={{ busy: working }}
        disabled={working}
        onPress={press}
        style={[styles.button, { backgroundColor: t.primary }]}
      >
        {plain ? null : (
          <Gradient
            colors={['#fbe7b0', lighten(t.primary, 0.55), t.primary, darken(t.primary, 0.28)]}
            locations={GILT}
            start={{ x: 0, y: 0 }}
            end={{ x: 1, y: 1 }}
            style={StyleSheet.absoluteFill}
          />
        )}
        {still ? null : <Glint />}
        {working ? <DiamondLoader size={19} color={ink} /> : null}
        <Text style={[styles.title, serifFace(t), { color: ink }]}>
          {working ? busyTitle : title}
        </Text>
        {icon && !working ? <Icon name={icon} size={18} color={ink} /> : null}
      </Touchable>
    </View>
  );
}

/** The bright edge ends before the title begins, which has to be read on the metal's own colour. */
const GILT = [0, 0.05, 0.2, 1] as const;

function Halos({ color }: { color: string }) {
  const breath = useLoop(1300);
  const glowing = {
    opacity: between(breath, 0.3, 0.62),
    transform: [{ scale: between(breath, 0.99, 1.05) }],
  };
  return (
    <Animated.View aria-hidden style={[styles.halos, glowing]}>
      <View style={[styles.halo, halo('95%', color)]} />
      <View style={[styles.halo, halo('82%', lighten(color, 0.55))]} />
    </Animated.View>
  );
}

/**
 * The shape is inset by 8 at top and bottom, so behind a button 54 high it is 38 high and hidden;
 * what shows around the edge is its shadow, spread by 4 and blurred by 22.
 */
const halo = (width: `${number}%`, color: string) => ({
  width,
  backgroundColor: color,
  boxShadow: `0 0 22px 4px ${color}`,
});

function Glint() {
  // Both hooks have to run before the early return, so that their order is the same with and
  // without motion.
  const crossing = useLoop(2200, { yoyo: false });
  if (!useMotion()) return null;
  // The streak is 56 wide and starts at the left edge: at -220 it lies wholly outside the button,
  // which clips it, and at 430 it has left a button 400 wide.
  const transform = [{ translateX: between(crossing, -220, 430) }, { skewX: '-18deg' }];
  return (
    <Animated.View aria-hidden style={[styles.glint, { transform }]}>
      <Gradient
        colors={['rgba(255,255,255,0)', 'rgba(255,255,255,0.35)', 'rgba(255,255,255,0)']}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 0 }}
        style={styles.light}
      />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  place: { width: '100%' },
  halos: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  halo: { position: 'absolute', top: 8, bottom: 8, borderRadius: 20 },
  button: {
    minHeight: 54,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 10,
    overflow: 'hidden',
    paddingHorizontal: 18,
    paddingVertical: 12,
    borderRadius: 15,
  },
  title: { flexShrink: 1, fontSize: 17, lineHeight: 24, textAlign: 'center', letterSpacing: 0.2 },
  glint: { position: 'absolute', left: 0, top: 0, bottom: 0, width: 56, pointerEvents: 'none' },
  light: { flex: 1 },
});
