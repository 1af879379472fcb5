import { StyleSheet } from 'react-native';

import { useLanguage } from '@/context/app';
import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { Icon } from '@/ui/Icon';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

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

/** What the house vouches for. */
export function TrustPoints() {
  const { t } = useLanguage();
  const { gold } = useTheme();
  const styles = useStyles(makeStyles);
  return (
    <View style={styles.row}>
      {POINTS.map(({ icon, key, title, sub }, at) => (
        <View key={key} style={[styles.point, at > 0 && styles.next]}>
          <Icon set="material" name={icon} size={21} color={gold} />
          <Text style={styles.title}>{t(key, title)}</Text>
          <Text style={styles.sub}>{t(`${key}_sub`, sub)}</Text>
        </View>
      ))}
    </View>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', paddingTop: 4 },
    point: { flex: 1, minWidth: 0, alignItems: 'center', gap: 4, paddingHorizontal: 8 },
    next: { borderLeftWidth: 1, borderLeftColor: t.line },
    title: { color: t.ink, fontSize: 11.5, lineHeight: 15, fontWeight: '700', textAlign: 'center' },
    sub: { color: t.sub, fontSize: 11, lineHeight: 15, textAlign: 'center' },
  });
