import { useState, type ReactNode, type Ref } from 'react';
import {
  StyleSheet,
  type StyleProp,
  type TextInput as NativeTextInput,
  type TextStyle,
} from 'react-native';

import type { AppTheme } from '@/theme/build';
import { stylesFor, useTheme } from '@/theme/current';

import { IconButton } from '../buttons/IconButton';
import { Icon, type IconName, type IconProps } from '../Icon';
import { HStack } from '../layout/HStack';
import { Text } from '../Text';
import { TextInput, type TextInputProps } from '../TextInput';
import { Touchable } from '../Touchable';
import { View } from '../View';

export interface FieldProps extends Omit<TextInputProps, 'style'> {
  /** Overrides the app theme, for a field on a card with fixed colours. */
  theme?: AppTheme;
  icon?: IconName;
  /** Shown before the value, such as "+91". */
  prefix?: string;
  /** A trailing element, such as a button. */
  right?: ReactNode;
  error?: boolean;
  /** Applies to the input, not its container. */
  style?: StyleProp<TextStyle>;
  ref?: Ref<NativeTextInput>;
}

export function Field({
  theme,
  icon,
  prefix,
  right,
  error = false,
  style,
  accessibilityLabel,
  onFocus,
  onBlur,
  ...input
}: FieldProps) {
  const appTheme = useTheme();
  const t = theme ?? appTheme;
  const styles = stylesFor(t, makeStyles);
  const [focused, setFocused] = useState(false);
  return (
    <HStack style={[styles.container, focused && styles.focused, error && styles.invalid]}>
      {icon ? <Icon name={icon} size={19} color={t.primary} style={styles.icon} /> : null}
      {prefix ? <Text style={styles.prefix}>{prefix}</Text> : null}
      <TextInput
        autoCapitalize="none"
        autoCorrect={false}
        placeholderTextColor={t.faint}
        selectionColor={t.primary}
        {...input}
        aria-invalid={error}
        accessibilityLabel={accessibilityLabel ?? input.placeholder}
        onFocus={(event) => {
          setFocused(true);
          onFocus?.(event);
        }}
        onBlur={(event) => {
          setFocused(false);
          onBlur?.(event);
        }}
        style={[styles.input, input.multiline && styles.multiline, style]}
      />
      {right}
    </HStack>
  );
}

interface PasswordFieldProps extends FieldProps {
  /** Omit this and `onRevealedChange` for an uncontrolled toggle. */
  revealed?: boolean;
  onRevealedChange?: (revealed: boolean) => void;
}

/** A password input with a show/hide toggle. Fields that share `revealed` toggle together. */
export function PasswordField({ revealed, onRevealedChange, ...field }: PasswordFieldProps) {
  const [internalRevealed, setInternalRevealed] = useState(false);
  const isRevealed = revealed ?? internalRevealed;
  const appTheme = useTheme();
  const { sub } = field.theme ?? appTheme;
  return (
    <Field
      icon="lock-closed-outline"
      accessibilityLabel="Password"
      {...field}
      secureTextEntry={!isRevealed}
      right={
        onRevealedChange || revealed === undefined ? (
          <IconButton
            icon={isRevealed ? 'eye-off-outline' : 'eye-outline'}
            label={isRevealed ? 'Hide password' : 'Show password'}
            iconSize={20}
            color={sub}
            onPress={() => (onRevealedChange ?? setInternalRevealed)(!isRevealed)}
            style={staticStyles.trailingButton}
          />
        ) : null
      }
    />
  );
}

interface SearchFieldProps extends FieldProps {
  value: string;
  onSearch?: () => void;
  /** Shows the clear button. Pass it when the active query can differ from the typed text. */
  clearable?: boolean;
  onClear?: () => void;
}

export function SearchField({ onSearch, clearable, onClear, ...field }: SearchFieldProps) {
  const canClear = clearable ?? field.value !== '';
  const appTheme = useTheme();
  const { faint } = field.theme ?? appTheme;
  return (
    <Field
      icon="search-outline"
      returnKeyType="search"
      onSubmitEditing={onSearch}
      {...field}
      right={
        canClear ? (
          <IconButton
            icon="close-circle"
            label="Clear search"
            iconSize={20}
            color={faint}
            onPress={onClear ?? (() => field.onChangeText?.(''))}
            style={staticStyles.trailingButton}
          />
        ) : null
      }
    />
  );
}

interface CheckRowProps {
  checked: boolean;
  onChange: (checked: boolean) => void;
  label: string;
  /** Shown between the box and the label. */
  icon?: IconProps;
  theme?: AppTheme;
  /** Replaces the plain label, for example with a sentence that contains links. */
  children?: ReactNode;
}

/** A checkbox row. `children` sit outside the touchable, so links in them stay pressable. */
export function CheckRow({ checked, onChange, label, icon, theme, children }: CheckRowProps) {
  const appTheme = useTheme();
  const t = theme ?? appTheme;
  const styles = stylesFor(t, makeStyles);
  return (
    <HStack style={!!children && staticStyles.boxRow}>
      <Touchable
        accessibilityRole="checkbox"
        accessibilityLabel={label}
        accessibilityState={{ checked }}
        activeOpacity={0.8}
        onPress={() => onChange(!checked)}
        style={[styles.checkTouchable, !!children && staticStyles.boxOnly]}
      >
        <View style={[styles.checkbox, checked && styles.checkboxChecked]}>
          {checked ? <Icon name="checkmark" size={15} color={t.onPrimary} /> : null}
        </View>
        {icon && <Icon size={16} color={t.primary} {...icon} />}
        {children ? null : (
          <Text variant="small" style={styles.checkLabel}>
            {label}
          </Text>
        )}
      </Touchable>
      {children}
    </HStack>
  );
}

const staticStyles = StyleSheet.create({
  // The box alone is the touch target; the margins keep it in line with the fields above.
  boxRow: { marginLeft: -13 },
  boxOnly: { width: 48, minHeight: 48, justifyContent: 'center', marginRight: -10 },
  // Cancels the container's padding so the button doesn't make the field taller.
  trailingButton: { marginVertical: -8, marginRight: -10 },
});

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    container: {
      minHeight: 50,
      paddingHorizontal: 12,
      paddingVertical: 8,
      borderWidth: 1.3,
      borderRadius: 13,
      borderColor: t.line,
      backgroundColor: t.card,
    },
    focused: { borderColor: t.primary },
    invalid: { borderColor: t.danger || t.primary },
    icon: { marginRight: 10 },
    prefix: { color: t.ink, fontSize: 14, fontWeight: '600', marginRight: 8 },
    input: {
      flex: 1,
      minWidth: 0,
      // Fills the container's height so that taps near its edge focus the input.
      minHeight: 48,
      marginVertical: -8,
      paddingVertical: 8,
      paddingHorizontal: 0,
      color: t.ink,
      fontSize: 14,
      // The border shows focus. Browsers ignore `outlineWidth` unless the style is set too.
      outlineStyle: 'solid',
      outlineWidth: 0,
    },
    multiline: { textAlignVertical: 'top' },
    checkTouchable: {
      flexShrink: 1,
      flexDirection: 'row',
      alignItems: 'center',
      minHeight: 48,
      gap: 10,
    },
    checkbox: {
      width: 22,
      height: 22,
      alignItems: 'center',
      justifyContent: 'center',
      borderWidth: 1.5,
      borderRadius: 6,
      borderColor: t.faint,
      backgroundColor: t.card,
    },
    checkboxChecked: { borderColor: t.primary, backgroundColor: t.primary },
    checkLabel: { paddingVertical: 6, flexShrink: 1, color: t.sub },
  });
