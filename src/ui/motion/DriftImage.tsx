/*
 * Fills its parent with a clipped frame and moves an enlarged image inside it. One looping value
 * drives the zoom and both offsets, so they turn round at the same moment. While animations are
 * off that value rests at 0.5, which leaves a still image at scale 1.13.
 */
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { between, useLoop } from './useLoop';
import { Animated } from '../Animated';
import { Image, type ImageProps } from '../media/Image';
import { View } from '../View';

interface DriftImageProps {
  source: ImageProps['source'];
  style?: StyleProp<ViewStyle>;
  duration?: number;
  resizeMode?: ImageProps['contentFit'];
  onError?: ImageProps['onError'];
}

/** A background image that fills its parent, and pans and zooms slowly. */
export function DriftImage({
  source,
  style,
  duration = 14000,
  resizeMode = 'cover',
  onError,
}: DriftImageProps) {
  const drift = useLoop(duration);
  // The scale stays above 1 to keep the edges out of sight: at 1.08 a frame 300 wide has 12 to
  // spare on each side, against a shift of 10.8, since the offsets are scaled too.
  const transform = [
    { scale: between(drift, 1.08, 1.18) },
    { translateX: between(drift, -10, 10) },
    { translateY: between(drift, 6, -8) },
  ];
  return (
    <View style={[StyleSheet.absoluteFill, styles.frame, style]}>
      <Animated.View style={[styles.fill, { transform }]}>
        <Image source={source} contentFit={resizeMode} onError={onError} style={styles.fill} />
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { overflow: 'hidden', pointerEvents: 'none' },
  fill: { width: '100%', height: '100%' },
});
