/** A list that grows page by page; a page that failed can be asked for again. */
import { createStore, derive } from '@/context/store';

import { answered, explained } from './answers';
import { createLoad, type Loaded, type Wanted } from './loading';

export interface PageOf<Item> {
  items: Item[];
  /** Whether the server holds more after these. */
  more: boolean;
}

export interface Held<Item> extends PageOf<Item> {
  page: number;
}

export interface Grown<Item> extends Loaded<Held<Item>> {
  /** A further page is on its way. */
  growing: boolean;
  /** Why the next page failed. */
  moreError: string | null;
}

export interface WantedPages<Answer, Item> extends Omit<Wanted<Answer, never>, 'ask' | 'read'> {
  ask: (page: number, shown: number) => Promise<Answer>;
  read: (answer: Answer) => PageOf<Item>;
  idOf?: (item: Item) => unknown;
}

const RESTING = { growing: false, moreError: null };

export function createPages<Answer, Item>() {
  const load = createLoad<Answer, Held<Item>>();
  const growth = createStore<{ turn: number; growing: boolean; moreError: string | null }>({
    ...RESTING,
    turn: 0,
  });
  let wanted: WantedPages<Answer, Item> | null = null;
  // Once the list is asked for anew, nothing counts of the page that was on its way.
  const ofThisTurn = () => (growth.get().turn === load.turn() ? growth.get() : RESTING);
  const shown = derive<Grown<Item>>([load.shown, growth], () => {
    const { growing, moreError } = ofThisTurn();
    return { ...load.shown.get(), growing, moreError };
  });

  async function more() {
    const { data, loading } = load.shown.get();
    if (!wanted || !data?.more || loading || ofThisTurn().growing) return;
    const { ask, read, idOf } = wanted;
    const turn = load.turn();
    growth.set({ turn, growing: true, moreError: null });
    let moreError: string | null = null;
    try {
      const next = await answered(ask(data.page + 1, data.items.length), read);
      if (turn === load.turn()) load.change((held) => joined(held, next, idOf));
    } catch (problem) {
      moreError = explained(problem).message;
    }
    if (turn === load.turn()) growth.set({ turn, growing: false, moreError });
  }

  return {
    shown,
    more,
    reload: load.reload,
    forget: load.forget,
    /** Changes what is shown without asking. */
    change: (update: (items: Item[]) => Item[]) =>
      load.change((held) => ({ ...held, items: update(held.items) })),
    update(next: WantedPages<Answer, Item>) {
      wanted = next;
      load.update({
        ...next,
        ask: () => next.ask(1, 0),
        read: (answer) => ({ ...next.read(answer), page: 1 }),
      });
    },
  };
}

/** An item that moved to a later page meanwhile is not shown twice; an empty page is the last. */
function joined<Item>(
  held: Held<Item>,
  next: PageOf<Item>,
  idOf: (item: Item) => unknown = (item) => item,
): Held<Item> {
  const known = new Set(held.items.map(idOf));
  return {
    page: held.page + 1,
    items: [...held.items, ...next.items.filter((item) => !known.has(idOf(item)))],
    more: next.more && next.items.length > 0,
  };
}
