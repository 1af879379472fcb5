import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useStyles } from '@/theme/current';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';

interface ChoiceProps {
  label: string;
  selected?: boolean;
  onPress?: () => void;
  style?: StyleProp<ViewStyle>;
}

export function Choice({ label, selected = false, onPress, style }: ChoiceProps) {
  const styles = useStyles(makeStyles);
  return (
    <Touchable
      accessibilityLabel={onPress && label}
      accessibilityState={onPress && { selected }}
      activeOpacity={0.75}
      focusable={!!onPress}
      onPress={onPress}
      style={[styles.choice, selected && styles.selected, style]}
    >
      <Text variant="label" weight="700" tone={selected ? 'onPrimary' : 'ink'} style={styles.label}>
        {label}
      </Text>
    </Touchable>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    choice: {
      flexGrow: 1,
      justifyContent: 'center',
      minHeight: 48,
      paddingHorizontal: 8,
      paddingVertical: 6,
      borderRadius: t.radii.md,
      borderWidth: t.borderWidth,
      borderColor: t.line,
      backgroundColor: t.card,
    },
    selected: { borderColor: t.primary, backgroundColor: t.primary },
    label: { textAlign: 'center' },
  });
