import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { alpha } from '@/theme/colour';
import { stylesFor } from '@/theme/current';
import { Icon } from '@/ui/Icon';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

interface PickerRowProps {
  /** A symbol or a short code. */
  badge: string;
  label: string;
  sub?: string;
  selected: boolean;
  onPress: () => void;
  theme: AppTheme;
}

/** A currency or a language. Never translated: people must find theirs in any language. */
export function PickerRow({ badge, label, sub, selected, onPress, theme }: PickerRowProps) {
  const styles = stylesFor(theme, makeStyles);
  return (
    <Touchable
      accessibilityRole="radio"
      accessibilityState={{ checked: selected }}
      onPress={onPress}
      style={[styles.row, selected && styles.selectedRow]}
    >
      <View style={[styles.badge, selected && styles.selectedBadge]}>
        <Text
          variant={badge.length > 2 ? 'caption' : 'body'}
          weight="800"
          translate={false}
          numberOfLines={1}
          maxFontSizeMultiplier={1.15}
          style={{ color: selected ? theme.onPrimary : theme.ink }}
        >
          {badge}
        </Text>
      </View>
      <View style={styles.names}>
        <Text variant="subheading" translate={false} style={{ color: theme.ink }}>
          {label}
        </Text>
        {sub ? (
          <Text variant="caption" translate={false} style={{ color: theme.sub }}>
            {sub}
          </Text>
        ) : null}
      </View>
      {selected ? <Icon name="checkmark-circle" size={22} color={theme.gold} /> : null}
    </Touchable>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 12,
      minHeight: 56,
      paddingHorizontal: 10,
      paddingVertical: 6,
      borderRadius: 14,
    },
    selectedRow: { backgroundColor: alpha(t.gold, 0.12) },
    badge: {
      width: 42,
      height: 42,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 21,
      borderWidth: t.borderWidth,
      borderColor: t.line,
      backgroundColor: t.card,
    },
    selectedBadge: { borderColor: t.gold, backgroundColor: t.gold },
    names: { flex: 1, minWidth: 0 },
  });
