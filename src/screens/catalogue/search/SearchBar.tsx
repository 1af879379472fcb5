/*
 * Draws the top of the search screen: the field with its buttons, and the banner shown above the
 * matches of a photo. Neither part keeps state. The text comes from the search object and each
 * edit, submit or tap calls back into it, so the screen's results and this field can't disagree
 * about what is typed. The side margins are those of the piece grid, which keeps the edges of both
 * in line.
 */
import { StyleSheet } from 'react-native';

import { useConfig } from '@/context/app';
import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { IconButton } from '@/ui/buttons/IconButton';
import { TextLink } from '@/ui/buttons/TextLink';
import { Field } from '@/ui/forms/Field';
import { Icon } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { useTopInset } from '@/ui/layout/insets';
import { useNav } from '@/ui/navigation/nav';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import type { Search } from './useSearch';
import { GRID_MARGIN } from '../grid/PieceGrid';

export function SearchBar({ search }: { search: Search }) {
  const styles = useStyles(makeStyles);
  const { faint, primary } = useTheme();
  const { aiFeature, feat } = useConfig();
  const nav = useNav();
  // Both the AI feature and the search option must be on; with either one off, the camera button
  // is left out.
  const hasPhotoSearch = aiFeature('visual_search') && feat('search', 'visual_search');
  // The back button shows only where there is a screen to go back to, so nav may be missing
  // altogether. The field takes the focus as soon as it is mounted. Its clear button exists only
  // while there is text and goes through setText like typing does, so an emptied field and a
  // cleared one are treated alike.
  return (
    <HStack style={[styles.bar, { paddingTop: useTopInset(10) }]}>
      {nav?.canGoBack ? (
        <IconButton icon="arrow-back" label="Go back" onPress={nav.goBack} style={styles.back} />
      ) : null}
      <View style={styles.fill}>
        <Field
          autoFocus
          icon="search-outline"
          placeholder="Search jewellery, designs…"
          returnKeyType="search"
          value={search.text}
          onChangeText={search.setText}
          onSubmitEditing={search.submit}
          right={
            <HStack style={styles.buttons}>
              {search.text ? (
                <IconButton
                  icon="close-circle"
                  label="Clear search"
                  size={44}
                  iconSize={20}
                  color={faint}
                  onPress={() => search.setText('')}
                />
              ) : null}
              {hasPhotoSearch ? (
                <IconButton
                  icon="camera-outline"
                  label="Search by photo"
                  size={44}
                  color={primary}
                  onPress={search.visualSearch}
                />
              ) : null}
            </HStack>
          }
        />
      </View>
    </HStack>
  );
}

/**
 * Stands in for the typed words, which don't describe the results of a photo. Clearing is left to
 * the caller, since leaving the photo search changes the results as well.
 */
export function PhotoBanner({ onClear }: { onClear: () => void }) {
  const styles = useStyles(makeStyles);
  const { primary } = useTheme();
  return (
    <HStack gap={10} style={styles.banner}>
      <Icon set="material" name="image-search-outline" size={20} color={primary} />
      <Text variant="label" style={styles.fill}>
        Visually similar pieces
      </Text>
      <TextLink title="Clear" onPress={onClear} />
    </HStack>
  );
}

/**
 * Shared by the bar and the banner; the minWidth of 0 lets the field and the banner's text give
 * way to the buttons beside them.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    fill: { flex: 1, minWidth: 0 },
    bar: { paddingHorizontal: GRID_MARGIN, paddingBottom: 8 },
    back: { marginLeft: -6 },
    // Cancels the field's padding, so that the buttons don't make it taller.
    buttons: { marginVertical: -8, marginRight: -10 },
    banner: {
      marginHorizontal: GRID_MARGIN,
      marginBottom: 6,
      paddingHorizontal: 14,
      borderRadius: t.radii.md,
      backgroundColor: t.goldSoft,
    },
  });
