import { Image as ExpoImage, type ImageProps as ExpoImageProps } from 'expo-image';

import { useShaped } from './look';

export interface ImageProps extends Omit<ExpoImageProps, 'alt'> {
  /** What the picture shows, for those who can't see it; leave it out for mere decoration. */
  label?: string;
  ref?: React.Ref<ExpoImage>;
}

/** A picture, kept on the device once it was seen, and decoded in the size it is shown in. */
export function Image({ label, ...props }: ImageProps) {
  return (
    <ExpoImage
      cachePolicy="disk"
      contentFit="cover"
      accessible={!!label}
      accessibilityLabel={label}
      alt={label ?? ''}
      {...props}
      style={useShaped(props.style)}
    />
  );
}
