import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { useAccent } from '@/theme/current';
import { Icon } from '@/ui/Icon';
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
  onSettled?: () => void;
}

/** A photo scaled to fit `size`, uncropped. */
export function Photo({ url, size, resolution = 1, onSettled }: PhotoProps) {
  const accent = useAccent();
  const [settled, setSettled] = useState(false);
  const icon = { name: 'diamond-outline', size: 56, color: accent.a(0.4) } as const;
  return (
    <View style={[size, styles.container]}>
      {settled || !url ? null : <Icon {...icon} />}
      <SafeImage
        uri={sizedImageUrl(url, size.width * resolution)}
        priority="high"
        loading="eager"
        resizeMode="contain"
        label=""
        iconName={icon.name}
        iconSize={icon.size}
        iconColor={icon.color}
        onLoadEnd={() => {
          setSettled(true);
          onSettled?.();
        }}
        style={StyleSheet.absoluteFill}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  container: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
});
