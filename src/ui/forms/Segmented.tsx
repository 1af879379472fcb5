import { useEffect, useRef, useState } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';

import { Animated } from '../Animated';
import { useCornerShape } from '../displayPrefs';
import { Icon, type IconName } from '../Icon';
import { useAnimated, NATIVE_DRIVER } from '../motion/useLoop';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { View } from '../View';

export interface Segment<Key extends string> {
  key: Key;
  label: string;
  icon?: IconName;
}

interface SegmentedProps<Key extends string> {
  segments: readonly Segment<Key>[];
  value: Key;
  onChange: (key: Key) => void;
  /** What is switched, for those who can't see it. */
  label?: string;
  style?: StyleProp<ViewStyle>;
}

/** Switches between two or a few views of the same thing. */
export function Segmented<Key extends string>({
  segments,
  value,
  onChange,
  label,
  style,
}: SegmentedProps<Key>) {
  const theme = useTheme();
  const styles = useStyles(makeStyles);
  const [width, setWidth] = useState(0);
  const at = segments.findIndex(({ key }) => key === value);
  const step = (width - 2 * INSET) / segments.length;
  const place = useSlide(at * step, width > 0);
  // Where the words don't fit beside their glyphs, they go below them.
  const isNarrow = width > 0 && step < NARROW && segments.some(({ icon }) => icon);
  const thumb = useCornerShape([styles.thumb, isNarrow && styles.squarer]);

  return (
    <View
      accessibilityRole="tablist"
      accessibilityLabel={label}
      onLayout={(event) => setWidth(event.nativeEvent.layout.width)}
      style={[styles.track, isNarrow && styles.squarer, style]}
    >
      {width > 0 && at >= 0 ? (
        <Animated.View style={[thumb, { width: step, transform: [{ translateX: place }] }]} />
      ) : null}
      {segments.map((segment) => {
        const chosen = segment.key === value;
        const color = chosen ? theme.onPrimary : theme.sub;
        return (
          <Touchable
            key={segment.key}
            accessibilityRole="tab"
            accessibilityState={{ selected: chosen }}
            onPress={() => {
              if (!chosen) onChange(segment.key);
            }}
            style={[styles.segment, isNarrow && styles.stacked]}
          >
            {segment.icon ? <Icon name={segment.icon} size={15} color={color} /> : null}
            <Text numberOfLines={1} style={[styles.label, isNarrow && styles.small, { color }]}>
              {segment.label}
            </Text>
          </Touchable>
        );
      })}
    </View>
  );
}

/** The thumb is in its place at first, and slides there afterwards. */
function useSlide(target: number, measured: boolean) {
  const { reducedEffects } = useTheme();
  const place = useAnimated(0);
  const started = useRef(false);
  useEffect(() => {
    if (!measured) return;
    if (reducedEffects || !started.current) place.setValue(target);
    else {
      Animated.spring(place, {
        toValue: target,
        friction: 9,
        tension: 90,
        useNativeDriver: NATIVE_DRIVER,
      }).start();
    }
    started.current = true;
  }, [target, measured, reducedEffects, place]);
  return place;
}

const INSET = 4;
const NARROW = 84;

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
    label: { flexShrink: 1, fontSize: 13, lineHeight: 18, fontWeight: '700' },
    squarer: { borderRadius: 14 },
    stacked: { flexDirection: 'column', gap: 2, paddingHorizontal: 0, paddingVertical: 6 },
    small: { maxWidth: '100%', fontSize: 10, lineHeight: 14, letterSpacing: -0.2 },
  });
