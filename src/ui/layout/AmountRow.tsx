import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useStyles } from '@/theme/current';

import { HStack } from './HStack';
import { useLargeText } from '../displayPrefs';
import { Text } from '../Text';

interface AmountRowProps {
  label: string;
  /** Already formatted. The row renders nothing when it is empty. */
  value?: string | number | null;
  /** Styles the row as a total. */
  strong?: boolean;
  color?: string;
  /** False when the value is a name or something a person wrote. */
  translate?: boolean;
}

/** A label and its value, on one line unless the user has enlarged the text. */
export function AmountRow({ label, value, strong = false, color, translate }: AmountRowProps) {
  const styles = useStyles(makeStyles);
  const isLarge = useLargeText();
  if (value === undefined || value === null || value === '') return null;
  return (
    <HStack
      wrap={isLarge}
      gap={12}
      align="baseline"
      justify="space-between"
      style={[styles.row, strong && styles.total]}
    >
      <Text
        variant={strong ? 'body' : 'small'}
        tone={strong ? 'ink' : 'sub'}
        weight={strong ? '700' : undefined}
        style={styles.label}
      >
        {label}
      </Text>
      <Text
        variant="label"
        weight="700"
        numberOfLines={2}
        translate={translate}
        style={[styles.value, strong && styles.strong, color ? { color } : null]}
      >
        {String(value)}
      </Text>
    </HStack>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    row: { paddingVertical: 6 },
    total: {
      marginTop: 6,
      paddingTop: 12,
      borderTopWidth: t.borderWidth,
      borderTopColor: t.line,
    },
    label: { flexShrink: 1 },
    value: {
      flexShrink: 1,
      marginLeft: 'auto',
      textAlign: 'right',
      fontVariant: ['tabular-nums'],
    },
    strong: { fontSize: 17, lineHeight: 23, fontWeight: '800' },
  });
