import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';

import { useStore } from '@/lib/store';
import { joinPresent } from '@/lib/text';
import { useOnReconnect } from '@/ui/data/useOnReconnect';
import { InlineError } from '@/ui/feedback/InlineError';
import { View } from '@/ui/View';

import { useCounter } from '../counter';
import { CurrencySheet } from './CurrencySheet';
import { useFormulas } from './formulas';
import { FormulaChip, FormulaSheet } from './FormulaSheet';
import { PricingChip } from './PricingChip';
import { rateOf, symbolOf } from './pricingStore';

/** Register mode's formula and currency. It stays mounted while hidden, so both load once. */
export function PricingChips({ hidden }: { hidden: boolean }) {
  const { pricing } = useCounter();
  const { formulaPrices } = pricing;
  const { formula, missing } = useStore(formulaPrices.state);
  const { currencies, currencyError, currency, typedRate } = useStore(pricing.state);
  const [openSheet, setOpenSheet] = useState<'formula' | 'currency' | null>(null);
  const formulas = useFormulas();
  useEffect(() => void pricing.loadCurrencies(), [pricing]);
  useOnReconnect(!currencies.length && pricing.loadCurrencies);

  const close = () => setOpenSheet(null);
  // Some currencies have no symbol but their code.
  const symbol = symbolOf(currency);
  const code = currency?.codice || 'EUR';
  const rate = currency && !currency.predefinita ? `  ·  rate ${rateOf(typedRate)}` : '';
  return (
    <View style={hidden && styles.hidden}>
      <View style={styles.chips}>
        <FormulaChip
          formula={formula}
          isRepricing={Object.values(missing).includes('pending')}
          onPress={() => setOpenSheet('formula')}
        />
        {currencies.length > 0 && (
          <PricingChip
            icon="cash-outline"
            translate={false}
            label={joinPresent(' ', symbol === code ? '' : symbol, code) + rate}
            onPress={() => setOpenSheet('currency')}
          />
        )}
        <InlineError
          message={currencyError && `Could not load the currencies. ${currencyError}`}
          action="Retry"
          onAction={pricing.loadCurrencies}
        />
      </View>
      <FormulaSheet
        visible={openSheet === 'formula'}
        onClose={close}
        formulas={formulas}
        chosen={formula}
        onChoose={formulaPrices.choose}
        noneLabel="No formula (keep item price)"
      />
      <CurrencySheet visible={openSheet === 'currency'} onClose={close} />
    </View>
  );
}

const styles = StyleSheet.create({
  hidden: { display: 'none' },
  chips: { gap: 8 },
});
