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
import { Icon, type IconName } from '../Icon';
import { Text } from '../Text';
import { TextInput, type TextInputProps } from '../TextInput';
import { Touchable } from '../Touchable';
import { View } from '../View';

export interface FieldProps extends Omit<TextInputProps, 'style'> {
  /** For a field on a card that doesn't follow the app's look. */
  theme?: AppTheme;
  icon?: IconName;
  /** Stands before what is written, such as "+91". */
  prefix?: string;
  /** What stands at the field's end, such as a button. */
  right?: ReactNode;
  error?: boolean;
  /** Of the text, not of the frame. */
  style?: StyleProp<TextStyle>;
  ref?: Ref<NativeTextInput>;
}

/** One line, or more, to fill in. */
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
  const current = useTheme();
  const t = theme ?? current;
  const styles = stylesFor(t, makeStyles);
  const [focused, setFocused] = useState(false);
  return (
    <View style={[styles.frame, focused && styles.focused, error && styles.wrong]}>
      {icon ? <Icon name={icon} size={19} color={t.gold} style={styles.icon} /> : null}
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
        style={[styles.input, input.multiline && styles.lines, style]}
      />
      {right}
    </View>
  );
}

interface PasswordFieldProps extends FieldProps {
  /** Leave both out for a field that shows and hides by itself. */
  shown?: boolean;
  onShow?: (shown: boolean) => void;
}

/** A secret, with an eye to read it. Two fields that share `shown` open and close together. */
export function PasswordField({ shown, onShow, ...field }: PasswordFieldProps) {
  const [own, setOwn] = useState(false);
  const open = shown ?? own;
  const current = useTheme();
  const { sub } = field.theme ?? current;
  return (
    <Field
      icon="lock-closed-outline"
      accessibilityLabel="Password"
      {...field}
      secureTextEntry={!open}
      right={
        onShow || shown === undefined ? (
          <IconButton
            icon={open ? 'eye-off-outline' : 'eye-outline'}
            label={open ? 'Hide password' : 'Show password'}
            iconSize={20}
            color={sub}
            onPress={() => (onShow ?? setOwn)(!open)}
            style={shared.end}
          />
        ) : null
      }
    />
  );
}

interface SearchFieldProps extends FieldProps {
  value: string;
  onSearch?: () => void;
  /** Shows the cross; the search that stands may be another than the text being written. */
  clearable?: boolean;
  onClear?: () => void;
}

export function SearchField({ onSearch, clearable, onClear, ...field }: SearchFieldProps) {
  const canClear = clearable ?? field.value !== '';
  const current = useTheme();
  const { faint } = field.theme ?? current;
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
            style={shared.end}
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
  theme?: AppTheme;
  /** In place of the label's plain text, such as a sentence with links. */
  children?: ReactNode;
}

/** A box to tick. Links inside `children` can be pressed by themselves. */
export function CheckRow({ checked, onChange, label, theme, children }: CheckRowProps) {
  const current = useTheme();
  const t = theme ?? current;
  const styles = stylesFor(t, makeStyles);
  return (
    <View style={styles.check}>
      <Touchable
        accessibilityRole="checkbox"
        accessibilityLabel={label}
        accessibilityState={{ checked }}
        activeOpacity={0.8}
        onPress={() => onChange(!checked)}
        style={styles.checkPress}
      >
        <View style={[styles.box, checked && styles.ticked]}>
          {checked ? <Icon name="checkmark" size={15} color={t.onPrimary} /> : null}
        </View>
        {children ? null : <Text style={styles.checkText}>{label}</Text>}
      </Touchable>
      {children}
    </View>
  );
}

const shared = StyleSheet.create({
  // The button is as high as the field, and its glyph ends where the field's text area does.
  end: { marginVertical: -8, marginRight: -10 },
});

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    frame: {
      flexDirection: 'row',
      alignItems: 'center',
      minHeight: 50,
      paddingHorizontal: 12,
      paddingVertical: 8,
      borderWidth: 1.3,
      borderRadius: 13,
      borderColor: t.line,
      backgroundColor: t.card,
    },
    focused: { borderColor: t.primary },
    wrong: { borderColor: t.danger || t.primary },
    icon: { marginRight: 10 },
    prefix: { color: t.ink, fontSize: 14, fontWeight: '600', marginRight: 8 },
    input: {
      flex: 1,
      minWidth: 0,
      // As high as the frame, so that a touch at its edge counts.
      minHeight: 48,
      marginVertical: -8,
      paddingVertical: 8,
      paddingHorizontal: 0,
      color: t.ink,
      fontSize: 14,
      // The frame shows the focus; only a style besides the browser's own has a width.
      outlineStyle: 'solid',
      outlineWidth: 0,
    },
    lines: { textAlignVertical: 'top' },
    check: { flexDirection: 'row', alignItems: 'center' },
    checkPress: {
      flexShrink: 1,
      flexDirection: 'row',
      alignItems: 'center',
      minHeight: 48,
      gap: 10,
    },
    box: {
      width: 22,
      height: 22,
      alignItems: 'center',
      justifyContent: 'center',
      borderWidth: 1.5,
      borderRadius: 6,
      borderColor: t.faint,
      backgroundColor: t.card,
    },
    ticked: { borderColor: t.primary, backgroundColor: t.primary },
    checkText: { flexShrink: 1, color: t.sub, fontSize: 13, lineHeight: 19 },
  });
