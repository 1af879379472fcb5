/*
 * Draws a piece's photo as a square with labels on top: small tags for videos and 360° views, and
 * a banner along the bottom edge for a hold. It handles no presses itself, as `PieceCard` wraps it
 * in the button that opens the piece. The exported banner height and margin let `PieceCard` place
 * the photo dots, the text and the footer to match.
 */
import { StyleSheet } from 'react-native';

import type { PieceRecord } from '@/net/piece';
import type { AppTheme } from '@/theme/build';
import { alpha } from '@/theme/colour';
import { useStyles, useTheme } from '@/theme/current';
import { Icon, type IconName } from '@/ui/Icon';
import { sizedImageUrl } from '@/ui/media/imageSize';
import { SafeImage } from '@/ui/media/SafeImage';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { holdText, type PieceHold } from '../actions/holds';

interface CardImageProps {
  it: PieceRecord;
  /**
   * Undefined is allowed, since a piece may have no photos.
   */
  image: string | undefined;
  /**
   * The side of the square. It also determines the requested image size, the placeholder icon's
   * size and whether the tags have room for text.
   */
  size: number;
  /** The customer's own hold on the piece. */
  ownHold: PieceHold | null;
  /**
   * Takes the image out of the layout flow, so the card has to reserve its space.
   */
  row?: boolean;
}

/** On a smaller image the tags show only their icons. */
const TAG_TEXT_MIN_SIZE = 120;

export function CardImage({ it, image, size, ownHold, row }: CardImageProps) {
  const styles = useStyles(makeStyles);
  const { primary } = useTheme();
  // An empty string means no banner. The own hold comes first, because `on_hold` alone reads as
  // another client's: with both set, the customer sees the text of their own hold.
  const hold = ownHold ? holdText(ownHold).text : it.on_hold ? 'On hold for another client' : '';
  // A size of exactly 120, as in the row layout, still shows the text. At 119 only the icon is
  // left, and `label` still names the tag for screen readers.
  const hasRoom = size >= TAG_TEXT_MIN_SIZE;
  return (
    <View style={[styles.container, row && styles.framed, { width: size, height: size }]}>
      <SafeImage
        uri={sizedImageUrl(image, size)}
        recyclingKey={String(it.id)}
        label=""
        iconName="diamond-outline"
        iconSize={size / 5}
        iconColor={alpha(primary, 0.45)}
        style={styles.image}
      />
      {it.videos.length || it.videos_360.length ? (
        <View style={[styles.tags, hold !== '' && styles.raised]}>
          {it.videos.length ? (
            <Tag icon="play" text={hasRoom ? 'Video' : ''} label="Watch video" />
          ) : null}
          {it.videos_360.length ? (
            <Tag icon="sync-outline" text={hasRoom ? '360°' : ''} label="View in 360 degrees" />
          ) : null}
        </View>
      ) : null}
      {hold ? (
        <View style={[styles.hold, ownHold && styles.ownHold]}>
          <Text numberOfLines={1} maxFontSizeMultiplier={1} style={styles.holdText}>
            {hold}
          </Text>
        </View>
      ) : null}
    </View>
  );
}

/** Only a label: the whole image is the button. */
function Tag({ icon, text, label }: { icon: IconName; text: string; label: string }) {
  const styles = useStyles(makeStyles);
  return (
    <View role="img" accessibilityLabel={label} style={styles.tag}>
      <Icon name={icon} size={10} color="#ffffff" />
      {text ? (
        <Text maxFontSizeMultiplier={1} style={styles.tagText}>
          {text}
        </Text>
      ) : null}
    </View>
  );
}

/** The height of the hold banner along the image's bottom edge. */
export const HOLD_BANNER_HEIGHT = 23;
/** Above the touch area of the photo dots. */
const TAGS_BOTTOM = 36;
/** The margin around the image in the row layout. */
export const ROW_IMAGE_MARGIN = 10;

/**
 * The banner's height is a line of 15 plus 2 × 4 of padding, which has to equal
 * `HOLD_BANNER_HEIGHT`, 23. That constant raises the tags to 36 + 23 = 59. The banner's text
 * doesn't grow with the system's font size, so the sum holds there too.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    container: { backgroundColor: alpha(t.primary, 0.07) },
    framed: {
      position: 'absolute',
      top: ROW_IMAGE_MARGIN,
      left: ROW_IMAGE_MARGIN,
      borderRadius: 12,
      overflow: 'hidden',
    },
    image: { width: '100%', height: '100%' },
    tags: { position: 'absolute', left: 8, bottom: TAGS_BOTTOM, flexDirection: 'row', gap: 4 },
    raised: { bottom: TAGS_BOTTOM + HOLD_BANNER_HEIGHT },
    tag: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 3,
      height: 18,
      paddingHorizontal: 6,
      borderRadius: 9,
      backgroundColor: 'rgba(24,20,14,0.62)',
    },
    tagText: { color: '#ffffff', fontSize: 10, lineHeight: 14, fontWeight: '600' },
    hold: {
      position: 'absolute',
      left: 0,
      right: 0,
      bottom: 0,
      paddingVertical: 4,
      backgroundColor: 'rgba(24,20,14,0.72)',
    },
    ownHold: { backgroundColor: 'rgba(15,157,110,0.88)' },
    holdText: {
      color: '#ffffff',
      fontSize: 11,
      lineHeight: 15,
      fontWeight: '700',
      textAlign: 'center',
    },
  });
