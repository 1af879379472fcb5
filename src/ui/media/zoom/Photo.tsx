import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { useAccent } from '@/theme/current';
import { Icon } from '@/ui/Icon';
import { Image } from '@/ui/media/Image';
import { sizedImageUrl } from '@/ui/media/imageSize';
import { SafeImage } from '@/ui/media/SafeImage';
import { View } from '@/ui/View';

/** Most photos have a light background, so this colour is used in both themes. */
export const PHOTO_BACKGROUND = '#eeedeb';

export const THUMB_SIZE = 66;

export interface PhotoProps {
  url: string | undefined;
  size: { width: number; height: number };
  /** The resolution to request, as a multiple of `size`; for zooming. */
  resolution?: number;
  /** Stretches the photo's background to fill the space at its sides. */
  extendEdges?: boolean;
  onSettled?: () => void;
}

/** A photo scaled to fit `size`, uncropped. */
export function Photo({ url, size, resolution = 1, extendEdges, onSettled }: PhotoProps) {
  const accent = useAccent();
  const [settled, setSettled] = useState(false);
  const [aspectRatio, setAspectRatio] = useState(0);
  const icon = { name: 'diamond-outline', size: 56, color: accent.a(0.4) } as const;
  return (
    <View style={[size, styles.container]}>
      {settled || !url ? null : <Icon {...icon} />}
      {extendEdges && aspectRatio && url ? (
        <EdgeFill url={sizedImageUrl(url, THUMB_SIZE)} aspectRatio={aspectRatio} size={size} />
      ) : null}
      <SafeImage
        uri={sizedImageUrl(url, size.width * resolution)}
        priority="high"
        loading="eager"
        resizeMode="contain"
        label=""
        iconName={icon.name}
        iconSize={icon.size}
        iconColor={icon.color}
        onLoad={({ source: { width, height } }) => setAspectRatio(width / height)}
        onLoadEnd={() => {
          setSettled(true);
          onSettled?.();
        }}
        style={StyleSheet.absoluteFill}
      />
    </View>
  );
}

interface EdgeFillProps {
  url: string;
  aspectRatio: number;
  size: PhotoProps['size'];
}

/** The fraction of the photo's width, at each side, that is assumed to be background. */
const EDGE = 0.06;

/** Fills the space beside the photo by stretching its edges. */
function EdgeFill({ url, aspectRatio, size }: EdgeFillProps) {
  const side = (size.width - size.height * aspectRatio) / 2;
  if (side < 1) return null;
  const width = side / EDGE;
  const photo = <Image source={url} contentFit="fill" style={[styles.mirrored, { width }]} />;
  return (
    <>
      <View style={[styles.side, { left: 0, width: side + 1, alignItems: 'flex-end' }]}>
        {photo}
      </View>
      <View style={[styles.side, { right: 0, width: side + 1 }]}>{photo}</View>
    </>
  );
}

const styles = StyleSheet.create({
  container: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  side: { position: 'absolute', top: 0, bottom: 0, overflow: 'hidden' },
  // Mirrored, so that the seam with the photo is invisible.
  mirrored: { height: '100%', transform: [{ scaleX: -1 }] },
});
