/*
 * Shows a remote image, or an icon on a faint background when there is nothing to show. The
 * address first goes through `imageUrl`, and `useImageError` then remembers whether that result
 * failed, so one failed load switches to the placeholder until the address changes.
 */
import { useState } from 'react';
import { StyleSheet, type ImageStyle, type StyleProp, type ViewStyle } from 'react-native';

import { useTheme } from '@/theme/current';

import { Image, type ImageProps } from './Image';
import { imageUrl } from './imageUrl';
import { Icon, type IconName } from '../Icon';
import { View } from '../View';

export type ResizeMode = 'cover' | 'contain' | 'stretch' | 'center';
/**
 * 'cover' and 'contain' pass through unchanged; 'center' becomes 'none', which draws the image at
 * its own size.
 */
export const toContentFit = (mode: ResizeMode): ImageProps['contentFit'] =>
  mode === 'stretch' ? 'fill' : mode === 'center' ? 'none' : mode;

interface SafeImageProps extends Omit<ImageProps, 'source' | 'style'> {
  uri?: string | null;
  style?: StyleProp<ImageStyle>;
  resizeMode?: ResizeMode;
  /** The placeholder icon. */
  iconName?: IconName;
  iconSize?: number;
  iconColor?: string;
}

/** A remote image, with a placeholder icon when there is no URL or it fails to load. */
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
  const url = imageUrl(uri);
  const [failed, onError] = useImageError(url);
  if (url && !failed) {
    return (
      <Image
        source={url}
        style={style}
        contentFit={toContentFit(resizeMode)}
        label="Image"
        onError={onError}
        {...rest}
      />
    );
  }
  // The placeholder takes the caller's `style` too, so it fills the same box and the layout
  // doesn't jump when an image fails.
  const backgroundColor = dark ? 'rgba(255,255,255,0.06)' : 'rgba(0,0,0,0.04)';
  return (
    <View style={[style as StyleProp<ViewStyle>, styles.placeholder, { backgroundColor }]}>
      <Icon name={iconName} size={iconSize} color={iconColor} />
    </View>
  );
}

/** Whether the image at this URL failed to load; resets when the URL changes. */
export function useImageError(url: unknown) {
  // The failure is stored with its URL. A late `onError` made for an old URL therefore can't mark
  // the new one as failed: the next render sees the mismatch and resets it.
  const [attempt, setAttempt] = useState({ url, failed: false });
  // Setting state while rendering makes React render again at once, before the children; the
  // condition is what ends the loop.
  if (attempt.url !== url) setAttempt({ url, failed: false });
  const onError = () => setAttempt({ url, failed: true });
  // Compared again because in the render that resets, `attempt` still holds the old URL's result.
  return [attempt.url === url && attempt.failed, onError] as const;
}

const styles = StyleSheet.create({
  placeholder: {
    alignItems: 'center',
    justifyContent: 'center',
  },
});
