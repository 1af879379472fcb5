import { StyleSheet } from 'react-native';

import { mediaUrl } from '@/config/media';
import { alpha } from '@/theme/colour';
import { useTheme } from '@/theme/current';
import { Icon } from '@/ui/Icon';
import { sizedImageUrl } from '@/ui/media/imageSize';
import { SafeImage } from '@/ui/media/SafeImage';
import { View } from '@/ui/View';

import { catIcon, type Category } from './categories';

interface CategoryImageProps {
  category: Category;
  size: number;
  iconSize: number;
}

/** A circle with the category's image, or an icon that suits its name. */
export function CategoryImage({ category, size, iconSize }: CategoryImageProps) {
  const { gold } = useTheme();
  const circle = {
    width: size,
    height: size,
    borderRadius: size / 2,
    borderColor: alpha(gold, 0.3),
    backgroundColor: alpha(gold, 0.1),
  };
  return (
    <View style={[styles.circle, circle]}>
      {category.image ? (
        <SafeImage
          uri={sizedImageUrl(mediaUrl(category.image), size)}
          label=""
          iconName="pricetag-outline"
          iconSize={iconSize}
          iconColor={gold}
          style={StyleSheet.absoluteFill}
        />
      ) : (
        <Icon set="material" name={catIcon(category.name)} size={iconSize} color={gold} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  circle: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden', borderWidth: 1 },
});
