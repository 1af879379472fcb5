import { StyleSheet } from 'react-native';

import { useStore } from '@/lib/store';
import type { RegisterCurrency } from '@/net/storefront/formulas';
import { Field } from '@/ui/forms/Field';
import { RadioRow } from '@/ui/forms/SelectSheet';
import { Sheet } from '@/ui/overlays/Sheet';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { useCounter } from '../counter';

const detailOf = ({ predefinita, documenti }: RegisterCurrency) =>
  (predefinita ? 'Default · ' : '') + (documenti ? `${documenti} documents` : '');

export function CurrencySheet({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  const { pricing } = useCounter();
  const { currencies, currency, typedRate } = useStore(pricing.state);
  return (
    <Sheet
      keepsText
      visible={visible}
      onClose={onClose}
      title="Document currency"
      subtitle="Prices are held in the register's default currency"
    >
      <View accessibilityRole="radiogroup" accessibilityLabel="Document currency">
        {currencies.map((option) => (
          <RadioRow
            key={option.id}
            label={`${option.simbolo} ${option.codice}`}
            translate={false}
            sub={detailOf(option)}
            selected={option === currency}
            onPress={() => {
              pricing.chooseCurrency(option);
              onClose();
            }}
          />
        ))}
      </View>
      {currency && !currency.predefinita && (
        <View style={styles.rate}>
          <Text variant="small" tone="sub">
            {`Exchange rate (1 default = ? ${currency.codice}). The register stores 1.0 for every currency, so set it here.`}
          </Text>
          <Field
            accessibilityLabel="Exchange rate"
            placeholder="1.00"
            keyboardType="decimal-pad"
            selectTextOnFocus
            value={typedRate}
            onChangeText={pricing.typeRate}
          />
        </View>
      )}
    </Sheet>
  );
}

const styles = StyleSheet.create({ rate: { gap: 8, marginTop: 12 } });
