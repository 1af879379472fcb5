import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { GlowSpinner } from '@/ui/feedback/GlowSpinner';
import { Icon, type IconName } from '@/ui/Icon';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';

interface PricingChipProps {
  icon: IconName;
  label: string;
  /** False for a label that is a code or a name. */
  translate?: boolean;
  busy?: boolean;
  onPress: () => void;
}

/** Shows a pricing choice and opens its sheet. */
export function PricingChip({ icon, label, translate, busy, onPress }: PricingChipProps) {
  const { gold, faint } = useTheme();
  const styles = useStyles(makeStyles);
  return (
    <Touchable hitSlop={4} onPress={onPress} style={styles.chip}>
      <Icon name={icon} size={17} color={gold} />
      <Text variant="label" numberOfLines={1} translate={translate} style={styles.label}>
        {label}
      </Text>
      {busy ? (
        <GlowSpinner size="small" color={gold} />
      ) : (
        <Icon name="chevron-down" size={16} color={faint} />
      )}
    </Touchable>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    chip: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 10,
      minHeight: 40,
      paddingHorizontal: 13,
      borderWidth: t.borderWidth,
      borderRadius: t.radii.md,
      borderColor: t.line,
      backgroundColor: t.card,
    },
    label: { flex: 1 },
  });
