/*
 * Draws the top of a screen: back button, title, subtitle and trailing element, with an optional
 * strip of tabs for sibling screens below. `related` picks a group from a fixed table of routes,
 * and `active` says which of its tabs is marked. The strip keeps no selection of its own: pressing
 * a tab replaces the route, and the mark follows from the `active` that is passed next. The back
 * button and the tabs both navigate through `useNav`.
 */
import { useRef, type ReactNode } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

import { deepAccent } from '@/theme/accent';
import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { headingFont } from '@/theme/typography';

import { HStack } from './HStack';
import { useTopInset } from './insets';
import { IconButton } from '../buttons/IconButton';
import { Icon, type IconName } from '../Icon';
import { useNav } from '../navigation/nav';
import type { RouteName } from '../navigation/routeTypes';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { View } from '../View';

/** Groups of sibling screens, shown as tabs below the header. */
const RELATED_ROUTES = {
  account: [
    { key: 'EditProfile', icon: 'person-outline', label: 'Profile' },
    { key: 'ChangePassword', icon: 'lock-closed-outline', label: 'Password' },
    { key: 'LoginHistory', icon: 'time-outline', label: 'Login Activity' },
    { key: 'Addresses', icon: 'location-outline', label: 'Addresses' },
    { key: 'Page', icon: 'document-text-outline', label: 'Info & Policies' },
    { key: 'ClientChat', icon: 'chatbubbles-outline', label: 'Chat with us' },
    { key: 'Contact', icon: 'headset-outline', label: 'Support' },
  ],
} satisfies Record<string, { key: RouteName; icon: IconName; label: string }[]>;

/**
 * A group added to the table becomes a valid `related` value by itself, while `satisfies` checks
 * its route and icon names.
 */
type RelatedGroup = keyof typeof RELATED_ROUTES;

export interface ScreenHeaderProps {
  /**
   * Without a title, `icon` is not drawn either.
   */
  title?: string;
  /** Shown before the title. */
  icon?: IconName;
  subtitle?: string;
  /** False when the subtitle is a person's name. */
  translateSubtitle?: boolean;
  /** A trailing element, such as an `IconButton`. */
  right?: ReactNode;
  /** Defaults to `goBack`. */
  onBack?: () => void;
  related?: RelatedGroup;
  /** The current route, whose tab is selected. */
  active?: string;
  /** The greatest width of the tabs, which are centred like the screen's content. */
  tabsWidth?: number;
}

export function ScreenHeader({
  title,
  icon,
  subtitle,
  translateSubtitle,
  right,
  onBack,
  related,
  active,
  tabsWidth,
}: ScreenHeaderProps) {
  // Can be missing, hence the optional access below; with no `onBack` either, the back button then
  // gets no handler.
  const nav = useNav();
  const { primary } = useTheme();
  const styles = useStyles(makeStyles);
  // `useTopInset` is a hook although it is called inside the markup, so it must not move into a
  // conditional branch.
  return (
    <View style={{ paddingTop: useTopInset(10) }}>
      <HStack style={styles.row}>
        <IconButton icon="arrow-back" label="Go back" onPress={onBack ?? nav?.goBack} />
        <View style={styles.middle}>
          {title ? (
            <HStack gap={6}>
              {icon ? <Icon name={icon} size={14} color={primary} /> : null}
              <Text
                accessibilityRole="header"
                aria-level={1}
                numberOfLines={2}
                wrapLarge
                maxFontSizeMultiplier={1.25}
                style={styles.title}
              >
                {title}
              </Text>
            </HStack>
          ) : null}
          {subtitle ? (
            <Text
              variant="small"
              tone="sub"
              numberOfLines={2}
              wrapLarge
              // Stays smaller than the title.
              maxFontSizeMultiplier={1.5}
              translate={translateSubtitle}
              style={styles.subtitle}
            >
              {subtitle}
            </Text>
          ) : null}
        </View>
        <View style={styles.right}>{right}</View>
      </HStack>
      {related && RELATED_ROUTES[related] ? (
        <RelatedTabs group={related} active={active} maxWidth={tabsWidth} />
      ) : null}
    </View>
  );
}

interface RelatedTabsProps {
  group: RelatedGroup;
  active?: string;
  /**
   * The strip is centred once the window is wider than this; undefined leaves it at full width.
   */
  maxWidth?: number;
}

/**
 * A component of its own, so that its hooks run only when there is a group to show.
 */
function RelatedTabs({ group, active, maxWidth }: RelatedTabsProps) {
  const nav = useNav();
  const theme = useTheme();
  const styles = useStyles(makeStyles);
  const strip = useRef<ScrollView>(null);
  const accent = deepAccent(theme);
  return (
    <ScrollView
      ref={strip}
      horizontal
      showsHorizontalScrollIndicator={false}
      accessibilityRole="tablist"
      style={[styles.strip, { maxWidth }]}
      contentContainerStyle={styles.chips}
    >
      {RELATED_ROUTES[group].map(({ key, icon, label }) => {
        // When `active` is missing or not in the group, no tab is selected and the strip stays at
        // its start.
        const selected = key === active;
        // The selected tab is filled with `primary` and needs the colour meant for text on it; the
        // others lie on the card colour.
        const color = selected ? theme.onPrimary : accent;
        // Pressing the selected tab does nothing. Another tab replaces the current route instead
        // of adding one, so going back does not step through the tabs visited.
        return (
          <Touchable
            key={key}
            accessibilityRole="tab"
            accessibilityLabel={label}
            accessibilityState={{ selected }}
            onLayout={({ nativeEvent: { layout } }) => {
              // A tab's position is known only after layout, so the scrolling happens here. The 16
              // equals the strip's side padding: a tab at 300 scrolls the strip to 284 and rests
              // 16 from its left edge, if there is enough content after it, and the first tab, at
              // 16, gives 0. Without animation the strip does not slide when the screen opens.
              if (selected) strip.current?.scrollTo({ x: layout.x - 16, animated: false });
            }}
            onPress={() => selected || nav?.replace(key)}
            style={[styles.chip, selected && styles.selectedChip]}
          >
            <Icon name={icon} size={16} color={color} />
            <Text variant="label" weight="700" numberOfLines={1} style={{ color }}>
              {label}
            </Text>
          </Touchable>
        );
      })}
    </ScrollView>
  );
}

/**
 * Shared by the header and its tabs. `right` keeps a width of 8 when empty, so the title stays off
 * the edge. `flexGrow: 0` stops the strip, a `ScrollView`, from taking spare height. The chip's
 * radius is half its minimum height, which rounds its ends fully.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    row: { minHeight: 56, paddingHorizontal: 8, paddingBottom: 6 },
    middle: { flex: 1, minWidth: 0, alignItems: 'flex-start', paddingHorizontal: 4 },
    title: { ...headingFont(t), flexShrink: 1, color: t.ink, fontSize: 19, lineHeight: 25 },
    subtitle: { marginTop: 1 },
    right: { minWidth: 8, flexShrink: 0, alignItems: 'flex-end' },
    strip: { flexGrow: 0, width: '100%', alignSelf: 'center' },
    chips: { gap: 8, paddingHorizontal: 16, paddingTop: 4, paddingBottom: 10 },
    chip: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 7,
      minHeight: 48,
      paddingHorizontal: 14,
      borderRadius: 24,
      borderWidth: t.borderWidth,
      borderColor: t.line,
      backgroundColor: t.card,
    },
    selectedChip: { backgroundColor: t.primary, borderColor: t.primary },
  });
