/*
 * Offers terms to tap while there is nothing to search for yet. Both lists come from the search
 * object, and a tap on either kind of chip hands its term to pick. Recent terms are what people
 * typed, so they are shown untranslated, unlike the popular ones.
 */
import { ScrollView, StyleSheet } from 'react-native';

import { useConfig } from '@/context/app';
import { TextLink } from '@/ui/buttons/TextLink';
import { Chip } from '@/ui/forms/Chip';
import { HStack } from '@/ui/layout/HStack';
import { useBottomPadding } from '@/ui/layout/insets';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import type { Search } from './useSearch';
import { GRID_MARGIN } from '../grid/PieceGrid';

export function TermChips({ search }: { search: Search }) {
  const { recentTerms, popularTerms, pick, clearRecent } = search;
  const { feat } = useConfig();
  // Keeps the last chips clear of the screen's lower edge, with 24 to spare.
  const paddingBottom = useBottomPadding() + 24;
  // With "handled", a tap on a chip works at once while the keyboard is up; by default the first
  // tap would only close it. The recent block needs its option and at least one term, so no bare
  // heading is left after clearing. The popular block depends on its option alone.
  return (
    <ScrollView
      keyboardShouldPersistTaps="handled"
      showsVerticalScrollIndicator={false}
      contentContainerStyle={[styles.content, { paddingBottom }]}
    >
      {feat('search', 'recent_searches') && recentTerms.length ? (
        <View>
          <HStack justify="space-between">
            <Text accessibilityRole="header" variant="heading">
              Recent
            </Text>
            <TextLink title="Clear" onPress={() => void clearRecent()} />
          </HStack>
          <HStack wrap gap={8}>
            {recentTerms.map((term, index) => (
              <Chip
                key={index}
                translate={false}
                icon="time-outline"
                label={term}
                onPress={() => pick(term)}
              />
            ))}
          </HStack>
        </View>
      ) : null}
      {feat('search', 'popular_searches') ? (
        <View style={styles.popular}>
          <Text accessibilityRole="header" variant="heading">
            Popular
          </Text>
          <HStack wrap gap={8}>
            {popularTerms.map((term, index) => (
              <Chip key={index} icon="diamond-outline" label={term} onPress={() => pick(term)} />
            ))}
          </HStack>
        </View>
      ) : null}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  content: { gap: 24, paddingTop: 4, paddingHorizontal: GRID_MARGIN },
  popular: { gap: 12 },
});
