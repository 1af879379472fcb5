import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { useAccent } from '@/theme/current';
import { Icon } from '@/ui/Icon';
import { Image } from '@/ui/media/Image';
import { sizedImageUrl } from '@/ui/media/imageSize';
import { SafeImage } from '@/ui/media/SafeImage';
import { View } from '@/ui/View';

/** Most photos are taken on a light ground; it stands there by day and by night. */
export const LIGHT_TABLE = '#eeedeb';

/** How wide a photo is in small. */
export const TILE = 66;

export interface PhotoProps {
  url: string | undefined;
  size: { width: number; height: number };
  /** How much larger than its place it may be looked at. */
  detail?: number;
  /** A smaller one that the device has already. */
  standIn?: string;
  /** Its own ground goes on to the edges of its place. */
  spread?: boolean;
  onSettled?: () => void;
}

/** A photo as large as its place allows, whole. */
export function Photo({ url, size, detail = 1, standIn, spread, onSettled }: PhotoProps) {
  const accent = useAccent();
  const [isIn, setIn] = useState(false);
  const [shape, setShape] = useState(0);
  const glyph = { name: 'diamond-outline', size: 56, color: accent.a(0.4) } as const;
  return (
    <View style={[size, styles.place]}>
      {isIn || standIn || !url ? null : <Icon {...glyph} />}
      {spread && shape && url ? (
        <Ground address={sizedImageUrl(url, TILE)} shape={shape} size={size} />
      ) : null}
      <SafeImage
        uri={sizedImageUrl(url, size.width * detail)}
        placeholder={standIn}
        placeholderContentFit="contain"
        priority="high"
        loading="eager"
        resizeMode="contain"
        label=""
        iconName={glyph.name}
        iconSize={glyph.size}
        iconColor={glyph.color}
        onLoad={({ source: { width, height } }) => setShape(width / height)}
        onLoadEnd={() => {
          setIn(true);
          onSettled?.();
        }}
        style={StyleSheet.absoluteFill}
      />
    </View>
  );
}

interface GroundProps {
  address: string;
  /** The photo's width over its height. */
  shape: number;
  size: PhotoProps['size'];
}

/** So much of the photo at either side is nothing but ground. */
const EDGE = 0.06;

/** The photo's outermost edges, drawn out to those of its place. */
function Ground({ address, shape, size }: GroundProps) {
  const beside = (size.width - size.height * shape) / 2;
  if (beside < 1) return null;
  const width = beside / EDGE;
  const photo = <Image source={address} contentFit="fill" style={[styles.mirrored, { width }]} />;
  return (
    <>
      <View style={[styles.beside, { left: 0, width: beside + 1, alignItems: 'flex-end' }]}>
        {photo}
      </View>
      <View style={[styles.beside, { right: 0, width: beside + 1 }]}>{photo}</View>
    </>
  );
}

const styles = StyleSheet.create({
  place: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  beside: { position: 'absolute', top: 0, bottom: 0, overflow: 'hidden' },
  // What lies at the photo's edge meets it again there.
  mirrored: { height: '100%', transform: [{ scaleX: -1 }] },
});
