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

/** An image, cached on disk and decoded at its display size. */
export function Image({ label, ...props }: ImageProps) {
  return (
    <ExpoImage
      cachePolicy="disk"
      contentFit="cover"
      placeholderContentFit={props.contentFit ?? 'cover'}
      accessible={!!label}
      accessibilityLabel={label}
      {...props}
      style={useCornerShape(props.style)}
    />
  );
}
