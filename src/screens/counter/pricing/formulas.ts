/** The register's formulas and what pieces cost under them. */
import type { Id } from '@/net/reading';
import { api } from '@/net/storefront';
import { readFormulaPrice, readFormulas, type PriceBreakdown } from '@/screens/scanning';
import { useLoad } from '@/ui/data/useLoad';

export const useFormulas = () => useLoad(() => api.hvFormule(), [], readFormulas);

export interface PricedPiece {
  id: Id;
  /** In the register's default currency, not rounded. */
  prezzo: number;
  calcolo: PriceBreakdown | null;
}

/** Asks for all pieces at once, and leaves out those for which the register gave no price. */
export async function formulaPrices(ids: readonly Id[], formulaId: Id): Promise<PricedPiece[]> {
  const prices = await Promise.all(
    ids.map(async (id) => {
      const { prezzo, calcolo } = readFormulaPrice(await api.hvPrezzo(id, formulaId));
      return prezzo === null ? [] : [{ id, prezzo, calcolo }];
    }),
  );
  return prices.flat();
}
