import { mediaUrl } from '@/config/media';
import { useTheme } from '@/theme/current';
import { sizedImageUrl } from '@/ui/media/imageSize';
import { SafeImage } from '@/ui/media/SafeImage';

/** A piece's photo, or a diamond where there is none. */
export function PieceThumb({ uri, size }: { uri: string; size: number }) {
  const { primary, radii } = useTheme();
  return (
    <SafeImage
      uri={uri && sizedImageUrl(mediaUrl(uri), size)}
      label=""
      iconName="diamond-outline"
      iconSize={size * 0.4}
      iconColor={primary}
      style={{ width: size, height: size, borderRadius: radii.md }}
    />
  );
}
