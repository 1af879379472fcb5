import { startTransition, Suspense, use, useEffect, useState } from 'react';

import { PageHost } from './PageHost';
import { loadPage } from './routes';

const AFTER_FIRST_PAGE = 1500;
/** A card that knows nothing but its number. */
const ANY_PIECE = { id: 0, card: { piece: { id: 0 } } };
const NEVER = new Promise<never>(() => {});

/**
 * Cards lead to a piece from nearly everywhere. Its page's code is there before the first tap, and
 * has run once: the first piece opens as quickly as the tenth.
 */
export function PieceAhead() {
  const [draws, setDraws] = useState(false);
  useEffect(() => {
    const draw = () => startTransition(() => setDraws(true));
    const timer = setTimeout(() => void loadPage('Product').then(draw, () => {}), AFTER_FIRST_PAGE);
    return () => clearTimeout(timer);
  }, []);
  if (!draws) return null;
  return (
    <Suspense>
      <PageHost name="Product" params={ANY_PIECE} />
      <Unshown />
    </Suspense>
  );
}

/** What stands before it is drawn but never shown: it has no effects and asks no server. */
function Unshown() {
  return use(NEVER);
}
