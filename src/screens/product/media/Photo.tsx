import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { ACC } from '@/theme/accent';
import { Icon } from '@/ui/Icon';
import { pictureSized } from '@/ui/pictureSize';
import { SafeImage } from '@/ui/SafeImage';
import { View } from '@/ui/View';

/** Photos are taken on a light ground; it goes on around them, by day and by night. */
export const LIGHT_TABLE = '#eeedeb';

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
  const [isIn, setIn] = useState(false);
  const glyph = { name: 'diamond-outline', size: 56, color: ACC.a(0.4) } as const;
  return (
    <View style={[size, styles.place]}>
      {isIn || standIn || !url ? null : <Icon {...glyph} />}
      <SafeImage
        uri={pictureSized(url, size.width * detail)}
        placeholder={standIn}
        placeholderContentFit="contain"
        priority="high"
        loading="eager"
        resizeMode="contain"
        label=""
        iconName={glyph.name}
        iconSize={glyph.size}
        iconColor={glyph.color}
        onLoadEnd={() => {
          setIn(true);
          onSettled?.();
        }}
        style={StyleSheet.absoluteFill}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  place: { alignItems: 'center', justifyContent: 'center' },
});
