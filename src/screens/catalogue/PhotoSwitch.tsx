/** Turns a card to another photo of its piece. */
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

interface PhotoSwitchProps {
  images: readonly string[];
  at: number;
  onTurn: (to: number) => void;
  /** Of the picture, and how far it stands from the card's corner. */
  size: number;
  inset: number;
  /** What covers the picture's lower edge. */
  below: number;
}

const DOTS = 5;
const DOT = 6;
const DOT_PLACE = 16;
/** Half of it above the picture's edge, half over the margin of the text below. */
const DOTS_REACH = { top: 10, bottom: 12 };

/** A dot for each photo. They are one button, since hundreds of cards have them. */
export function PhotoDots({ images, at, onTurn, size, inset, below }: PhotoSwitchProps) {
  const styles = useStyles(makeStyles);
  const dots = images.slice(0, DOTS);
  const width = Math.max(MIN_TOUCH_SIZE, dots.length * DOT_PLACE);
  const top = inset + size - below - DOTS_HEIGHT;
  const place = { width, top, left: inset + (size - width) / 2 };
  return (
    <Touchable
      accessibilityLabel={`Photo ${at + 1} of ${images.length}`}
      hitSlop={DOTS_REACH}
      onPress={(event) =>
        onTurn(dotUnder(placeOf(event), { width: width / dots.length, dots: dots.length, at }))
      }
      style={[styles.dots, place]}
    >
      {dots.map((_, index) => (
        <View key={index} style={[styles.dot, index === at && styles.currentDot]} />
      ))}
    </Touchable>
  );
}

/** How far from the button's left edge it was pressed; a key or a screen reader presses nowhere. */
function placeOf({ nativeEvent }: GestureResponderEvent): number | undefined {
  const { locationX, offsetX, detail } = nativeEvent as Partial<{
    locationX: number;
    offsetX: number;
    detail: number;
  }>;
  return locationX ?? (detail ? offsetX : undefined);
}

const THUMBS = 4;
const THUMB = 38;
const THUMB_REACH = { top: 3, bottom: 3, left: 8, right: 8 };

export function PhotoThumbs({ images, at, onTurn }: PhotoSwitchProps) {
  const styles = useStyles(makeStyles);
  return (
    <View style={styles.thumbs}>
      {images.slice(0, THUMBS).map((image, index) => (
        <Touchable
          key={index}
          accessibilityLabel={`Photo ${index + 1} of ${images.length}`}
          accessibilityState={{ selected: index === at }}
          hitSlop={THUMB_REACH}
          onPress={() => onTurn(index)}
          style={[styles.thumb, index === at && styles.currentThumb]}
        >
          <Image source={sizedImageUrl(image, THUMB)} style={styles.picture} />
        </Touchable>
      ))}
    </View>
  );
}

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
      gap: DOT_PLACE - DOT,
    },
    dot: {
      pointerEvents: 'none',
      width: DOT,
      height: DOT,
      borderRadius: DOT / 2,
      backgroundColor: '#ffffff',
      boxShadow: '0 0 2px rgba(20,16,8,0.45)',
    },
    currentDot: { backgroundColor: accent },
    thumbs: { position: 'absolute', left: 8, top: 38, gap: 6 },
    thumb: {
      width: THUMB,
      height: THUMB,
      borderWidth: 1.5,
      borderRadius: 10,
      borderColor: '#ffffff',
      overflow: 'hidden',
    },
    currentThumb: { borderColor: accent },
    picture: { width: '100%', height: '100%' },
  });
};
