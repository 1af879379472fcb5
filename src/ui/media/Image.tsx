import { Image as ExpoImage, type ImageProps as ExpoImageProps } from 'expo-image';

import { useCornerShape } from '../displayPrefs';

type Shared =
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

export interface ImageProps extends Pick<ExpoImageProps, Shared> {
  /** What the picture shows, for those who can't see it; leave it out for mere decoration. */
  label?: string;
}

/** A picture, kept on the device once it was seen, and decoded in the size it is shown in. */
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
