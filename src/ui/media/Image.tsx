import { Image as ExpoImage, type ImageProps as ExpoImageProps } from 'expo-image';

import { useCornerShape } from '../displayPrefs';

type SupportedProps =
  | 'source'
  | 'style'
  | 'contentFit'
  | 'placeholder'
  | 'placeholderContentFit'
  | 'loading'
  | 'priority'
  | 'recyclingKey'
  | 'onLoad'
  | 'onLoadEnd'
  | 'onError';

export interface ImageProps extends Pick<ExpoImageProps, SupportedProps> {
  /** The accessibility label; omit it for a decorative image. */
  label?: string;
}

/**
 * An image, cached on disk and decoded at its display size. A new source blanks it while it loads;
 * with a `recyclingKey`, that is only when the key changes too.
 */
export function Image({ label, ...props }: ImageProps) {
  const { source } = props;
  return (
    <ExpoImage
      cachePolicy="disk"
      // Otherwise a recycled row would show its last piece's photo until the new one has loaded.
      recyclingKey={typeof source === 'string' ? source : undefined}
      contentFit="cover"
      placeholderContentFit={props.contentFit ?? 'cover'}
      accessible={!!label}
      accessibilityLabel={label}
      {...props}
      style={useCornerShape(props.style)}
    />
  );
}
