/*
 * Draws one category as a pressable cell: a round badge with its picture, or a gold glyph if it
 * has none, above a name of at most two lines. The caller passes the picture's address or an empty
 * string, and `position` then chooses the glyph. Colours come from the current theme, and the
 * cell's width follows the large text setting.
 */
import { StyleSheet } from 'react-native';

import { mediaUrl } from '@/config/media';
import type { AppTheme } from '@/theme/build';
import { alpha } from '@/theme/colour';
import { useStyles, useTheme } from '@/theme/current';
import { useLargeText } from '@/ui/displayPrefs';
import { Gradient } from '@/ui/Gradient';
import { Icon, type IconProps } from '@/ui/Icon';
import { sizedImageUrl } from '@/ui/media/imageSize';
import { SafeImage } from '@/ui/media/SafeImage';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

/**
 * Used for the circle's width, height and radius and for the size of the requested picture, so
 * these change together.
 */
const SIZE = 64;

/**
 * Picked by `position` modulo the length, so the glyphs repeat in long lists: position 9 of 8
 * glyphs gives index 1, the ring. The order here is the order on screen.
 */
const GLYPHS: IconProps[] = [
  { set: 'material', name: 'diamond-stone' },
  { set: 'material', name: 'ring' },
  { set: 'material', name: 'necklace' },
  { name: 'sparkles' },
  { set: 'material', name: 'crown' },
  { set: 'material', name: 'hexagon-multiple' },
  { set: 'material', name: 'star-four-points' },
  { set: 'material', name: 'shape-outline' },
];

interface CategoryBadgeProps {
  name: string;
  /** Without one, `position` picks a glyph. */
  image: string;
  /**
   * The index in the list as the search has filtered it, counted from 0.
   */
  position: number;
  onPress: () => void;
}

/** A quarter of a row of the categories grid; a third with large text. */
export function CategoryBadge({ name, image, position, onPress }: CategoryBadgeProps) {
  const styles = useStyles(makeStyles);
  const isLarge = useLargeText();
  const { card, gold } = useTheme();
  return (
    <Touchable onPress={onPress} style={[styles.cell, isLarge && styles.wideCell]}>
      <View>
        <Gradient
          colors={[card, alpha(gold, 0.12)]}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 1 }}
          style={[styles.circle, styles.badge]}
        >
          {image ? (
            <SafeImage
              uri={sizedImageUrl(mediaUrl(image) ?? undefined, SIZE)}
              label=""
              style={styles.circle}
            />
          ) : (
            <Icon {...GLYPHS[position % GLYPHS.length]!} size={34} color={gold} />
          )}
        </Gradient>
        <Icon name="sparkles" size={11} color={gold} style={styles.sparkle} />
      </View>
      <Text
        variant="caption"
        weight="600"
        numberOfLines={2}
        wrapLarge
        maxFontSizeMultiplier={1.5}
        style={styles.name}
      >
        {name}
      </Text>
    </Touchable>
  );
}

/**
 * `wideCell` overrides the width of `cell` because it comes later in the style array. The badge's
 * shadow is a thin gold ring, to which dark themes add a glow.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    cell: { width: '25%', alignItems: 'center', gap: 8, paddingVertical: 12, paddingHorizontal: 2 },
    wideCell: { width: '33.33%' },
    circle: { width: SIZE, height: SIZE, borderRadius: SIZE / 2 },
    badge: {
      alignItems: 'center',
      justifyContent: 'center',
      boxShadow: `0 0 0 1px ${alpha(t.gold, 0.3)}${t.dark ? `, 0 0 12px ${alpha(t.gold, 0.45)}` : ''}`,
    },
    sparkle: { position: 'absolute', top: -2, right: -2 },
    name: { textAlign: 'center' },
  });
