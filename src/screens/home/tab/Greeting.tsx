/*
 * Renders the greeting block at the top of the home tab and the search entry below it. The wording
 * comes from the `home` module's settings, with built-in English text where a setting gives none.
 * The two components are independent, so either can be shown without the other, but they share one
 * themed set of styles.
 */
import { use, type ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { useConfig, useSession } from '@/context/app';
import { translatePhrase } from '@/i18n/phrases';
import { firstText } from '@/net/reading';
import { accentOnSoft } from '@/theme/accent';
import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { groupNumber } from '@/theme/money';
import { serifFont } from '@/theme/typography';
import { DisplayPrefsContext } from '@/ui/displayPrefs';
import { Icon } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { SCREEN_MARGIN } from '@/ui/layout/Screen';
import { useNav } from '@/ui/navigation/nav';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { firstNameOf } from '../firstName';

/** The greeting, the tagline and the gold rate; `right` shares the rate's line. */
export function Greeting({ right }: { right?: ReactNode }) {
  const { moduleConfig, store } = useConfig();
  const { user } = useSession();
  // Colours the icon and text of the rate pill, which sit on the theme's `goldSoft` background.
  const color = accentOnSoft(useTheme());
  const styles = useStyles(makeStyles);
  const { dictionary } = use(DisplayPrefsContext);
  const texts = moduleConfig('home');
  // Translated by hand because the line it goes into has translation off: that line also holds the
  // customer's name, which has to stay as it is. Only the phrase is looked up, without the comma
  // and name.
  const greeting = firstText(texts, 'greeting') || 'Welcome back';
  // Zero while dynamic pricing is off. A zero or missing rate fails the `rate > 0` tests below, so
  // the pill is left out instead of showing an empty price.
  const rate = store?.dynamic_pricing?.enabled ? store.dynamic_pricing.gold_rate_22k : 0;
  // Without a first name the line reads "Welcome back, there ✨". The non-breaking space keeps the
  // sparkle from wrapping onto a line of its own. The rate line is drawn if there is a rate or a
  // `right` element, so the refresh button passed in by the home tab still appears when no rate
  // does.
  return (
    <View style={styles.block}>
      <Text accessibilityRole="header" aria-level={1} translate={false} style={styles.greeting}>
        {`${translatePhrase(greeting, dictionary)}, `}
        <Text translate={false} style={styles.name}>
          {firstNameOf(user) || 'there'}
        </Text>
        {'\u00a0✨'}
      </Text>
      <Text variant="small" tone="sub">
        {firstText(texts, 'tagline') || 'Discover brilliance. Crafted for you.'}
      </Text>
      {rate > 0 || right ? (
        <HStack wrap align="flex-start" style={styles.rateLine}>
          {rate > 0 ? (
            <HStack gap={6} style={styles.pill}>
              <Icon name="trending-up" size={14} color={color} />
              <Text variant="caption" weight="700" translate={false} style={{ color }}>
                {`Live 22K gold · ₹${groupNumber(rate, { decimals: 0, indian: true })}/g`}
              </Text>
            </HStack>
          ) : null}
          <View style={styles.right}>{right}</View>
        </HStack>
      ) : null}
    </View>
  );
}

/**
 * Looks like a search field but is a button: it takes no typing and opens the search screen. The
 * hint is limited to one line, and its `flex: 1` pushes the second icon to the far edge.
 */
export function SearchEntry() {
  const { moduleConfig } = useConfig();
  const { primary, sub } = useTheme();
  const styles = useStyles(makeStyles);
  const nav = useNav();
  return (
    <Touchable onPress={() => nav?.navigate('Search')} style={styles.search}>
      <Icon name="search-outline" size={19} color={sub} />
      <Text variant="body" tone="faint" numberOfLines={1} style={styles.placeholder}>
        {firstText(moduleConfig('home'), 'search_placeholder') ||
          'Search jewellery, orders, offers…'}
      </Text>
      <Icon name="options-outline" size={19} color={primary} />
    </Touchable>
  );
}

/**
 * A function of the theme, so call it through `useStyles`. The pill's radius of 15 is half its
 * minimum height, which gives fully round ends. The negative margins on `right` let its content
 * reach 10 into the block's side padding and take up less height below.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    block: { paddingHorizontal: SCREEN_MARGIN, paddingTop: 6 },
    greeting: { ...serifFont(t), color: t.ink, fontSize: 23, lineHeight: 31 },
    name: { ...serifFont(t), color: t.primary },
    rateLine: { marginTop: 10 },
    pill: {
      minHeight: 30,
      paddingHorizontal: 11,
      borderRadius: 15,
      backgroundColor: t.goldSoft,
    },
    right: { flexGrow: 1, marginRight: -10, marginBottom: -6 },
    search: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 10,
      minHeight: 48,
      marginTop: 12,
      marginHorizontal: SCREEN_MARGIN,
      paddingHorizontal: 14,
      borderRadius: 14,
      borderWidth: t.borderWidth,
      borderColor: t.line,
      backgroundColor: t.card,
    },
    placeholder: { flex: 1 },
  });
