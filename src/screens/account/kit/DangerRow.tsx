import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { useTheme } from '@/theme/current';
import { legible } from '@/theme/readableOn';
import { Icon, type IconName } from '@/ui/Icon';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';

interface DangerRowProps {
  icon: IconName;
  label: string;
  color: string;
  onPress: () => unknown;
  style?: StyleProp<ViewStyle>;
}

/** A quiet red button, for signing out or deleting. */
export function DangerRow({ icon, label, color, onPress, style }: DangerRowProps) {
  const tint = legible(color, useTheme().goldSoft);
  return (
    <Touchable accessibilityLabel={label} onPress={onPress} style={[styles.row, style]}>
      <Icon name={icon} size={19} color={tint} />
      <Text variant="body" weight="700" style={{ color: tint }}>
        {label}
      </Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    minHeight: 52,
  },
});
