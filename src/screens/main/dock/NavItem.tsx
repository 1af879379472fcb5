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
  /** The chosen tab. */
  on?: boolean;
  /** For the one item that is no tab but unfolds something. */
  unfolded?: boolean;
  fit: LabelFit;
}

export function NavItem({ icon, label, onPress, on = false, unfolded, fit }: NavItemProps) {
  const theme = useTheme();
  const styles = useStyles(makeStyles);
  const color = on ? chosenInk(theme) : theme.sub;
  const isTab = unfolded === undefined;
  return (
    <Touchable
      accessibilityRole={isTab ? 'tab' : 'button'}
      accessibilityState={isTab ? { selected: on } : { expanded: unfolded }}
      onPress={onPress}
      style={styles.item}
    >
      <View style={[styles.mark, on && styles.on]}>
        <Icon name={on ? filled(icon) : icon} size={20} color={color} />
      </View>
      <DockLabel text={label} color={color} bold={on} fit={fit} />
    </Touchable>
  );
}

/** In the dark, a grey accent would make the chosen tab the faintest. */
function chosenInk({ dark, primary, card, ink }: AppTheme) {
  const isGrey = Math.max(...channels(primary)) - Math.min(...channels(primary)) < 24;
  return dark && isGrey ? ink : legible(primary, card);
}

const filled = (icon: IconName) => icon.replace('-outline', '') as IconName;

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    item: { flex: 1, minHeight: 48, alignItems: 'center', justifyContent: 'flex-end' },
    mark: { paddingHorizontal: 15, paddingVertical: 3, marginBottom: 1, borderRadius: 13 },
    on: { backgroundColor: mix(t.primary, t.card, 0.84) },
  });
