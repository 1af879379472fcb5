/*
 * Draws the animated picture of the maintenance screen inside a fixed-size box. Three swinging
 * values drive it: one for the glow, one for what floats and one for the sparkles. A configured
 * image takes the place of the built-in gear and wrench, while the podium, stones and sparkles
 * stay the same. Colours come from the accent and the theme's palette, and the box is hidden from
 * screen readers because it is pure decoration.
 */
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { mediaUrl } from '@/config/media';
import { useAccent, useTheme } from '@/theme/current';
import { Animated } from '@/ui/Animated';
import { Icon } from '@/ui/Icon';
import { Image } from '@/ui/media/Image';
import { between } from '@/ui/motion/useLoop';
import { View } from '@/ui/View';

import { Diamond, GearSvg } from './drawings';
import { palette } from './styles';
import { useRotation } from './useRotation';
import { useSwing } from '../../start/useSwing';

/** A rotating gear over a podium, with a wrench across it and floating diamonds. */
export function Artwork({ gearImage }: { gearImage?: string }) {
  const accent = useAccent();
  const theme = useTheme();
  const colors = palette(theme);
  // Separate swings with different arguments keep the glow, the floating parts and the sparkles
  // from moving in step.
  const pulse = useSwing(1600);
  const float = useSwing(2400);
  const twinkle = useSwing(1000);
  // Both offsets follow the same swing in opposite directions: as it goes from 0 to 1, up moves
  // from 0 to -8 while down moves from -5 to 2. So neighbouring stones rise and sink against each
  // other.
  const up = between(float, 0, -8);
  const down = between(float, -5, 2);

  // Children are painted in order, so the podium covers what stands behind it. A 202 high image
  // centred in the 248 high box leaves 23 below it at rest, and the podium spans 8 to 30 from the
  // bottom, hiding the lowest 7.
  return (
    <View style={styles.box} aria-hidden>
      <Animated.View
        style={[
          styles.glow,
          {
            backgroundColor: accent.a(0.3),
            opacity: between(pulse, colors.glow[0], colors.glow[1]),
            transform: [{ scale: between(pulse, 1, 1.12) }],
          },
        ]}
      />
      <View style={[styles.ring, { borderColor: accent.a(0.4) }]} />
      {!theme.dark && <Leaves />}
      {gearImage ? (
        <Animated.View
          style={{ transform: [{ translateY: up }, { rotate: degrees(float, -3, 3) }] }}
        >
          <Image source={{ uri: mediaUrl(gearImage) }} contentFit="contain" style={styles.image} />
        </Animated.View>
      ) : (
        <Gear hole={colors.hole} wrench={down} />
      )}
      <View
        style={[
          styles.podium,
          {
            borderColor: accent.gold,
            backgroundColor: colors.podium,
            boxShadow: `0 0 18px ${accent.a(0.45)}`,
          },
        ]}
      />
      <Floating position={{ left: 18, bottom: 34 }} offset={up}>
        <Diamond size={30} />
      </Floating>
      <Floating position={{ right: 22, bottom: 46 }} offset={down}>
        <Diamond size={20} />
      </Floating>
      <Floating position={{ right: 54, bottom: 22 }} offset={down}>
        <Diamond size={13} />
      </Floating>
      {SPARKS.map(({ size, from, to, ...position }) => (
        <Animated.View
          key={size}
          style={[styles.spark, position, { opacity: between(twinkle, from, to) }]}
        >
          <Icon name="sparkles" size={size} color={accent.gold} />
        </Animated.View>
      ))}
    </View>
  );
}

/**
 * Rotation needs strings with a unit, so the numbers are turned into text before interpolating.
 * From -3 to 3, a value of 0.5 gives 0deg; from 0 to 360, a value of 0.25 gives 90deg.
 */
const degrees = (value: Animated.Value, from: number, to: number) =>
  value.interpolate({ inputRange: [0, 1], outputRange: [`${from}deg`, `${to}deg`] });

