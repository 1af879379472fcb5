import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { alpha } from '@/theme/colour';
import { useStyles, useTheme } from '@/theme/current';
import { Icon, type IconName } from '@/ui/Icon';
import { sizedImageUrl } from '@/ui/media/imageSize';
import { SafeImage } from '@/ui/media/SafeImage';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import type { PieceRecord } from './piece';

interface CardPictureProps {
  it: PieceRecord;
  image: string | undefined;
  size: number;
  /** On hold for this customer. */
  held: boolean;
  row?: boolean;
}

export function CardPicture({ it, image, size, held, row }: CardPictureProps) {
  const styles = useStyles(makeStyles);
  const { primary } = useTheme();
  const hold = held ? 'On hold for you' : it.on_hold ? 'On hold for another client' : '';
  return (
    <View style={[styles.ground, row && styles.framed, { width: size, height: size }]}>
      <SafeImage
        uri={sizedImageUrl(image, size)}
        recyclingKey={String(it.id)}
        label=""
        iconName="diamond-outline"
        iconSize={size / 5}
        iconColor={alpha(primary, 0.45)}
        style={styles.picture}
      />
      {it.videos.length || it.videos_360.length ? (
        <View style={[styles.tags, hold !== '' && styles.raised]}>
          {it.videos.length ? <Tag icon="play" text="Video" label="Watch video" /> : null}
          {it.videos_360.length ? (
            <Tag icon="sync-outline" text="360°" label="View in 360 degrees" />
          ) : null}
        </View>
      ) : null}
      {hold ? (
        <View style={[styles.hold, held && styles.ownHold]}>
          <Text numberOfLines={1} style={styles.holdText}>
            {hold}
          </Text>
        </View>
      ) : null}
    </View>
  );
}

/** It says what opens with the piece; the whole picture opens it. */
function Tag({ icon, text, label }: { icon: IconName; text: string; label: string }) {
  const styles = useStyles(makeStyles);
  return (
    <View role="img" accessibilityLabel={label} style={styles.tag}>
      <Icon name={icon} size={10} color="#ffffff" />
      <Text style={styles.tagText}>{text}</Text>
    </View>
  );
}

/** The height of the line on a hold, across the picture's lower edge. */
export const HOLD_TAG = 23;
/** Around the picture of a row. */
export const FRAME = 10;

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    ground: { backgroundColor: alpha(t.primary, 0.07) },
    framed: { position: 'absolute', top: FRAME, left: FRAME, borderRadius: 12, overflow: 'hidden' },
    picture: { width: '100%', height: '100%' },
    tags: { position: 'absolute', left: 8, bottom: 24, flexDirection: 'row', gap: 4 },
    raised: { bottom: 24 + HOLD_TAG },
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
