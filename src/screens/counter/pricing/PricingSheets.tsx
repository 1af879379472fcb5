import { useEffect } from 'react';

import { onSignIn } from '@/context/reloadEvents';
import { useStore, useStoreSlice } from '@/lib/store';
import { useOnReconnect } from '@/ui/data/useOnReconnect';

import { CurrencySheet } from './CurrencySheet';
import { useFormulas } from './formulas';
import { FormulaSheet } from './FormulaSheet';
import { useCounter } from '../counter';

/** The pricing chips' sheets. Loads the formulas and currencies once for each counter. */
export function PricingSheets() {
  const { pricing, sheets, chooseFormula } = useCounter();
  const { formulaPrices } = pricing;
  const { formula, currency } = useStore(sheets);
  const chosen = useStoreSlice(formulaPrices.state, (state) => state.formula);
  const hasCurrencies = useStoreSlice(pricing.state, ({ currencies }) => currencies.length > 0);
  const formulas = useFormulas();
  useEffect(() => void pricing.loadCurrencies(), [pricing]);
  useOnReconnect(!hasCurrencies && pricing.loadCurrencies);
  useEffect(() => onSignIn(pricing.loadCurrencies), [pricing]);
  return (
    <>
      <FormulaSheet
        visible={formula}
        onClose={() => sheets.patch({ formula: false })}
        formulas={formulas}
        chosen={chosen}
        onChoose={chooseFormula}
        noneLabel="No formula (keep item price)"
      />
      <CurrencySheet visible={currency} onClose={() => sheets.patch({ currency: false })} />
    </>
  );
}
