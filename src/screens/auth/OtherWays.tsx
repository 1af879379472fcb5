/*
 * Lists further ways to sign in as equal buttons in a row, under a title set between two lines.
 * The caller builds the list and can write a condition straight into it, since false entries are
 * dropped. If nothing is left, the title and the lines go as well. The given theme, or else the
 * current one, colours both the divider and the buttons.
 */
import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { stylesFor, useTheme } from '@/theme/current';
import { useActionPress, type Action } from '@/ui/buttons/useActionPress';
import { Icon, type IconName } from '@/ui/Icon';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

interface Way {
  /**
   * Also the button's React key, so two ways in one list must not share an icon.
   */
  icon: IconName;
  label: string;
  onPress: Action;
  /** Drawn in the accent colour. */
  own?: boolean;
}

interface OtherWaysProps {
  title: string;
  /** False for one that the firm has switched off. */
  ways: (Way | false)[];
  theme?: AppTheme;
}

/** The ways in beside the form, below a line that sets them apart; nothing when there are none. */
export function OtherWays({ title, ways, theme }: OtherWaysProps) {
  // Read even when a theme is passed, as a hook can't be called conditionally; the passed theme
  // then wins.
  const current = useTheme();
  const styles = stylesFor(theme ?? current, makeStyles);
  // A list of one way, false and another way leaves two buttons, each with half the row.
  const shown = ways.filter((way) => way !== false);
  if (!shown.length) return null;
  return (
    <>
      <View style={styles.or}>
        <View style={styles.line} />
        <Text style={styles.title}>{title}</Text>
        <View style={styles.line} />
      </View>
      <View style={styles.ways}>
        {shown.map((way) => (
          <WayButton key={way.icon} {...way} theme={theme ?? current} />
        ))}
      </View>
    </>
  );
}

/**
 * A component of its own because useActionPress is a hook: called inside the map, it would run a
 * different number of times whenever the list changed.
 */
function WayButton({ icon, label, own, onPress, theme }: Way & { theme: AppTheme }) {
  const styles = stylesFor(theme, makeStyles);
  const { press } = useActionPress(onPress);
  return (
    <Touchable onPress={press} style={styles.way}>
      <Icon name={icon} size={20} color={own ? theme.gold : theme.ink} />
      {/* The others are called by their names. */}
      <Text translate={own === true} style={styles.label}>
        {label}
      </Text>
    </Touchable>
  );
}

/**
 * A long label wraps inside its button, because minWidth 0 keeps it from widening the button and
 * minHeight lets the height grow.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    or: { flexDirection: 'row', alignItems: 'center', gap: 12 },
    line: { flex: 1, height: 1, backgroundColor: t.line },
    title: { color: t.sub, fontSize: 12.5, lineHeight: 18 },
    ways: { flexDirection: 'row', gap: 10 },
    way: {
      flex: 1,
      minWidth: 0,
      minHeight: 62,
      alignItems: 'center',
      justifyContent: 'center',
      gap: 4,
      paddingHorizontal: 4,
      paddingVertical: 8,
      borderWidth: t.borderWidth,
      borderRadius: 13,
      borderColor: t.line,
      backgroundColor: t.card,
    },
    label: { color: t.ink, fontSize: 12, lineHeight: 16, fontWeight: '600', textAlign: 'center' },
  });
