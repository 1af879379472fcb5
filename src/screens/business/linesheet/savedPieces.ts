import { encodeComponent } from '@/lib/uri';
import { wl } from '@/net/portal';
import { asId, asList } from '@/net/reading';

import { stateOf } from '../kit/state';

/** The most pieces that the portal sends at once. */
const LIMIT = 100;

/** All saved pieces, as one response of the stock list; or the first response that failed. */
export async function loadSavedPieces() {
  const saved = await wl('saved');
  const ids = saved.success === true ? asList(saved.ids, asId).map(encodeComponent) : [];
  const [first, ...others] = await Promise.all(
    Array.from({ length: Math.ceil(ids.length / LIMIT) }, (_, part) =>
      wl(`stock?ids=${ids.slice(part * LIMIT, (part + 1) * LIMIT).join(',')}&limit=${LIMIT}`),
    ),
  );
  if (!first) return saved;
  const parts = [first, ...others];
  const products = parts.flatMap((part) => asList(part.products, (piece) => piece));
  return parts.find((part) => stateOf(part)) ?? { ...first, products };
}
