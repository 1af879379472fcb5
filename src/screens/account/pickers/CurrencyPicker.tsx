import { ScrollView, StyleSheet } from 'react-native';

import { useCurrency } from '@/context/app';
import { useTheme } from '@/theme/current';
import { lightCardTheme } from '@/theme/lightCardTheme';
import { Dialog } from '@/ui/overlays/Dialog';
import { Text } from '@/ui/Text';

import { PickerRow } from './PickerRow';
import type { PickerProps } from './types';

const FALLBACK_CURRENCIES = [
  { code: 'USD', symbol: '$' },
  { code: 'INR', symbol: '₹' },
];

export function CurrencyPicker({ visible, onClose }: PickerProps) {
  const { currencies, currency, setCurrency } = useCurrency();
  const theme = lightCardTheme(useTheme());
  const select = (code: string) => {
    setCurrency(code);
    onClose();
  };
  return (
    <Dialog
      visible={visible}
      title="Choose Currency"
      width={380}
      theme={theme}
      onClose={onClose}
      onBackdropPress={onClose}
    >
      <ScrollView nestedScrollEnabled accessibilityRole="radiogroup" style={styles.list}>
        {(currencies.length ? currencies : FALLBACK_CURRENCIES).map(({ code, symbol }) => (
          <PickerRow
            key={code}
            badge={symbol}
            label={code}
            selected={code === currency.code}
            theme={theme}
            onPress={() => select(code)}
          />
        ))}
      </ScrollView>
      <Text variant="caption" style={[styles.note, { color: theme.faint }]}>
        Prices across the app are shown in your chosen currency.
      </Text>
    </Dialog>
  );
}

const styles = StyleSheet.create({ list: { maxHeight: 360 }, note: { textAlign: 'center' } });
