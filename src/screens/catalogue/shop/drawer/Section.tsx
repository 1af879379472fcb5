/** The building blocks of the filter drawer. */
import { useState, type ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { alpha } from '@/theme/colour';
import { useStyles, useTheme } from '@/theme/current';
import { legible } from '@/theme/readableOn';
import { Icon } from '@/ui/Icon';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

interface SectionProps {
  title: string;
  /** Starts closed. */
  collapsible?: boolean;
  children: ReactNode;
}

/**
 * A titled block whose body can fold away if `collapsible` is set. Without it the heading is a
 * plain view with nothing to press, and the body stays open.
 */
export function Section({ title, collapsible = false, children }: SectionProps) {
  const styles = useStyles(makeStyles);
  const { sub } = useTheme();
  // `collapsible` is read for the first render only; changing the prop later doesn't open or close
  // the section. Closing unmounts the children, so state held inside them is lost, and whatever
  // must survive belongs in the caller.
  const [open, setOpen] = useState(!collapsible);
  // Shared by both kinds of head, so that the title looks the same whether or not it can be
  // pressed.
  const heading = (
    <Text variant="overline" style={styles.title}>
      {title}
    </Text>
  );
  return (
    <View style={styles.section}>
      {collapsible ? (
        <Touchable
          accessibilityState={{ expanded: open }}
          onPress={() => setOpen(!open)}
          style={styles.head}
        >
          {heading}
          <Icon name={open ? 'chevron-up' : 'chevron-down'} size={18} color={sub} />
        </Touchable>
      ) : (
        <View style={styles.head}>{heading}</View>
      )}
      {open ? <View style={styles.body}>{children}</View> : null}
    </View>
  );
}

interface RadioProps {
  label: string;
  /** Explains a label that is a code. */
  hint?: string;
  on: boolean;
  onPress: () => void;
}

/**
 * Holds no state: the caller decides `on` and must change it in response to `onPress`. The press
 * is also reported when the option is already on, which lets a caller treat a second press as
 * clearing the choice.
 */
export function Radio({ label, hint, on, onPress }: RadioProps) {
  const styles = useStyles(makeStyles);
  const { primary, faint } = useTheme();
  return (
    <Touchable
      accessibilityRole="radio"
      accessibilityState={{ checked: on }}
      onPress={onPress}
      style={[styles.radio, on && styles.chosen]}
    >
      <Icon
        name={on ? 'radio-button-on' : 'radio-button-off'}
        size={19}
        color={on ? primary : faint}
      />
      <Text variant="body" weight={on ? '700' : undefined} style={styles.label}>
        {label}
      </Text>
      {hint ? (
        <Text variant="small" tone="sub">
          {hint}
        </Text>
      ) : null}
    </Touchable>
  );
}

/** Says that the server did not apply a filter. */
export function Warning({ children }: { children: string }) {
  const styles = useStyles(makeStyles);
  return (
    <Text variant="caption" aria-live="polite" style={styles.warning}>
      {children}
    </Text>
  );
}

/**
 * Never drawn directly: `makeStyles` passes it through `legible` together with the theme's surface
 * colour.
 */
const AMBER = '#b45309';

/**
 * One sheet serves `Section`, `Radio` and `Warning`. It is a function of the theme because lines,
 * tints and the warning colour depend on it.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    section: { borderBottomWidth: StyleSheet.hairlineWidth, borderBottomColor: t.line },
    head: { flexDirection: 'row', alignItems: 'center', minHeight: 50 },
    title: { flex: 1, fontSize: 12, lineHeight: 17 },
    body: { gap: 10, paddingBottom: 14 },
    radio: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 10,
      minHeight: 44,
      paddingHorizontal: 12,
      borderRadius: 10,
    },
    chosen: { backgroundColor: alpha(t.primary, 0.08) },
    label: { flex: 1 },
    warning: { color: legible(AMBER, t.surface) },
  });
