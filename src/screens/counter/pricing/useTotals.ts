import { useCurrency } from '@/context/app';
import { useStore } from '@/lib/store';
import { totalsOf } from '@/screens/staffPieces';

import { withPrices } from './prices';
import { useCounter } from '../counter';

/** The selection's totals; null while a price is unknown. */
export function useTotals() {
  const { selection, pricing } = useCounter();
  const { pieces, lines } = useStore(selection.state);
  const prices = useStore(pricing.formulaPrices.state);
  const priced = withPrices(Object.values(pieces), prices);
  return priced && totalsOf(priced, lines);
}

/** Formats an amount that may be unknown. */
export function useAmountText() {
  const { money } = useCurrency();
  return (amount: number | null | undefined) => (amount == null ? '—' : money(amount));
}
