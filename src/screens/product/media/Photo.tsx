import { StyleSheet } from 'react-native';

import { ACC } from '@/theme/accent';
import { pictureSized } from '@/ui/pictureSize';
import { SafeImage } from '@/ui/SafeImage';
import { View } from '@/ui/View';

export interface PhotoProps {
  url: string | undefined;
  size: { width: number; height: number };
  /** How much larger than its place it may be looked at. */
  detail?: number;
  /** A smaller one that the device has already. */
  standIn?: string;
  onSettled?: () => void;
}

/** A photo as large as its place allows, whole. */
export function Photo({ url, size, detail = 1, standIn, onSettled }: PhotoProps) {
  return (
    <View style={size}>
      <SafeImage
        uri={pictureSized(url, size.width * detail)}
        placeholder={standIn}
        placeholderContentFit="contain"
        priority="high"
        loading="eager"
        resizeMode="contain"
        label=""
        iconName="diamond-outline"
        iconSize={56}
        iconColor={ACC.a(0.4)}
        onLoadEnd={onSettled}
        style={StyleSheet.absoluteFill}
      />
    </View>
  );
}
