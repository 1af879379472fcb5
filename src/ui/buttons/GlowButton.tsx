/*
 * Draws a wide call-to-action button in layers: soft halos at the back, then a pressable box
 * holding a gradient, a moving highlight and the label. Presses go through `useActionPress`, whose
 * busy flag is combined with the `loading` prop to disable the button, show a loader and hide the
 * icon. One theme colour feeds both the halos and the fill, and the two animations each run on
 * their own loop.
 */
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { darken, lighten } from '@/theme/colour';
import { useTheme } from '@/theme/current';
import { readableOn } from '@/theme/readableOn';
import { labelShadow, serifFont } from '@/theme/typography';

import { useActionPress, type Action } from './useActionPress';
import { Animated } from '../Animated';
import { DiamondLoader } from '../feedback/DiamondLoader';
import { Gradient } from '../Gradient';
import { Icon, type IconName } from '../Icon';
import { between, useLoop, useCanAnimate } from '../motion/useLoop';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { View } from '../View';

interface GlowButtonProps {
  title: string;
  icon?: IconName;
  onPress?: Action;
  /** Forces the busy state, which also shows while an async `onPress` runs. */
  loading?: boolean;
  busyTitle?: string;
  /** A flat fill instead of the gold gradient. */
  plain?: boolean;
  /** Turns off the halo and the shine, for use inside a dialog. */
  noGlow?: boolean;
  theme?: AppTheme;
  style?: StyleProp<ViewStyle>;
}

/** The main button of the auth screens: gold gradient, pulsing halo and a sweeping shine. */
export function GlowButton({
  title,
  icon,
  onPress,
  loading = false,
  busyTitle = 'Please wait…',
  plain = false,
  noGlow = false,
  theme,
  style,
}: GlowButtonProps) {
  // Called even when `theme` is passed, because a hook can't be conditional.
  const appTheme = useTheme();
  const t = theme ?? appTheme;
  const { press, busy } = useActionPress(onPress, loading);
  const isBusy = loading || busy;
  const foreground = t.onPrimary;
  // If black is what reads on the label's colour, the label is light and needs a shadow to stand
  // out from the gradient's pale corner. A plain fill has no such corner.
  const hasShadow = !plain && readableOn(foreground) === '#000';
  // The halos sit outside the `Touchable`, whose `overflow: 'hidden'` would cut off their glow.
  // Inside it, the fill and the shine come before the label so that they are painted beneath it.
  // The accessibility label stays `title` even while `busyTitle` is on display.
  return (
    <View style={[styles.container, style]}>
      {noGlow ? null : <Halos color={t.primary} />}
      <Touchable
        noPressLoading
        activeOpacity={0.85}
        accessibilityLabel={title}
        accessibilityState={{ busy: isBusy }}
        disabled={isBusy}
        onPress={press}
        style={[styles.button, { backgroundColor: t.primary }]}
      >
        {plain ? null : <GoldFill color={t.primary} />}
        {noGlow ? null : <Shine />}
        {isBusy ? <DiamondLoader size={19} color={foreground} /> : null}
        <Text style={[styles.title, serifFont(t), { color: foreground }, hasShadow && labelShadow]}>
          {isBusy ? busyTitle : title}
        </Text>
        {icon && !isBusy ? <Icon name={icon} size={18} color={foreground} /> : null}
      </Touchable>
    </View>
  );
}

function GoldFill({ color }: { color: string }) {
  return (
    <Gradient
      colors={['#fbe7b0', lighten(color, 0.55), color, darken(color, 0.28)]}
      locations={[0, 0.3, 0.66, 1]}
      {...DIAGONAL}
      style={StyleSheet.absoluteFill}
    />
  );
}
const DIAGONAL = { start: { x: 0, y: 0 }, end: { x: 1, y: 1 } };

function Halos({ color }: { color: string }) {
  const pulse = useLoop(1300);
  // At full scale the wider halo spans 95% × 1.05 = 99.75% of the container, so only its box
  // shadow shows past the sides.
  const animatedStyle = {
    opacity: between(pulse, 0.3, 0.62),
    transform: [{ scale: between(pulse, 0.99, 1.05) }],
  };
  return (
    <Animated.View aria-hidden style={[styles.halos, animatedStyle]}>
      <View style={[styles.halo, halo('95%', color)]} />
      <View style={[styles.halo, halo('82%', lighten(color, 0.55))]} />
    </Animated.View>
  );
}

const halo = (width: `${number}%`, color: string) => ({
  width,
  backgroundColor: color,
  boxShadow: `0 0 22px 4px ${color}`,
});

function Shine() {
  const progress = useLoop(2200, { yoyo: false });
  // Must stay below both hooks, so that they run in the same order on every render.
  if (!useCanAnimate()) return null;
  // The 56-wide strip starts out of sight, from -220 to -164. The end value has to lie beyond the
  // button's right edge, or the jump back to the start would be visible.
  const transform = [{ translateX: between(progress, -220, 430) }, { skewX: '-18deg' }];
  return (
    <Animated.View aria-hidden style={[styles.shine, { transform }]}>
      <Gradient
        colors={['rgba(255,255,255,0)', 'rgba(255,255,255,0.28)', 'rgba(255,255,255,0)']}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 0 }}
        style={styles.shineGradient}
      />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  container: { width: '100%' },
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
  shine: { position: 'absolute', left: 0, top: 0, bottom: 0, width: 56, pointerEvents: 'none' },
  shineGradient: { flex: 1 },
});
