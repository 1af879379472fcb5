import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { darken, lighten } from '@/theme/colour';
import { useTheme } from '@/theme/current';
import { serifFont } from '@/theme/typography';

import { Animated } from '../Animated';
import { DiamondLoader } from '../feedback/DiamondLoader';
import { Gradient } from '../Gradient';
import { Icon, type IconName } from '../Icon';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { useActionPress, type Action } from './useActionPress';
import { between, useLoop, useCanAnimate } from '../motion/useLoop';
import { View } from '../View';

interface GlowButtonProps {
  title: string;
  icon?: IconName;
  onPress?: Action;
  /** Busy from outside, besides while the action's own promise is open. */
  loading?: boolean;
  busyTitle?: string;
  accessibilityLabel?: string;
  /** Filled in the plain accent colour without the gilt rim. */
  plain?: boolean;
  /** Without the light behind it, for a button inside a dialog. */
  still?: boolean;
  theme?: AppTheme;
  style?: StyleProp<ViewStyle>;
}

/** The great button of the way in: set in a gilt rim, a breath of light behind it, a glint across. */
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
  const current = useTheme();
  const t = theme ?? current;
  const { press, busy } = useActionPress(onPress, loading);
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
        {plain ? null : <Metal color={t.primary} />}
        {still ? null : <Glint />}
        {working ? <DiamondLoader size={19} color={ink} /> : null}
        <Text style={[styles.title, serifFont(t), { color: ink }]}>
          {working ? busyTitle : title}
        </Text>
        {icon && !working ? <Icon name={icon} size={18} color={ink} /> : null}
      </Touchable>
    </View>
  );
}

/** A bright rim around a face of the metal's own colour, on which the title can be read. */
function Metal({ color }: { color: string }) {
  const deep = darken(color, 0.28);
  return (
    <>
      <Gradient
        colors={['#fbe7b0', lighten(color, 0.55), color, deep]}
        locations={[0, 0.3, 0.66, 1]}
        {...DIAGONAL}
        style={StyleSheet.absoluteFill}
      />
      <Gradient colors={[color, deep]} {...DIAGONAL} style={styles.face} />
    </>
  );
}
const DIAGONAL = { start: { x: 0, y: 0 }, end: { x: 1, y: 1 } };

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

const halo = (width: `${number}%`, color: string) => ({
  width,
  backgroundColor: color,
  boxShadow: `0 0 22px 4px ${color}`,
});

function Glint() {
  const crossing = useLoop(2200, { yoyo: false });
  if (!useCanAnimate()) return null;
  const transform = [{ translateX: between(crossing, -220, 430) }, { skewX: '-18deg' }];
  return (
    <Animated.View aria-hidden style={[styles.glint, { transform }]}>
      <Gradient
        colors={['rgba(255,255,255,0)', 'rgba(255,255,255,0.28)', 'rgba(255,255,255,0)']}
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
  face: { position: 'absolute', inset: 2, borderRadius: 13 },
  title: { flexShrink: 1, fontSize: 17, lineHeight: 24, textAlign: 'center', letterSpacing: 0.2 },
  glint: { position: 'absolute', left: 0, top: 0, bottom: 0, width: 56, pointerEvents: 'none' },
  light: { flex: 1 },
});
