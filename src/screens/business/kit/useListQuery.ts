import { useState } from 'react';

import { encodeComponent } from '@/lib/uri';

/** Search text and page number of a list that the portal pages. A search applies on submit. */
export function useListQuery() {
  const [typed, setTyped] = useState('');
  const [{ query, page }, setApplied] = useState({ query: '', page: 1 });
  return {
    query,
    /** `query`, ready for a URL. */
    q: encodeComponent(query),
    page,
    setPage: (next: number) => setApplied({ query, page: next }),
    /** The props of its `SearchField`. */
    field: {
      value: typed,
      onChangeText: setTyped,
      onSearch: () => setApplied({ query: typed.trim(), page: 1 }),
      clearable: query !== '',
      onClear: () => {
        setTyped('');
        setApplied({ query: '', page: 1 });
      },
    },
  };
}
