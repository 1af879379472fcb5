import { useStore } from '@/lib/store';
import { InlineError } from '@/ui/feedback/InlineError';
import { Text } from '@/ui/Text';

import type { FormulaPrices } from './formulas';
import { priceStateOf, type PricedPiece } from './prices';

const MAX_NAMED = 8;

function Message({ text, pieces }: { text: string; pieces: readonly PricedPiece[] }) {
  const names = pieces.map(({ name, design, item_code }) =>
    [name, design || item_code].filter(Boolean).join(' '),
  );
  const others = names.length - MAX_NAMED;
  const list = names.slice(0, MAX_NAMED).join(', ') + (others > 0 ? ` and ${others} more` : '');
  return (
    <>
      <Text>{text}</Text>
      <Text translate={false}>{` ${list}`}</Text>
    </>
  );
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
  return (
    <>
      {failed.length > 0 && (
        <InlineError
          message={<Message text="No price could be loaded for" pieces={failed} />}
          action="Retry"
          onAction={prices.retry}
        />
      )}
      {unpriced.length > 0 && (
        <InlineError
          message={
            <Message
              text="Change the formula or the selection: there is no price for"
              pieces={unpriced}
            />
          }
        />
      )}
    </>
  );
}
