import { StyleSheet } from 'react-native';

import { useStore } from '@/lib/store';
import { InlineError } from '@/ui/feedback/InlineError';
import { View } from '@/ui/View';

import { FormulaChip } from './FormulaSheet';
import { PricingChip } from './PricingChip';
import { rateOf, symbolOf } from './pricingStore';
import { useCounter } from '../counter';

/** Register mode's formula and currency. */
export function PricingChips() {
  const { pricing, sheets } = useCounter();
  const { formulaPrices } = pricing;
  const { formula, loaded } = useStore(formulaPrices.state);
  const { currencies, currencyError, currency, typedRate } = useStore(pricing.state);

  const rate = currency && !currency.predefinita ? `  ·  rate ${rateOf(typedRate)}` : '';
  return (
    <View style={styles.chips}>
      <FormulaChip
        formula={formula}
        isRepricing={Object.values(loaded).includes('pending')}
        onPress={() => sheets.patch({ formula: true })}
      />
      {currencies.length > 0 && (
        <PricingChip
          icon="cash-outline"
          translate={false}
          label={`${symbolOf(currency)} ${currency?.codice || 'EUR'}${rate}`}
          onPress={() => sheets.patch({ currency: true })}
        />
      )}
      <InlineError
        message={currencyError && `Could not load the currencies. ${currencyError}`}
        action="Retry"
        onAction={pricing.loadCurrencies}
      />
    </View>
  );
}

const styles = StyleSheet.create({ chips: { gap: 8 } });
