/*
 * Draws one dock entry, an icon above a label, for both the tabs and the contact toggle. Selection
 * changes the icon, the colours and the label's weight, while `fit` lets the label report its
 * width and be scaled.
 */
import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { channels, mix } from '@/theme/colour';
import { useStyles, useTheme } from '@/theme/current';
import { legible } from '@/theme/readableOn';
import { Icon, type IconName } from '@/ui/Icon';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { DockLabel } from './DockLabel';
import type { LabelFit } from './useLabelFit';

interface NavItemProps {
  icon: IconName;
  label: string;
  onPress: () => void;
  /** Selected. */
  on?: boolean;
  /** Set only for the contact button, which is a toggle rather than a tab. */
  expanded?: boolean;
  fit: LabelFit;
}

export function NavItem({ icon, label, onPress, on = false, expanded, fit }: NavItemProps) {
  const theme = useTheme();
  const styles = useStyles(makeStyles);
  const color = on ? selectedColor(theme) : theme.sub;
  // Tested against undefined because a closed toggle passes false and must still be announced as a
  // button.
  const isTab = expanded === undefined;
  return (
    <Touchable
      accessibilityRole={isTab ? 'tab' : 'button'}
      accessibilityState={isTab ? { selected: on } : { expanded }}
      onPress={onPress}
      style={styles.item}
    >
      <View style={[styles.indicator, on && styles.on]}>
        <Icon name={on ? filled(icon) : icon} size={20} color={color} />
      </View>
      <DockLabel text={label} color={color} bold={on} fit={fit} />
    </Touchable>
  );
}

/** In a dark theme, a grey accent would make the selected tab the faintest. */
function selectedColor({ dark, primary, card, ink }: AppTheme) {
  // Channels of 200, 190 and 180 lie 20 apart and count as grey; 200, 160 and 90 lie 110 apart and
  // don't.
  const isGrey = Math.max(...channels(primary)) - Math.min(...channels(primary)) < 24;
  return dark && isGrey ? ink : legible(primary, card);
}

/**
 * 'person-outline' becomes 'person'. The cast hides from the compiler whether the filled icon
 * exists, so each outline icon used here needs one.
 */
const filled = (icon: IconName) => icon.replace('-outline', '') as IconName;

/**
 * The indicator's padding is there even when unselected, so selecting a tab doesn't move its icon.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    item: { flex: 1, minHeight: 48, alignItems: 'center', justifyContent: 'flex-end' },
    indicator: { paddingHorizontal: 15, paddingVertical: 3, marginBottom: 1, borderRadius: 13 },
    on: { backgroundColor: mix(t.primary, t.card, 0.84) },
  });
