/*
 * Shows the categories as a grid of badges that a search field narrows down. `readCategories`
 * turns the response into plain records, and the search filters those during render, so typing
 * works on what is already loaded. The body shows one of four states, checked in this order:
 * error, skeleton, grid, empty notice. Pressing a badge resets navigation to the shop tab and
 * passes it the category's id and name.
 */
import { use, useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

import { useConfig } from '@/context/app';
import { matchesSearch } from '@/i18n/search';
import { asId, asList, asRecord, firstFilled, firstText, type Fields } from '@/net/reading';
import { api } from '@/net/storefront';
import { useAccent } from '@/theme/current';
import { useLoad } from '@/ui/data/useLoad';
import { DisplayPrefsContext } from '@/ui/displayPrefs';
import { FeedbackState } from '@/ui/feedback/FeedbackState';
import { GridSkeleton } from '@/ui/feedback/GridSkeleton';
import { SearchField } from '@/ui/forms/Field';
import { Icon } from '@/ui/Icon';
import { ON_DRAG } from '@/ui/keyboard';
import { useBottomPadding } from '@/ui/layout/insets';
import { Screen, SCREEN_MARGIN } from '@/ui/layout/Screen';
import { useNav } from '@/ui/navigation/nav';
import { useBackOrMain } from '@/ui/navigation/useBackOrMain';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { CategoryBadge } from './CategoryBadge';

/**
 * An id that can't be read becomes undefined instead of null. The grid then keys the badge by its
 * position, such as `#3`, and the shop tab gets no category id.
 */
const readCategories = (response: Fields) =>
  asList(firstFilled(response, 'categories', 'data'), asRecord).map((category) => ({
    id: asId(category.id) ?? undefined,
    name: firstText(category, 'name', 'label'),
    image: firstText(category, 'image'),
  }));

export function CategoriesScreen() {
  const { feat, moduleConfig } = useConfig();
  const nav = useNav();
  const onBack = useBackOrMain();
  const paddingBottom = useBottomPadding() + 32;
  // The dependency list is empty because the request takes nothing from props or state; `reload`
  // serves the retry button.
  const { data, error, reload } = useLoad(() => api.categories(), [], readCategories);
  const [search, setSearch] = useState('');
  const { dictionary } = use(DisplayPrefsContext);

  const texts = moduleConfig('categories');
  // A configured text may leave out `{count}`, in which case it is shown as it is. With 12
  // categories the default reads "12 categories to explore".
  const subheading = firstText(texts, 'subheading') || '{count} categories to explore';
  // Falsy until the data is there, which is why the subtitle can read `data.length`. That number
  // counts the loaded categories, not those that match the search.
  const hasCount = data && feat('categories', 'category_count');
  // Stays undefined while there is no data. The render relies on this to tell loading (skeleton)
  // from an empty array (notice).
  const shown = data?.filter(({ name }) => matchesSearch(name, search, dictionary));
  return (
    <Screen
      scroll={false}
      title={firstText(texts, 'heading') || 'All Categories'}
      subtitle={hasCount ? subheading.replace('{count}', String(data.length)) : undefined}
      onBack={onBack}
    >
      {feat('categories', 'search_bar') ? (
        <View style={styles.search}>
          <SearchField placeholder="Search categories…" value={search} onChangeText={setSearch} />
        </View>
      ) : null}
      {error ? (
        <FeedbackState error message={error} onRetry={reload} />
      ) : !shown ? (
        <GridSkeleton cols={4} count={12} />
      ) : shown.length ? (
        <ScrollView
          keyboardDismissMode={ON_DRAG}
          keyboardShouldPersistTaps="handled"
          showsVerticalScrollIndicator={false}
          contentContainerStyle={[styles.grid, { paddingBottom }]}
        >
          {shown.map(({ id, name, image }, position) => (
            <CategoryBadge
              key={id ?? `#${position}`}
              name={name}
              image={feat('categories', 'category_images') ? image : ''}
              position={position}
              onPress={() => nav?.reset('Main', { tab: 'shop', category: id, category_name: name })}
            />
          ))}
        </ScrollView>
      ) : (
        <NoCategories />
      )}
    </Screen>
  );
}

/**
 * Stands in for the grid both when the response has no categories and when none matches the
 * search.
 */
function NoCategories() {
  const accent = useAccent();
  return (
    <View aria-live="polite" style={styles.empty}>
      <Icon set="material" name="tag-off-outline" size={42} color={accent.a(0.5)} />
      <Text variant="body" tone="sub">
        No categories found.
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  search: { paddingHorizontal: SCREEN_MARGIN, paddingVertical: 8 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', paddingHorizontal: 8, paddingTop: 4 },
  empty: { alignItems: 'center', gap: 12, paddingTop: 72 },
});
