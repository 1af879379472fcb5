import { StyleSheet } from 'react-native';

import { deepAccent } from '@/theme/accent';
import { useTheme } from '@/theme/current';
import { Icon } from '@/ui/Icon';
import { Sheet } from '@/ui/overlays/Sheet';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { SHOP_SORTS } from './shop';
import { SHOP_FONT } from './shopTheme';

interface ShopSortSheetProps {
  visible: boolean;
  value: string;
  onChange: (sort: string) => void;
  onClose: () => void;
}

export function ShopSortSheet({ visible, value, onChange, onClose }: ShopSortSheetProps) {
  const theme = useTheme();
  const deep = deepAccent(theme);
  return (
    <Sheet
      visible={visible}
      title="Sort By"
      theme={{ ...theme, fontHeading: SHOP_FONT }}
      onClose={onClose}
    >
      <View accessibilityRole="radiogroup" accessibilityLabel="Sort By">
        {SHOP_SORTS.map(({ key, label }) => (
          <Touchable
            key={key}
            accessibilityRole="radio"
            accessibilityState={{ checked: key === value }}
            onPress={() => {
              onChange(key);
              onClose();
            }}
            style={styles.row}
          >
            <Text
              tone="ink"
              style={[styles.label, key === value && { color: deep, fontWeight: '700' }]}
            >
              {label}
            </Text>
            {key === value ? <Icon name="checkmark" size={20} color={deep} /> : null}
          </Touchable>
        ))}
      </View>
    </Sheet>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', minHeight: 52 },
  label: { flex: 1, fontSize: 15, lineHeight: 21 },
});
