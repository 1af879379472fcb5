import { useEffect, useState, useSyncExternalStore } from 'react';

import { answered, sameList } from './question';
import { thrownMessage } from './answers';
import { stateOf, type LoadOptions, type LoadState } from './useLoad';

export interface PageOf<Item> {
  items: Item[];
  /** Whether the server holds more after these. */
  more: boolean;
}

export interface Pages<Item> {
  /** Undefined until the first page is in. */
  items: Item[] | undefined;
  /** The first page is on its way, for the first time or again. */
  loading: boolean;
  /** A further page is on its way. */
  growing: boolean;
  error: string | null;
  /** Why the next page failed; `more()` tries it again. */
  moreError: string | null;
  hasMore: boolean;
}

export interface PagesLoad<Item> extends Pages<Item> {
  state: LoadState | null;
  /** Asks for the next page; does nothing while one is on its way or when there is none. */
  more: () => Promise<void>;
  reload: () => Promise<void>;
  /** Changes what is shown without asking. */
  change: (update: (items: Item[]) => Item[]) => void;
}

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
): PagesLoad<Item> {
  const [pages] = useState(() => createPages<Answer, Item>());
  const shown = useSyncExternalStore(pages.subscribe, pages.read, pages.read);
  useEffect(() => pages.update({ ask, read, on, when, keep, idOf }));
  useEffect(() => pages.open(), [pages]);
  const { more, reload, change } = pages;
  const state = stateOf({ ...shown, data: shown.items });
  return { ...shown, state, more, reload, change };
}

interface Wanted<Answer, Item> {
  ask: (page: number, shown: number) => Promise<Answer>;
  read: (answer: Answer) => PageOf<Item>;
  on: readonly unknown[];
  when: boolean;
  keep: boolean;
  idOf?: (item: Item) => unknown;
}

const EMPTY = { loading: true, growing: false, error: null, moreError: null, hasMore: false };

export function createPages<Answer, Item>() {
  let state: Pages<Item> = { items: undefined, ...EMPTY };
  let wanted: Wanted<Answer, Item> | null = null;
  let askedOn: readonly unknown[] | null = null;
  let page = 0;
  let newest = 0;
  const listeners = new Set<() => void>();
  const show = (next: Partial<Pages<Item>>) => {
    state = { ...state, ...next };
    for (const listener of [...listeners]) listener();
  };

  async function first(keep: boolean) {
    const now = wanted;
    if (!now?.when) return;
    const mine = ++newest;
    show({ loading: true, growing: false, error: null, ...(keep ? null : { items: undefined }) });
    try {
      const { items, more: hasMore } = await answered(now.ask(1, 0), now.read);
      if (mine !== newest) return;
      page = 1;
      show({ items, hasMore, moreError: null, loading: false });
    } catch (problem) {
      if (mine === newest) show({ error: thrownMessage(problem), loading: false });
    }
  }

  async function more() {
    const now = wanted;
    const { items, hasMore, loading, growing } = state;
    if (!now || !items || !hasMore || loading || growing) return;
    const mine = ++newest;
    show({ growing: true, moreError: null });
    try {
      const next = await answered(now.ask(page + 1, items.length), now.read);
      if (mine !== newest) return;
      page += 1;
      show({
        items: joined(state.items ?? [], next.items, now.idOf),
        hasMore: next.more,
        growing: false,
      });
    } catch (problem) {
      if (mine === newest) show({ moreError: thrownMessage(problem), growing: false });
    }
  }

  return {
    read: () => state,
    subscribe(listener: () => void) {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
    more,
    reload: () => first(true),
    change(update: (items: Item[]) => Item[]) {
      if (state.items) show({ items: update(state.items) });
    },
    update(next: Wanted<Answer, Item>) {
      wanted = next;
      if (!next.when || sameList(askedOn, next.on)) return;
      const keep = next.keep || askedOn === null;
      askedOn = next.on;
      void first(keep);
    },
    open: () => () => {
      newest++;
      askedOn = null;
    },
  };
}

function joined<Item>(shown: Item[], next: Item[], idOf?: (item: Item) => unknown): Item[] {
  if (!idOf) return [...shown, ...next];
  const known = new Set(shown.map(idOf));
  return [...shown, ...next.filter((item) => !known.has(idOf(item)))];
}
