import { StyleSheet } from 'react-native';

import { alpha } from '@/theme/colour';
import { useTheme } from '@/theme/current';
import { Icon, type IconName } from '@/ui/Icon';
import { View } from '@/ui/View';

/** The icon at the start of a row. */
export function IconDisc({ icon, tint }: { icon: IconName; tint?: string }) {
  const { primary } = useTheme();
  const color = tint ?? primary;
  return (
    <View style={[styles.disc, { backgroundColor: alpha(color, 0.12) }]}>
      <Icon name={icon} size={17} color={color} />
    </View>
  );
}

const styles = StyleSheet.create({
  disc: {
    width: 34,
    height: 34,
    alignItems: 'center',
    justifyContent: 'center',
    marginRight: 3,
    borderRadius: 11,
  },
});
