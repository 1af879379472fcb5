import type { ImageStyle, StyleProp } from 'react-native';

import { BUNDLED_BRAND_LOGO, brandLogoSource, type LogoSource } from '@/config/brandLogo';

import { Image, type ImageProps } from './Image';
import { toContentFit, useImageError, type ResizeMode } from './SafeImage';
import { DisplayPrefsOverride } from '../displayPrefs';

interface BrandLogoProps extends Omit<ImageProps, 'source' | 'style'> {
  /** The logo URL from the server. */
  uri?: string | null;
  /** For an edition with no bundled logo. */
  fallback?: LogoSource | null;
  style?: StyleProp<ImageStyle>;
  resizeMode?: ResizeMode;
}

/** The firm's logo: the server's, or the bundled one when that fails to load. */
export function BrandLogo({
  uri = null,
  fallback = null,
  style,
  resizeMode = 'contain',
  ...rest
}: BrandLogoProps) {
  const [failed, onError] = useImageError(uri);
  const source = brandLogoSource(uri, fallback ?? undefined);
  return (
    // Rounder corners would cut the firm's name.
    <DisplayPrefsOverride shape="default">
      <Image
        source={failed ? (BUNDLED_BRAND_LOGO ?? fallback ?? source) : source}
        style={style}
        contentFit={toContentFit(resizeMode)}
        label="Company logo"
        onError={onError}
        {...rest}
      />
    </DisplayPrefsOverride>
  );
}

const WIDTHS = { sm: 116, md: 158, lg: 210 };

export function DiamondLogo({ size = 'md' }: { size?: keyof typeof WIDTHS }) {
  const width = WIDTHS[size] ?? WIDTHS.md;
  return <BrandLogo style={{ width, height: width * 0.72, alignSelf: 'center' }} />;
}
