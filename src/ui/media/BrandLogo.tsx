import type { ImageStyle, StyleProp } from 'react-native';

import { BUNDLED_BRAND_LOGO, brandLogoSource, type LogoSource } from '@/config/brandLogo';

import { Image, type ImageProps } from './Image';
import { fitOf, useFailure, type ResizeMode } from './SafeImage';

interface BrandLogoProps extends Omit<ImageProps, 'source' | 'style'> {
  /** The logo that the server names. */
  uri?: string | null;
  /** For an edition that carries no logo of its own. */
  fallback?: LogoSource | null;
  style?: StyleProp<ImageStyle>;
  resizeMode?: ResizeMode;
}

/** The firm's logo: the server's, or the one that the build carries when that doesn't load. */
export function BrandLogo({
  uri = null,
  fallback = null,
  style,
  resizeMode = 'contain',
  ...rest
}: BrandLogoProps) {
  const [failed, fail] = useFailure(uri);
  const named = brandLogoSource(uri, fallback ?? undefined);
  return (
    <Image
      source={failed ? (BUNDLED_BRAND_LOGO ?? fallback ?? named) : named}
      style={style}
      contentFit={fitOf(resizeMode)}
      label="Company logo"
      onError={fail}
      {...rest}
    />
  );
}

const WIDTHS = { sm: 116, md: 158, lg: 210 };

export function DiamondLogo({ size = 'md' }: { size?: keyof typeof WIDTHS }) {
  const width = WIDTHS[size] ?? WIDTHS.md;
  return <BrandLogo style={{ width, height: width * 0.72, alignSelf: 'center' }} />;
}
