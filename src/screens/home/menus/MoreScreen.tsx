/*
 * Draws the More tab: a card with the user's name and contact, then the menu sections.
 * MORE_SECTIONS passes through the 'more' module's predicate, the talk row is renamed after the
 * app, and sections left without rows are dropped. EntryRow handles the presses, so this screen
 * holds no navigation of its own.
 */
import { StyleSheet } from 'react-native';

import { useConfig, useSession } from '@/context/app';
import { darken, lighten } from '@/theme/colour';
import { useStyles, useTheme } from '@/theme/current';
import { depthStyles } from '@/theme/depth';
import { lightCardTheme } from '@/theme/lightCardTheme';
import { Gradient } from '@/ui/Gradient';
import { Icon } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { EntryRow, MenuScreen, useIsOffered } from './Menu';
import { MORE_SECTIONS, type MenuEntry } from './rows';

/** Every customer feature that has no tab of its own. */
export function MoreScreen() {
  const { app, branding } = useConfig().config;
  const isOffered = useIsOffered('more');
  const appName = app.app_name || branding.name;
  // Copies the entry, since the rows are shared constants that must not change. With the app name
  // 'Vode', the label becomes 'Talk to Vode'; without a name, the row's own label stays.
  const named = (entry: MenuEntry) =>
    entry.key === 'talk' && appName ? { ...entry, label: `Talk to ${appName}` } : entry;
  // Empty sections are removed after the row filter, or a heading would stand with nothing under
  // it. The titles serve as React keys, so they must differ from one another.
  const sections = MORE_SECTIONS.map(({ title, rows }) => ({
    title,
    rows: rows.filter(isOffered).map(named),
  })).filter(({ rows }) => rows.length > 0);
  return (
    <MenuScreen title="More" subtitle="Everything in one place" top={8}>
      <ProfileCard />
      {sections.map(({ title, rows }) => (
        <View key={title}>
          <Text
            variant="overline"
            tone="sub"
            accessibilityRole="header"
            aria-level={2}
            style={styles.heading}
          >
            {title}
          </Text>
          {rows.map((entry) => (
            <EntryRow key={entry.key} entry={entry} />
          ))}
        </View>
      ))}
    </MenuScreen>
  );
}

/**
 * Works with or without a signed-in user. The translate flags are on just for the fixed fallbacks
 * 'Guest' and 'Not signed in', so a person's own name or address isn't translated.
 */
function ProfileCard() {
  const { user } = useSession();
  const { primary } = lightCardTheme(useTheme());
  const depth = useStyles(depthStyles);
  // Uses `||`, so an empty email also gives way to the phone number.
  const contact = user?.email || user?.phone;
  return (
    <HStack gap={12} style={[depth.card, styles.card]}>
      <Gradient
        colors={[lighten(primary, 0.3), darken(primary, 0.15)]}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 1 }}
        style={styles.avatar}
      >
        <Icon name="person" size={23} color="#ffffff" />
      </Gradient>
      <View style={styles.texts}>
        <Text variant="subheading" numberOfLines={1} translate={!user?.name}>
          {user?.name || 'Guest'}
        </Text>
        <Text variant="small" tone="primary" numberOfLines={1} translate={!contact}>
          {contact || 'Not signed in'}
        </Text>
      </View>
    </HStack>
  );
}

const styles = StyleSheet.create({
  card: { marginBottom: 8 },
  avatar: {
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 24,
  },
  texts: { flex: 1, minWidth: 0 },
  heading: { marginTop: 12, marginBottom: 8, marginLeft: 3 },
});
