/*
 * Shows the categories as a rail of small image tiles under a section header. Pressing a tile
 * hands the whole category to the parent, which decides where it leads. The ways to see all
 * categories are handled here, and depend on whether the categories screen is enabled.
 */
import { StyleSheet } from 'react-native';

import { useConfig } from '@/context/app';
import { useTheme } from '@/theme/current';
import { IconButton } from '@/ui/buttons/IconButton';
import { Icon } from '@/ui/Icon';
import { Rail } from '@/ui/lists/Rail';
import { useNav } from '@/ui/navigation/nav';
import { useTabSwitch } from '@/ui/navigation/tabSwitch';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';

import { catLabel, type Category } from '../categories';
import { CategoryImage } from '../CategoryImage';
import { Section } from '../sections/Section';

const COLUMN = 58;
/**
 * Shared by the rail's spacing, the label's width and the footer's margin, which have to change
 * together.
 */
const GAP = 14;

interface CategoryStripProps {
  categories: readonly Category[];
  onCategory: (category: Category) => void;
}

export function CategoryStrip({ categories, onCategory }: CategoryStripProps) {
  // Without that screen the header link disappears, but the round button at the end of the rail
  // stays and opens the shop tab.
  const hasScreen = useConfig().isEnabled('categories');
  const { primary } = useTheme();
  const nav = useNav();
  const switchTab = useTabSwitch();
  const viewAll = () => (hasScreen ? nav?.navigate('Categories') : switchTab('shop'));
  return (
    <Section
      title="Shop by Category"
      action={hasScreen ? 'View all' : undefined}
      onAction={viewAll}
    >
      <Rail
        items={categories}
        itemWidth={COLUMN}
        gap={GAP}
        renderItem={(category) => (
          <Touchable onPress={() => onCategory(category)} style={styles.tile}>
            <CategoryImage category={category} size={54} iconSize={26} />
            <Icon name="sparkles" size={11} color={primary} style={styles.sparkle} />
            <Text
              tone="ink"
              weight="600"
              numberOfLines={1}
              maxFontSizeMultiplier={1.1}
              style={styles.label}
            >
              {catLabel(category.name)}
            </Text>
          </Touchable>
        )}
        ListFooterComponent={
          <IconButton
            variant="round"
            icon="chevron-forward"
            label="All categories"
            size={44}
            iconSize={18}
            color={primary}
            onPress={viewAll}
            style={styles.more}
          />
        }
      />
    </Section>
  );
}

/**
 * Tiles repeat every 58 + 14 = 72, and a label is 70 wide, so it reaches 6 past its tile on each
 * side and leaves 2 between neighbouring labels. The button's top margin of 5 is half the
 * difference between the 54 image and the 44 button, which lines up their centres.
 */
const styles = StyleSheet.create({
  tile: { width: COLUMN, alignItems: 'center', gap: 6 },
  sparkle: { position: 'absolute', top: 0, right: 0 },
  // A long name may use the gaps on both sides.
  label: {
    width: COLUMN + GAP - 2,
    maxWidth: COLUMN + GAP,
    fontSize: 11,
    lineHeight: 15,
    textAlign: 'center',
  },
  more: { marginTop: 5, marginLeft: GAP },
});
