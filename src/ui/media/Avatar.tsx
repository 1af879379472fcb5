import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { darken, lighten } from '@/theme/colour';
import { useTheme } from '@/theme/current';
import { readableOn } from '@/theme/readableOn';

import { Gradient } from '../Gradient';
import { Icon } from '../Icon';
import { Text } from '../Text';
import { View } from '../View';
import { Image } from './Image';
import { sizedImageUrl } from './imageSize';
import { imageUrl } from './imageUrl';
import { initials } from './initials';
import { useImageError } from './SafeImage';

interface AvatarProps {
  /** Without a name, a person icon is shown. */
  name?: string | null;
  /** A photo; the initials show while it loads and if it fails. */
  uri?: string | null;
  size?: number;
  letters?: 1 | 2;
  style?: StyleProp<ViewStyle>;
}

/** A person's photo or initials. Hidden from screen readers: show the name beside it. */
export function Avatar({ name, uri, size = 48, letters = 1, style }: AvatarProps) {
  const { primary } = useTheme();
  const url = sizedImageUrl(imageUrl(uri) ?? undefined, size);
  const [failed, onError] = useImageError(url);
  return (
    <View
      aria-hidden
      style={[styles.circle, { width: size, height: size, borderRadius: size / 2 }, style]}
    >
      <Gradient
        colors={[lighten(primary, 0.3), darken(primary, 0.15)]}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 1 }}
        style={styles.fill}
      >
        {typeof name === 'string' ? (
          <Text
            translate={false}
            maxFontSizeMultiplier={1}
            weight="700"
            style={{ color: readableOn(primary), fontSize: size * 0.36 }}
          >
            {initials(name, letters)}
          </Text>
        ) : (
          <Icon name="person" size={size / 2} color="#ffffff" />
        )}
      </Gradient>
      {url && !failed ? (
        <Image source={url} recyclingKey={url} onError={onError} style={StyleSheet.absoluteFill} />
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  circle: { overflow: 'hidden' },
  fill: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
