import { useStore } from '@/lib/store';
import type { ExhibitionItem } from '@/screens/scanning';
import { InlineError } from '@/ui/feedback/InlineError';

import type { FormulaPrices } from './formulas';

const MAX_NAMED = 8;

function namesOf(pieces: readonly ExhibitionItem[]) {
  const names = pieces.map(({ name, design, item_code }) =>
    [name, design || item_code].filter(Boolean).join(' '),
  );
  const others = names.length - MAX_NAMED;
  return names.slice(0, MAX_NAMED).join(', ') + (others > 0 ? ` and ${others} more` : '');
}

interface MissingPricesProps {
  prices: FormulaPrices;
  /** The selected ones. */
  pieces: readonly ExhibitionItem[];
}

/** Names the pieces that don't have the chosen formula's price because its request failed. */
export function MissingPrices({ prices, pieces }: MissingPricesProps) {
  const { formula, missing } = useStore(prices.state);
  const failed = pieces.filter(({ id }) => missing[id] === 'failed');
  if (!failed.length) return null;
  return (
    <InlineError
      message={`No ${formula?.codice} price could be loaded for ${namesOf(failed)}.`}
      action="Retry"
      onAction={prices.retry}
    />
  );
}
