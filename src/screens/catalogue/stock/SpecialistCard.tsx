/*
 * Draws a card that invites the customer to chat with a specialist, with a heading, a short text,
 * three topics and a button that opens the chat. It takes no props and checks no permission
 * itself: `StockList` passes the state of the chat action to `rowsOf`, which builds the rows this
 * card appears in. Colours come from the theme through `makeStyles`.
 */
import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { legible } from '@/theme/readableOn';
import { headingFont } from '@/theme/typography';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { Icon, type IconName } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { useNav } from '@/ui/navigation/nav';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

/**
 * Pairs of icon and label. The label also serves as the React key, so two entries must not share
 * one.
 */
const POINTS: [IconName, string][] = [
  ['resize-outline', 'Sizing & fit'],
  ['color-palette-outline', 'Custom metal & stones'],
  ['car-outline', 'Memo & delivery'],
];

/** Shown among the pieces, for customers who cannot find what they want. */
export function SpecialistCard() {
  // May be missing, hence the optional call in the button; a press then does nothing.
  const nav = useNav();
  const theme = useTheme();
  const styles = useStyles(makeStyles);
  return (
    <View style={styles.card}>
      <HStack gap={12}>
        <View style={styles.iconCircle}>
          <Icon name="headset-outline" size={22} color={theme.primary} />
        </View>
        <View style={styles.titles}>
          <Text variant="overline" weight="800" style={styles.eyebrow}>
            Product specialist
          </Text>
          <Text accessibilityRole="header" aria-level={2} style={styles.title}>
            {"Can't find the right piece? Let's chat"}
          </Text>
        </View>
      </HStack>
      <Text variant="small" tone="sub" style={styles.text}>
        Sizing, customisation, stone upgrades, memo or delivery — our specialists reply right here
        in the chat.
      </Text>
      <View style={styles.points}>
        {POINTS.map(([icon, label]) => (
          <HStack key={label} gap={5}>
            <Icon name={icon} size={14} color={theme.sub} />
            <Text variant="caption" weight="600">
              {label}
            </Text>
          </HStack>
        ))}
      </View>
      <ActionButton
        title="Chat with a specialist"
        icon="chatbubbles-outline"
        onPress={() => nav?.navigate('ClientChat', {})}
        style={styles.button}
      />
      <Text variant="caption" tone="sub" style={styles.caption}>
        Usually replies within minutes
      </Text>
    </View>
  );
}

/**
 * The card has `flex: 1` because the list puts it in a horizontal row, where it should take the
 * full width. The icon's circle needs a radius of half its side, 22 for 44, so change both
 * together. The eyebrow colour is made legible against `t.card`, the background it is drawn on; a
 * new card background has to be passed there too.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    card: {
      flex: 1,
      padding: 16,
      borderWidth: 1,
      borderRadius: 16,
      borderColor: t.line,
      backgroundColor: t.card,
    },
    iconCircle: {
      width: 44,
      height: 44,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 22,
      backgroundColor: t.fill,
    },
    titles: { flex: 1, minWidth: 0 },
    eyebrow: { color: legible(t.primary, t.card) },
    title: { ...headingFont(t), color: t.ink, fontSize: 16, lineHeight: 21 },
    text: { marginTop: 10 },
    points: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 14, rowGap: 6, marginTop: 10 },
    button: { marginTop: 14, borderRadius: 24 },
    caption: { marginTop: 8, textAlign: 'center' },
  });
