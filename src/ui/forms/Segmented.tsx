/*
 * Draws a row of equally wide tabs with a coloured thumb that slides behind the selected one. The
 * parent owns the selection: a press only reports a key through `onChange`, and the thumb moves
 * once that key comes back as `value`. Layout has to come first, because the width stored by
 * `onLayout` decides the segment width, the thumb's offset and whether labels stack.
 * `useThumbPosition` turns that offset into the animated value that shifts the thumb.
 */
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';

import { Animated } from '../Animated';
import { useCornerShape } from '../displayPrefs';
import { Icon, type IconName } from '../Icon';
import { useAnimatedValue, NATIVE_DRIVER, useReducedEffects } from '../motion/useLoop';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { View } from '../View';

interface Segment<Key extends string> {
  key: Key;
  label: string;
  icon?: IconName;
}

interface SegmentedProps<Key extends string> {
  segments: readonly Segment<Key>[];
  value: Key;
  onChange: (key: Key) => void;
  /** Accessibility label of the whole control. */
  label?: string;
  style?: StyleProp<ViewStyle>;
}

/** A segmented control for switching between a few views. */
export function Segmented<Key extends string>({
  segments,
  value,
  onChange,
  label,
  style,
}: SegmentedProps<Key>) {
  const theme = useTheme();
  const styles = useStyles(makeStyles);
  // 0 stands for "not measured yet": until `onLayout` reports a width, the thumb isn't drawn and
  // the narrow layout stays off.
  const [width, setWidth] = useState(0);
  // -1 when `value` matches no segment; then no tab is marked and the thumb is left out.
  const selectedIndex = segments.findIndex(({ key }) => key === value);
  // The thumb is positioned absolutely, so flex can't size it. A track of 308 with three segments
  // gives (308 - 8) / 3 = 100, and thumb offsets of 0, 100 and 200.
  const segmentWidth = (width - 2 * INSET) / segments.length;
  const translateX = useThumbPosition(selectedIndex * segmentWidth, width > 0);
  // Labels go below their icons when they don't fit beside them.
  const isNarrow =
    width > 0 && segmentWidth < NARROW_SEGMENT_WIDTH && segments.some(({ icon }) => icon);
  const thumb = useCornerShape([styles.thumb, isNarrow && styles.narrowRadius]);

  // The thumb is rendered before the segments so that icons and labels paint over it.
  return (
    <View
      accessibilityRole="tablist"
      accessibilityLabel={label}
      onLayout={(event) => setWidth(event.nativeEvent.layout.width)}
      style={[styles.track, isNarrow && styles.narrowRadius, style]}
    >
      {width > 0 && selectedIndex >= 0 ? (
        <Animated.View style={[thumb, { width: segmentWidth, transform: [{ translateX }] }]} />
      ) : null}
      {segments.map((segment) => {
        const selected = segment.key === value;
        const color = selected ? theme.onPrimary : theme.sub;
        return (
          <Touchable
            key={segment.key}
            accessibilityRole="tab"
            accessibilityState={{ selected: selected }}
            onPress={() => {
              if (!selected) onChange(segment.key);
            }}
            style={[styles.segment, isNarrow && styles.stacked]}
          >
            {segment.icon ? <Icon name={segment.icon} size={15} color={color} /> : null}
            <Text
              variant="label"
              weight="700"
              numberOfLines={isNarrow ? 2 : 1}
              style={[styles.label, isNarrow && styles.narrowLabel, { color }]}
            >
              {segment.label}
            </Text>
          </Touchable>
        );
      })}
    </View>
  );
}

/** Jumps to the first measured position and animates to later ones. */
function useThumbPosition(target: number, measured: boolean) {
  const reducedEffects = useReducedEffects();
  const translateX = useAnimatedValue(0);
  // Whether a measured position has been applied. A ref is enough, since changing it needs no
  // render.
  const started = useRef(false);
  useEffect(() => {
    // Before layout, the target is computed from a width of 0. Applying it would use up the one
    // jump, and the thumb would then slide in from a wrong place.
    if (!measured) return;
    if (reducedEffects || !started.current) translateX.setValue(target);
    else {
      // The spring starts from wherever the thumb is, so a second choice made during the movement
      // redirects it without a jump.
      Animated.spring(translateX, {
        toValue: target,
        friction: 9,
        tension: 90,
        useNativeDriver: NATIVE_DRIVER,
      }).start();
    }
    started.current = true;
  }, [target, measured, reducedEffects, translateX]);
  return translateX;
}

/**
 * Used for the track's padding, the thumb's edges and the segment width; the thumb lines up with
 * the tabs only while all of them agree.
 */
const INSET = 4;
/**
 * Compared with one segment, not the whole control: three segments with icons stack when the track
 * is narrower than 308.
 */
const NARROW_SEGMENT_WIDTH = 100;

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    track: {
      flexDirection: 'row',
      padding: INSET,
      borderRadius: 999,
      backgroundColor: t.goldSoft,
    },
    thumb: {
      position: 'absolute',
      left: INSET,
      top: INSET,
      bottom: INSET,
      borderRadius: 999,
      backgroundColor: t.primary,
    },
    segment: {
      flex: 1,
      minWidth: 0,
      minHeight: 48,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      gap: 6,
      paddingHorizontal: 8,
    },
    label: { flexShrink: 1, textAlign: 'center' },
    narrowRadius: { borderRadius: 14 },
    stacked: { flexDirection: 'column', gap: 2, paddingHorizontal: 0, paddingVertical: 6 },
    narrowLabel: { maxWidth: '100%', fontSize: 10, lineHeight: 14, letterSpacing: -0.2 },
  });
