import { StyleSheet } from 'react-native';

import { Icon, type MaterialIconName } from '@/ui/Icon';
import { sizedImageUrl } from '@/ui/media/imageSize';
import { SafeImage } from '@/ui/media/SafeImage';
import { View } from '@/ui/View';

import { HOUSE, tint } from './house';

interface CoverProps {
  image: string;
  /** The width that the image is requested in; the box takes its parent's. */
  width: number;
  height: number;
  /** Shown when there is no image. */
  icon?: MaterialIconName;
  iconSize?: number;
  iconColor?: string;
}

/** A cropped image on a faint tint. */
export function Cover({ image, width, height, icon, iconSize, iconColor }: CoverProps) {
  return (
    <View style={[styles.box, { height }]}>
      {image ? (
        <SafeImage uri={sizedImageUrl(image, width)} label="" style={StyleSheet.absoluteFill} />
      ) : icon ? (
        <Icon set="material" name={icon} size={iconSize} color={iconColor ?? HOUSE.accent} />
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { alignItems: 'center', justifyContent: 'center', backgroundColor: tint(0.12) },
});
