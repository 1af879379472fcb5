/** The controls that switch a card between its piece's photos. */
import { StyleSheet, type GestureResponderEvent } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useStyles } from '@/theme/current';
import { lightCardTheme } from '@/theme/lightCardTheme';
import { MIN_TOUCH_SIZE } from '@/ui/a11y/touchTarget';
import { Image } from '@/ui/media/Image';
import { sizedImageUrl } from '@/ui/media/imageSize';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { dotUnder } from './dots';

/**
 * Both switches take the same props, so that `PieceCard` can swap them; `PhotoThumbs` uses only
 * the first three.
 */
interface PhotoSwitchProps {
  images: readonly string[];
  current: number;
  onChange: (index: number) => void;
  /** The image's size, and its distance from the card's corner. */
  size: number;
  inset: number;
  /** The height of what covers the image's bottom edge. */
  bottomOffset: number;
}

/**
 * Further photos get no dot, but the label still counts them.
 */
const MAX_DOTS = 5;
const DOT_SIZE = 6;
/**
 * The distance between the centres of two dots: 6 for the dot and 10 for the gap.
 */
const DOT_SLOT = 16;
/** Reaches into the image above and the text's padding below. */
const DOTS_HIT_SLOP = { top: 10, bottom: 12 };

/** A dot for each photo, all in one button to keep cards light. */
export function PhotoDots({
  images,
  current,
  onChange,
  size,
  inset,
  bottomOffset,
}: PhotoSwitchProps) {
  const styles = useStyles(makeStyles);
  const dots = images.slice(0, MAX_DOTS);
  // Two dots fill only 2 × 16 = 32, so `MIN_TOUCH_SIZE` sets a lower limit. A press is assigned to
  // a dot by dividing this same width by the number of dots.
  const width = Math.max(MIN_TOUCH_SIZE, dots.length * DOT_SLOT);
  // Measured from the card's corner, as the dots are the image's sibling and not its child. On a
  // grid card 160 wide with a hold, this is 0 + 160 − 23 − 26 = 111, so the button ends at 137,
  // where the banner starts.
  const top = inset + size - bottomOffset - DOTS_HEIGHT;
  const frame = { width, top, left: inset + (size - width) / 2 };
  return (
    <Touchable
      accessibilityLabel={`Photo ${current + 1} of ${images.length}`}
      hitSlop={DOTS_HIT_SLOP}
      onPress={(event) =>
        onChange(
          dotUnder(pressX(event), { width: width / dots.length, count: dots.length, current }),
        )
      }
      style={[styles.dots, frame]}
    >
      {dots.map((_, index) => (
        <View key={index} style={[styles.dot, index === current && styles.currentDot]} />
      ))}
    </Touchable>
  );
}

/** The x of a press within the button; undefined for a keyboard or a screen reader. */
function pressX({ nativeEvent }: GestureResponderEvent): number | undefined {
  // Native events have `locationX`, browser clicks have `offsetX`. The latter is relative to the
  // element hit, so the dots ignore pointer events to make that the button.
  const { locationX, offsetX, detail } = nativeEvent as Partial<{
    locationX: number;
    offsetX: number;
    detail: number;
  }>;
  // `??` keeps a `locationX` of 0, the left edge. `detail` is a click count and is 0 for a click
  // made by keyboard, whose `offsetX` means nothing.
  return locationX ?? (detail ? offsetX : undefined);
}

const MAX_THUMBS = 4;
const THUMB_SIZE = 38;
/**
 * Half of the gap of 6 goes to each neighbour, so the touch areas meet without overlapping.
 */
const THUMB_HIT_SLOP = { top: 3, bottom: 3, left: 8, right: 8 };

/**
 * A column of buttons for the first four photos. It starts at 38, below the checkbox, which ends
 * at 8 + 22 = 30.
 */
export function PhotoThumbs({ images, current, onChange }: PhotoSwitchProps) {
  const styles = useStyles(makeStyles);
  return (
    <View style={styles.thumbs}>
      {images.slice(0, MAX_THUMBS).map((image, index) => (
        <Touchable
          key={index}
          accessibilityLabel={`Photo ${index + 1} of ${images.length}`}
          accessibilityState={{ selected: index === current }}
          hitSlop={THUMB_HIT_SLOP}
          onPress={() => onChange(index)}
          style={[styles.thumb, index === current && styles.currentThumb]}
        >
          <Image source={sizedImageUrl(image, THUMB_SIZE)} style={styles.image} />
        </Touchable>
      ))}
    </View>
  );
}

/**
 * With the hit slop, the touch area is 10 + 26 + 12 = 48 high.
 */
const DOTS_HEIGHT = 26;

const makeStyles = (t: AppTheme) => {
  const accent = lightCardTheme(t).primary;
  return StyleSheet.create({
    dots: {
      position: 'absolute',
      height: DOTS_HEIGHT,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      gap: DOT_SLOT - DOT_SIZE,
    },
    dot: {
      pointerEvents: 'none',
      width: DOT_SIZE,
      height: DOT_SIZE,
      borderRadius: DOT_SIZE / 2,
      backgroundColor: '#ffffff',
      boxShadow: '0 0 2px rgba(20,16,8,0.45)',
    },
    currentDot: { backgroundColor: accent },
    thumbs: { position: 'absolute', left: 8, top: 38, gap: 6 },
    thumb: {
      width: THUMB_SIZE,
      height: THUMB_SIZE,
      borderWidth: 1.5,
      borderRadius: 10,
      borderColor: '#ffffff',
      overflow: 'hidden',
    },
    currentThumb: { borderColor: accent },
    image: { width: '100%', height: '100%' },
  });
};