/**
 * Whatever is not size, from or to is passed on as the position. The size doubles as the React
 * key, so sizes must differ. The last spark fades out while the others light up.
 */
const SPARKS = [
  { size: 17, top: 22, right: 30, from: 0.25, to: 1 },
  { size: 13, top: 60, left: 16, from: 0.25, to: 1 },
  { size: 11, bottom: 80, right: 8, from: 1, to: 0.3 },
];

type Offset = Animated.AnimatedInterpolation<number>;

/**
 * The wrench is a sibling of the turning gear, not its child, so it only bobs and keeps its tilt.
 */
function Gear({ hole, wrench }: { hole: string; wrench: Offset }) {
  const accent = useAccent();
  // A full turn ends at the angle where it began, so repeating it shows no jump.
  const rotation = useRotation(14000);
  // The lower two give the wrench its depth.
  const layers = [
    { size: 78, shift: 2.5, color: accent.deep },
    { size: 78, shift: -1, color: 'rgba(255,255,255,0.3)' },
    { size: 74, shift: 2, color: accent.gold },
  ];
  // The shift comes before the rotation in the transform, so the wrench moves straight up and down
  // and not along its tilted axis. Its layers are keyed by colour, which must therefore differ.
  // The top one is 74 wide in a box of 78, so its shift of 2 centres it.
  return (
    <>
      <Animated.View style={{ transform: [{ rotate: degrees(rotation, 0, 360) }] }}>
        <GearSvg size={158} hole={hole} />
      </Animated.View>
      <Animated.View
        style={[styles.wrench, { transform: [{ translateY: wrench }, { rotate: '42deg' }] }]}
      >
        {layers.map(({ size, shift, color }) => (
          <View key={color} style={[styles.layer, { left: shift, top: shift }]}>
            <Icon set="material" name="wrench" size={size} color={color} />
          </View>
        ))}
      </Animated.View>
    </>
  );
}

/**
 * One leaf at each side of the box, drawn in light themes only.
 */
function Leaves() {
  const accent = useAccent();
  // The mirroring precedes the rotation in the transform, so the right leaf is an exact mirror
  // image and leans the other way; one angle serves both.
  return (
    <>
      {(['left', 'right'] as const).map((side) => (
        <View
          key={side}
          style={[
            styles.leaf,
            { [side]: 0, transform: [{ scaleX: side === 'left' ? 1 : -1 }, { rotate: '-24deg' }] },
          ]}
        >
          <Icon set="material" name="leaf-maple" size={40} color={accent.a(0.55)} />
        </View>
      ))}
    </>
  );
}

/**
 * Places its child at fixed distances from the box's edges and moves it vertically by the animated
 * offset, leaving the layout untouched.
 */
function Floating(props: {
  position: StyleProp<ViewStyle>;
  offset: Offset;
  children: React.ReactNode;
}) {
  return (
    <Animated.View
      style={[styles.stone, props.position, { transform: [{ translateY: props.offset }] }]}
    >
      {props.children}
    </Animated.View>
  );
}

/**
 * The glow, ring and wrench are absolute but have no edge distances, so the box's centring places
 * them. Changing its alignment would move them all. The circles' radii are half their widths, as
 * with 172 and 86.
 */
const styles = StyleSheet.create({
  box: {
    width: 256,
    height: 248,
    marginVertical: 12,
    alignItems: 'center',
    justifyContent: 'center',
  },
  glow: { position: 'absolute', width: 172, height: 172, borderRadius: 86 },
  ring: { position: 'absolute', width: 198, height: 198, borderWidth: 1, borderRadius: 99 },
  image: { width: 202, height: 202 },
  wrench: { position: 'absolute', width: 78, height: 78 },
  layer: { position: 'absolute' },
  podium: {
    position: 'absolute',
    bottom: 8,
    width: 170,
    height: 22,
    borderWidth: 1.2,
    borderRadius: '50%',
  },
  stone: { position: 'absolute' },
  spark: { position: 'absolute' },
  leaf: { position: 'absolute', top: 104 },
});
