/** The terms that the search screen offers before anything is typed. */
import { createStore } from '@/lib/store';
import { asList, asRecord, firstFilled, firstText, type Fields } from '@/net/reading';
import { deviceStorage } from '@/platform/deviceStorage';

const MAX_TERMS = 8;

export const POPULAR_TERMS = [
  'Rings',
  'Necklaces',
  'Earrings',
  'Diamond',
  'Gold',
  'Bracelets',
  'Pendants',
];

export function readPopularTerms(response: Fields): string[] {
  const all = asList(firstFilled(response, 'categories', 'data'), asRecord);
  if (!all.length) return POPULAR_TERMS;
  return all
    .slice(0, MAX_TERMS)
    .map((category) => firstText(category, 'name', 'label'))
    .filter(Boolean);
}

/** Newest first. Changes wait until the stored terms are read, or they would overwrite them. */
export function createRecentTerms() {
  const stored = deviceStorage.recentSearches;
  const store = createStore<string[]>([]);
  const loaded = stored.read().then((terms) => store.set((terms ?? []).slice(0, MAX_TERMS)));
  return {
    store,
    async saveRecent(text: string) {
      const term = text.trim();
      if (!term) return;
      await loaded;
      const others = store.get().filter((old) => old.toLowerCase() !== term.toLowerCase());
      store.set([term, ...others].slice(0, MAX_TERMS));
      await stored.write(store.get());
    },
    async clearRecent() {
      await loaded;
      store.set([]);
      await stored.remove();
    },
  };
}
