import type { CartValue } from '@/context/shopping/types';

export const itemCount = (count: number) => `${count} ${count === 1 ? 'Item' : 'Items'}`;

/** Prefills a request to the showroom. */
export const quoteRequest = ({ items, count }: Pick<CartValue, 'items' | 'count'>) => ({
  kind: 'quotation' as const,
  subject: `Quote request — ${itemCount(count).toLowerCase()}`,
  body: items
    .map(({ id, name, code, qty }) => `${name || `#${id}`}${code && ` (${code})`} × ${qty || 1}`)
    .join('\n'),
});
