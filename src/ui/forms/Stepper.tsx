import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useStyles } from '@/theme/current';

import { IconButton } from '../buttons/IconButton';
import { HStack } from '../layout/HStack';
import { Text } from '../Text';
import { View } from '../View';

interface StepperProps {
  value: number;
  /** Minus is disabled there. */
  min?: number;
  /** While a returned promise is pending, the pressed button is busy. */
  onChange: (value: number) => unknown;
  /** Completes the buttons' labels: "quantity of R-104" gives "Increase quantity of R-104". */
  label?: string;
  disabled?: boolean;
}

/** A quantity between a minus and a plus button. */
export function Stepper({ value, min = 1, onChange, label = 'quantity', disabled }: StepperProps) {
  const styles = useStyles(makeStyles);
  return (
    <HStack style={styles.frame}>
      <IconButton
        icon="remove"
        label={`Decrease ${label}`}
        iconSize={18}
        disabled={disabled || value <= min}
        onPress={() => onChange(value - 1)}
      />
      <View aria-live="polite">
        <Text
          variant="subheading"
          tone={disabled ? 'sub' : 'ink'}
          translate={false}
          style={styles.value}
        >
          {value}
        </Text>
      </View>
      <IconButton
        icon="add"
        label={`Increase ${label}`}
        iconSize={18}
        disabled={disabled}
        onPress={() => onChange(value + 1)}
      />
    </HStack>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    frame: {
      alignSelf: 'flex-start',
      borderWidth: t.borderWidth,
      borderRadius: t.radii.md,
      borderColor: t.line,
      backgroundColor: t.card,
    },
    value: { minWidth: 28, textAlign: 'center', fontVariant: ['tabular-nums'] },
  });
