import { useEffect, useState } from 'react';

import { useStore } from '@/context/store';

import { createPages, type Grown, type PageOf } from './growing';
import { shownOf, type LoadOptions, type LoadState } from './useLoad';

export type { PageOf } from './growing';

type ShownItems<Item> = { state: null; items: Item[] } | { state: LoadState; items: undefined };

export type Pages<Item> = Omit<Grown<Item>, 'data'> &
  ShownItems<Item> & {
    hasMore: boolean;
    /** Asks for the next page, or again for one that failed; never for two at a time. */
    more: () => Promise<void>;
    reload: () => Promise<void>;
    /** Changes what is shown without asking. */
    change: (update: (items: Item[]) => Item[]) => void;
  };

export interface PagesOptions<Item> extends LoadOptions {
  /** Names an item, so that one that moved to a later page meanwhile is not shown twice. */
  idOf?: (item: Item) => unknown;
}

/**
 * A list that grows: `usePages((page) => catalogue.products({ page }), [filters], readPage)`.
 * Pages count from 1; `shown` is the number of items so far, for servers that count by those.
 */
export function usePages<Answer, Item>(
  ask: (page: number, shown: number) => Promise<Answer>,
  on: readonly unknown[],
  read: (answer: Answer) => PageOf<Item>,
  { when = true, keep = false, idOf }: PagesOptions<Item> = {},
): Pages<Item> {
  const [pages] = useState(createPages<Answer, Item>);
  const { data, ...loaded } = useStore(pages.shown);
  useEffect(() => pages.update({ ask, read, on, when, keep, idOf }));
  useEffect(() => pages.forget, [pages]);
  const { more, reload, change } = pages;
  const moves = { more, reload, change, hasMore: data?.more ?? false };
  const { state } = shownOf({ data, ...loaded });
  return state
    ? { ...loaded, ...moves, state, items: undefined }
    : { ...loaded, ...moves, state, items: data?.items ?? [] };
}
