import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useStyles } from '@/theme/current';

import { Text } from '../Text';
import { View } from '../View';

interface AmountRowProps {
  label: string;
  /** The amount as it is shown; a row without one isn't drawn. */
  value?: string | number | null;
  /** For the total at the end. */
  strong?: boolean;
  color?: string;
}

/** What something comes to, or what it is: a label and its value on one line. */
export function AmountRow({ label, value, strong = false, color }: AmountRowProps) {
  const styles = useStyles(makeStyles);
  if (value === undefined || value === null || value === '') return null;
  return (
    <View style={[styles.row, strong && styles.total]}>
      <Text style={[styles.label, strong && styles.strongLabel]}>{label}</Text>
      <Text
        numberOfLines={2}
        style={[styles.value, strong && styles.strong, color ? { color } : null]}
      >
        {String(value)}
      </Text>
    </View>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    row: {
      flexDirection: 'row',
      alignItems: 'baseline',
      justifyContent: 'space-between',
      gap: 12,
      paddingVertical: 6,
    },
    total: {
      marginTop: 6,
      paddingTop: 12,
      borderTopWidth: t.borderWidth,
      borderTopColor: t.line,
    },
    label: { flexShrink: 1, color: t.sub, fontSize: 13, lineHeight: 19 },
    strongLabel: { color: t.ink, fontSize: 14, fontWeight: '700' },
    value: {
      flexShrink: 1,
      color: t.ink,
      fontSize: 13,
      lineHeight: 19,
      fontWeight: '700',
      textAlign: 'right',
      fontVariant: ['tabular-nums'],
    },
    strong: { fontSize: 17, lineHeight: 23, fontWeight: '800' },
  });
