import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useTheme } from '@/theme/current';

import { Icon } from '../Icon';
import { Text } from '../Text';
import { View } from '../View';

/** What the firm vouches for, in a few words each. */
export function TrustBadges({ items, theme }: { items?: string[] | null; theme?: AppTheme }) {
  const current = useTheme();
  const { gold, sub } = theme ?? current;
  if (!items?.length) return null;
  return (
    <View style={styles.row}>
      {items.map((item) => (
        <View key={item} style={styles.badge}>
          <Icon set="material" name="shield-check-outline" size={15} color={gold} />
          <Text style={[styles.text, { color: sub }]}>{item}</Text>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 8 },
  badge: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  text: { fontSize: 11, lineHeight: 16 },
});
