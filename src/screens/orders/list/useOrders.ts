import { useState } from 'react';

import { useIsStaffWith } from '@/context/access/savedRecords';
import { useSession } from '@/context/app';
import { asList, firstFilled } from '@/net/reading';
import { api } from '@/net/storefront';
import type { Loaded } from '@/ui/data/loadStore';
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

  const error = useLastError(orders);
  const documentsError = useLastError(documents);
  // For customers, the documents are an extra. Staff look here for what they sent from the counter,
  // and would send it again if a failure looked like an empty list.
  const needsDocuments = useIsStaffWith('counter') && error === null;
  const isWaiting = !orders.data || (needsDocuments && !documents.data && documentsError === null);
  return {
    orders: (error === null && orders.data) || [],
    documents: documents.data ?? [],
    documentsError: needsDocuments ? documentsError : null,
    loading: isWaiting && error === null,
    error: isAuthed ? error : null,
    reload: orders.reload,
    reloadDocuments: documents.reload,
  };
}

/** An error stays until the next response, so that a poll doesn't bring the skeleton back. */
function useLastError({ loading, error }: Loaded<unknown>) {
  const [last, setLast] = useState<string | null>(null);
  if (!loading && error !== last) setLast(error);
  return last;
}
