import type { SyntheticEvent } from 'react';
import { StyleSheet, type ImageStyle, type StyleProp } from 'react-native';
import createElement from 'react-native-web/dist/exports/createElement';

import type { ImageProps } from './Image';
import { useCornerShape } from '../displayPrefs';

/** A plain `<img>`: the browser caches, scales and lazy-loads without expo-image. */
export function Image({
  label,
  source,
  placeholder,
  contentFit = 'cover',
  placeholderContentFit = contentFit,
  loading = 'lazy',
  style,
  onLoad,
  onLoadEnd,
  onError,
}: ImageProps) {
  const shapedStyle = useCornerShape(style);
  const url = sourceUrl(source);
  const placeholderUrl = sourceUrl(placeholder);
  const fit = {
    objectFit: contentFit,
    backgroundSize: placeholderContentFit === 'fill' ? '100% 100%' : placeholderContentFit,
    backgroundImage: placeholderUrl && `url(${JSON.stringify(placeholderUrl)})`,
    backgroundPosition: 'center',
    backgroundRepeat: 'no-repeat',
  };
  return createElement('img', {
    // Without a key, the previous image would stay visible until the new one has loaded.
    key: url,
    src: url,
    alt: label ?? '',
    loading,
    decoding: 'async',
    draggable: false,
    style: [styles.image, fit, shapedStyle, absoluteFillSize(shapedStyle)],
    onError() {
      onError?.({ error: `Failed to load image ${url}` });
      onLoadEnd?.();
    },
    onLoad({ currentTarget: { naturalWidth, naturalHeight } }: SyntheticEvent<HTMLImageElement>) {
      const size = { width: naturalWidth, height: naturalHeight };
      onLoad?.({ cacheType: 'none', source: { url: url ?? '', ...size, mediaType: null } });
      onLoadEnd?.();
    },
  });
}

/** An absolutely positioned image fills its parent on native; `<img>` needs an explicit size. */
function absoluteFillSize(style: StyleProp<ImageStyle>): ImageStyle | null {
  const { right, bottom, width, height } = StyleSheet.flatten(style) ?? {};
  const isPinned = right !== undefined && bottom !== undefined;
  return isPinned && !width && !height ? { width: '100%', height: '100%' } : null;
}

/** On the web, a bundled asset is a `{ uri }` object too. */
function sourceUrl(source: unknown): string | undefined {
  const first: unknown = Array.isArray(source) ? source[0] : source;
  if (typeof first === 'string') return first || undefined;
  return (first as { uri?: string } | null | undefined)?.uri;
}

const styles = StyleSheet.create({
  // Positioned like a View, so that it is painted over the elements before it, as on native.
  image: { position: 'relative', borderWidth: 0, flexShrink: 0 },
});
