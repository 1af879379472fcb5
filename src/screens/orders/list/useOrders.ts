import { useState } from 'react';

import { useSession } from '@/context/app';
import { asList, firstFilled } from '@/net/reading';
import { api } from '@/net/storefront';
import { useCustomerLive } from '@/ui/data/useCustomerLive';
import { useLoad } from '@/ui/data/useLoad';

import { readDocument } from './documents';
import { readOrder } from '../order';

/** The orders and the counter's documents, kept up to date by the live channel. */
export function useOrders() {
  const { isAuthed } = useSession();
  // The documents are requested after each response for the orders.
  const [responses, setResponses] = useState(0);
  const orders = useLoad(
    async () => {
      const response = await api.orders();
      setResponses((count) => count + 1);
      return response;
    },
    [isAuthed],
    (response) => asList(firstFilled(response, 'orders', 'data'), readOrder),
  );
  const documents = useLoad(
    () => api.exhibitionDocs(),
    [responses],
    ({ docs }) => asList(docs, readDocument),
    { enabled: responses > 0, keepPrevious: true },
  );
  useCustomerLive(orders.reload);

  // An error stays until the next response, so that a poll doesn't bring the skeleton back.
  const [error, setError] = useState<string | null>(null);
  if (!orders.loading && orders.error !== error) setError(orders.error);

  return {
    orders: (error === null && orders.data) || [],
    documents: documents.data ?? [],
    loading: !orders.data && error === null,
    error: isAuthed ? error : null,
    reload: orders.reload,
  };
}
