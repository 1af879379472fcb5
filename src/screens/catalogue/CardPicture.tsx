import { StyleSheet } from 'react-native';

import { ACC } from '@/theme/accent';
import type { AppTheme } from '@/theme/build';
import { useStyles } from '@/theme/current';
import { Icon, type IconName } from '@/ui/Icon';
import { Image } from '@/ui/Image';
import { paper } from '@/ui/paper';
import { pictureSized } from '@/ui/pictureSize';
import { SafeImage } from '@/ui/SafeImage';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { pieceTitle, type PieceRecord } from './piece';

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
  const hold = held ? 'On hold for you' : it.on_hold ? 'On hold for another client' : '';
  return (
    <View style={[styles.ground, row && styles.framed, { width: size, height: size }]}>
      <SafeImage
        uri={pictureSized(image, size)}
        recyclingKey={String(it.id)}
        label={pieceTitle(it)}
        iconName="diamond-outline"
        iconSize={size / 5}
        iconColor={ACC.a(0.45)}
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

interface PictureSwitchProps {
  images: readonly string[];
  at: number;
  onTurn: (to: number) => void;
  /** Of the picture. */
  size: number;
  dots: boolean;
  row?: boolean;
}

/** Turns to another photo of the piece. */
export function PictureSwitch({ images, at, onTurn, size, dots, row }: PictureSwitchProps) {
  const styles = useStyles(makeStyles);
  const shown = images.slice(0, dots ? 5 : 4);
  return (
    <View
      style={
        dots ? [styles.dots, { top: size - 22, width: size }, row && styles.rowDots] : styles.thumbs
      }
    >
      {shown.map((image, index) => (
        <Touchable
          key={index}
          accessibilityLabel={`Photo ${index + 1} of ${images.length}`}
          accessibilityState={{ selected: index === at }}
          hitSlop={dots ? 4 : 2}
          onPress={() => onTurn(index)}
          style={dots ? styles.dotPlace : [styles.thumb, index === at && styles.current]}
        >
          {dots ? (
            <View style={[styles.dot, index === at && styles.currentDot]} />
          ) : (
            <Image source={pictureSized(image, THUMB)} style={styles.picture} />
          )}
        </Touchable>
      ))}
    </View>
  );
}

const THUMB = 38;

const makeStyles = (t: AppTheme) => {
  const accent = paper(t).primary;
  return StyleSheet.create({
    ground: { backgroundColor: ACC.a(0.07) },
    framed: { margin: 10, marginRight: 0, borderRadius: 12, overflow: 'hidden' },
    picture: { width: '100%', height: '100%' },
    tags: { position: 'absolute', left: 8, bottom: 24, flexDirection: 'row', gap: 4 },
    raised: { bottom: 30 },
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
    dots: { position: 'absolute', flexDirection: 'row', justifyContent: 'center' },
    rowDots: { marginTop: 10, marginLeft: 10 },
    dotPlace: { width: 16, height: 20, alignItems: 'center', justifyContent: 'center' },
    dot: {
      width: 6,
      height: 6,
      borderRadius: 3,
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
    current: { borderColor: accent },
  });
};
