import { useState } from 'react';
import { StyleSheet, type ImageStyle, type StyleProp, type ViewStyle } from 'react-native';

import { useTheme } from '@/theme/current';

import { Icon, type IconName } from '../Icon';
import { Image, type ImageProps } from './Image';
import { imageUrl } from './imageUrl';
import { View } from '../View';

export type ResizeMode = 'cover' | 'contain' | 'stretch' | 'center';
export const fitOf = (mode: ResizeMode): ImageProps['contentFit'] =>
  mode === 'stretch' ? 'fill' : mode === 'center' ? 'none' : mode;

interface SafeImageProps extends Omit<ImageProps, 'source' | 'style'> {
  uri?: string | null;
  style?: StyleProp<ImageStyle>;
  resizeMode?: ResizeMode;
  /** What shows while there is no picture. */
  iconName?: IconName;
  iconSize?: number;
  iconColor?: string;
}

/** A picture from a server; a quiet glyph in its place when there is none or it doesn't load. */
export function SafeImage({
  uri,
  style,
  resizeMode = 'cover',
  iconName = 'image-outline',
  iconSize = 20,
  iconColor = '#9aa0a6',
  ...rest
}: SafeImageProps) {
  const { dark } = useTheme();
  const address = imageUrl(uri);
  const [failed, fail] = useFailure(address);
  if (address && !failed) {
    return (
      <Image
        source={address}
        style={style}
        contentFit={fitOf(resizeMode)}
        label="Image"
        onError={fail}
        {...rest}
      />
    );
  }
  const ground = dark ? 'rgba(255,255,255,0.06)' : 'rgba(0,0,0,0.04)';
  return (
    <View style={[style as StyleProp<ViewStyle>, styles.placeholder, { backgroundColor: ground }]}>
      <Icon name={iconName} size={iconSize} color={iconColor} />
    </View>
  );
}

/** Whether the picture at this address failed; another address gets a fresh try. */
export function useFailure(address: unknown) {
  const [tried, setTried] = useState({ address, failed: false });
  if (tried.address !== address) setTried({ address, failed: false });
  const fail = () => setTried({ address, failed: true });
  return [tried.address === address && tried.failed, fail] as const;
}

const styles = StyleSheet.create({
  placeholder: {
    alignItems: 'center',
    justifyContent: 'center',
  },
});
