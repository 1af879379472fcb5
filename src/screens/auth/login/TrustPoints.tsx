/*
 * Shows three short assurances, each with an icon, a title and a line below it. They stand side by
 * side as equal columns with dividers, or in one column when the user has large text on. The
 * wording is looked up by key, with the English text as the fallback.
 */
import { StyleSheet } from 'react-native';

import { useLanguage } from '@/context/app';
import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { useLargeText } from '@/ui/displayPrefs';
import { Icon } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

/**
 * Each key serves twice: trust_secure finds the title and trust_secure_sub the line below it. A
 * renamed key therefore needs both translations renamed.
 */
const POINTS = [
  {
    icon: 'shield-check-outline',
    key: 'trust_secure',
    title: '100% Secure',
    sub: 'Your data is protected',
  },
  {
    icon: 'diamond-stone',
    key: 'trust_certified',
    title: 'Certified Diamonds',
    sub: 'IGI Certified Excellence',
  },
  {
    icon: 'check-decagram-outline',
    key: 'trust_authentic',
    title: 'Lifetime Authenticity',
    sub: 'Guaranteed for Life',
  },
] as const;

export function TrustPoints() {
  const { t } = useLanguage();
  const { primary } = useTheme();
  const styles = useStyles(makeStyles);
  // In large text a third of the card is too narrow for the words.
  const isStacked = useLargeText();
  // The divider is a left border on each point but the first, so three columns get two lines and a
  // stack gets none.
  return (
    <HStack align="stretch" style={[styles.row, isStacked && styles.stacked]}>
      {POINTS.map(({ icon, key, title, sub }, index) => (
        <View
          key={key}
          style={[
            styles.point,
            !isStacked && styles.third,
            !isStacked && index > 0 && styles.divided,
          ]}
        >
          <Icon set="material" name={icon} size={21} color={primary} />
          <Text variant="caption" weight="700" style={styles.title}>
            {t(key, title)}
          </Text>
          <Text style={styles.sub}>{t(`${key}_sub`, sub)}</Text>
        </View>
      ))}
    </HStack>
  );
}

/**
 * With flex 1 and minWidth 0 the columns share the width equally, whatever the length of their
 * words.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    row: { paddingTop: 4 },
    stacked: { flexDirection: 'column', gap: 12 },
    third: { flex: 1, minWidth: 0 },
    point: { alignItems: 'center', gap: 4, paddingHorizontal: 3 },
    divided: { borderLeftWidth: 1, borderLeftColor: t.line },
    title: { lineHeight: 15, textAlign: 'center' },
    sub: { color: t.sub, fontSize: 11, lineHeight: 15, textAlign: 'center' },
  });
