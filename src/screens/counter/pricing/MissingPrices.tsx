import { useStore } from '@/lib/store';
import { InlineError } from '@/ui/feedback/InlineError';

import type { FormulaPrices } from './formulas';
import { priceStateOf, type PricedPiece } from './prices';

const MAX_NAMED = 8;

function namesOf(pieces: readonly PricedPiece[]) {
  const names = pieces.map(({ name, design, item_code }) =>
    [name, design || item_code].filter(Boolean).join(' '),
  );
  const others = names.length - MAX_NAMED;
  return names.slice(0, MAX_NAMED).join(', ') + (others > 0 ? ` and ${others} more` : '');
}

interface MissingPricesProps {
  prices: FormulaPrices;
  /** The selected ones. */
  pieces: readonly PricedPiece[];
}

/** Names the pieces whose price could not be loaded, and those to which the formula gives none. */
export function MissingPrices({ prices, pieces }: MissingPricesProps) {
  const known = useStore(prices.state);
  const failed = pieces.filter((piece) => priceStateOf(piece, known) === 'failed');
  const unpriced = pieces.filter((piece) => priceStateOf(piece, known) === 'none');
  const kind = known.formula?.codice ?? 'item';
  return (
    <>
      {failed.length > 0 && (
        <InlineError
          message={`No ${kind} price could be loaded for ${namesOf(failed)}.`}
          action="Retry"
          onAction={prices.retry}
        />
      )}
      {unpriced.length > 0 && (
        <InlineError
          message={`There is no ${kind} price for ${namesOf(unpriced)}. Change the formula or the selection.`}
        />
      )}
    </>
  );
}
