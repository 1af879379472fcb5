/*
 * Stacks a small caption over a form control, either one passed in or a `Field`.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { Field, type FieldProps } from './Field';
import { Text } from '../Text';
import { View } from '../View';

/** A caption above a form control. */
export function Labelled({ label, children }: { label: string; children: ReactNode }) {
  return (
    <View style={styles.labelled}>
      <Text variant="caption" tone="sub" weight="700">
        {label}
      </Text>
      {children}
    </View>
  );
}

/**
 * The caption is separate text, so the field gets the label too. An `accessibilityLabel` in
 * `field` replaces it, as the spread comes later.
 */
export function LabelledField({ label, ...field }: FieldProps & { label: string }) {
  return (
    <Labelled label={label}>
      <Field accessibilityLabel={label} {...field} />
    </Labelled>
  );
}

const styles = StyleSheet.create({ labelled: { gap: 6 } });
