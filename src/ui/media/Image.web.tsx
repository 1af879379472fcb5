import type { SyntheticEvent } from 'react';
import { StyleSheet, type ImageStyle, type StyleProp } from 'react-native';
import createElement from 'react-native-web/dist/exports/createElement';

import type { ImageProps } from './Image';
import { useCornerShape } from '../displayPrefs';

/** The browser keeps, scales and loads pictures by itself, without the phone's library for it. */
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
  const shaped = useCornerShape(style);
  const address = addressOf(source);
  const before = addressOf(placeholder);
  const fit = {
    objectFit: contentFit,
    backgroundSize: placeholderContentFit === 'fill' ? '100% 100%' : placeholderContentFit,
    backgroundImage: before && `url(${JSON.stringify(before)})`,
    backgroundPosition: 'center',
    backgroundRepeat: 'no-repeat',
  };
  return createElement('img', {
    // A picture that follows another in the same place would show the old one until it is there.
    key: address,
    src: address,
    alt: label ?? '',
    loading,
    decoding: 'async',
    draggable: false,
    style: [styles.picture, fit, shaped, stretched(shaped)],
    onError() {
      onError?.({ error: `No picture came from ${address}` });
      onLoadEnd?.();
    },
    onLoad({ currentTarget: { naturalWidth, naturalHeight } }: SyntheticEvent<HTMLImageElement>) {
      const size = { width: naturalWidth, height: naturalHeight };
      onLoad?.({ cacheType: 'none', source: { url: address ?? '', ...size, mediaType: null } });
      onLoadEnd?.();
    },
  });
}

/** Fastened to all edges, a picture fills its place on a phone; a browser has to be told. */
function stretched(style: StyleProp<ImageStyle>): ImageStyle | null {
  const { right, bottom, width, height } = StyleSheet.flatten(style) ?? {};
  const isFastened = right !== undefined && bottom !== undefined;
  return isFastened && !width && !height ? { width: '100%', height: '100%' } : null;
}

/** A picture of the app's own comes as a record here as well. */
function addressOf(source: unknown): string | undefined {
  const one: unknown = Array.isArray(source) ? source[0] : source;
  if (typeof one === 'string') return one || undefined;
  return (one as { uri?: string } | null | undefined)?.uri;
}

const styles = StyleSheet.create({
  picture: { borderWidth: 0, flexShrink: 0 },
});
