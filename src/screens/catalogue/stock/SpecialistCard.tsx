import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { legible } from '@/theme/readableOn';
import { headingFont } from '@/theme/typography';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { Icon, type IconName } from '@/ui/Icon';
import { useNav } from '@/ui/navigation/nav';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

const POINTS: [IconName, string][] = [
  ['resize-outline', 'Sizing & fit'],
  ['color-palette-outline', 'Custom metal & stones'],
  ['car-outline', 'Memo & delivery'],
];

/** Stands among the pieces, for those who don't find theirs. */
export function SpecialistCard() {
  const nav = useNav();
  const theme = useTheme();
  const styles = useStyles(makeStyles);
  return (
    <View style={styles.card}>
      <View style={styles.head}>
        <View style={styles.disc}>
          <Icon name="headset-outline" size={22} color={theme.gold} />
        </View>
        <View style={styles.titles}>
          <Text style={styles.eyebrow}>Product specialist</Text>
          <Text accessibilityRole="header" aria-level={2} style={styles.title}>
            {"Can't find the right piece? Let's chat"}
          </Text>
        </View>
      </View>
      <Text style={styles.text}>
        Sizing, customisation, stone upgrades, memo or delivery — our specialists reply right here
        in the chat.
      </Text>
      <View style={styles.points}>
        {POINTS.map(([icon, label]) => (
          <View key={label} style={styles.point}>
            <Icon name={icon} size={14} color={theme.sub} />
            <Text style={styles.pointText}>{label}</Text>
          </View>
        ))}
      </View>
      <ActionButton
        title="Chat with a specialist"
        icon="chatbubbles-outline"
        onPress={() => nav?.navigate('ClientChat', {})}
        style={styles.button}
      />
      <Text style={styles.caption}>Usually replies within minutes</Text>
    </View>
  );
}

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
    head: { flexDirection: 'row', alignItems: 'center', gap: 12 },
    disc: {
      width: 44,
      height: 44,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 22,
      backgroundColor: t.fill,
    },
    titles: { flex: 1, minWidth: 0 },
    eyebrow: {
      color: legible(t.gold, t.card),
      fontSize: 11,
      lineHeight: 15,
      fontWeight: '800',
      letterSpacing: 0.6,
      textTransform: 'uppercase',
    },
    title: { ...headingFont(t), color: t.ink, fontSize: 16, lineHeight: 21 },
    text: { marginTop: 10, color: t.sub, fontSize: 13, lineHeight: 19 },
    points: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 14, rowGap: 6, marginTop: 10 },
    point: { flexDirection: 'row', alignItems: 'center', gap: 5 },
    pointText: { color: t.ink, fontSize: 12.5, lineHeight: 17, fontWeight: '600' },
    button: { marginTop: 14, borderRadius: 24 },
    caption: { marginTop: 8, color: t.sub, fontSize: 12, lineHeight: 16, textAlign: 'center' },
  });
