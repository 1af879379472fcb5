/** The register's formulas and what pieces cost under them. */
import type { Id } from '@/net/reading';
import { api } from '@/net/storefront';
import { readFormulaPrice, readFormulas, type PriceBreakdown } from '@/screens/scanning';
import { useLoad } from '@/ui/data/useLoad';

export const useFormulas = () => useLoad(() => api.hvFormule(), [], readFormulas);

interface PricedPiece {
  id: Id;
  /** In the register's default currency, not rounded. */
  prezzo: number;
  calcolo: PriceBreakdown | null;
}

/**
 * Android runs five requests to a host at a time, and a request's time limit runs while it waits.
 * Of hundreds sent at once, the last would time out and their pieces keep the old price.
 */
const MAX_PENDING = 20;

/** Asks in parallel, and leaves out the pieces for which the register gave no price. */
export async function formulaPrices(ids: readonly Id[], formulaId: Id): Promise<PricedPiece[]> {
  const prices: PricedPiece[][] = [];
  const waiting = [...ids.entries()];
  async function askInTurn() {
    for (let next = waiting.shift(); next; next = waiting.shift()) {
      const [place, id] = next;
      const { prezzo, calcolo } = readFormulaPrice(await api.hvPrezzo(id, formulaId));
      prices[place] = prezzo === null ? [] : [{ id, prezzo, calcolo }];
    }
  }
  await Promise.all(Array.from({ length: MAX_PENDING }, askInTurn));
  return prices.flat();
}
