/*
 * Tests the search store and the term lists without any screen. The storefront calls are replaced
 * by answers that arrive after a set delay, and fake timers let a test decide which answer
 * overtakes which. The store is driven through its own methods and judged by its state and by the
 * calls that reached the mocks.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';

import { isBizMenuOn } from '@/context/portal/bizMenu';
import { searchExecuted } from '@/diagnostics/analytics';
import { api } from '@/net/storefront';
import { deviceStorage } from '@/platform/deviceStorage';

import { createSearch } from './searchStore';
import { createRecentTerms, POPULAR_TERMS, readPopularTerms } from './terms';

vi.mock('@/net/storefront', () => ({
  api: { search: vi.fn(), visualSearch: vi.fn() },
}));
vi.mock('@/context/portal/bizMenu', () => ({ isBizMenuOn: vi.fn(() => false) }));
// Only the recording is replaced; the rest of the analytics module stays real. The fixed id shows
// whether record returned that of the recorded search.
vi.mock('@/diagnostics/analytics', async (original) => ({
  ...(await original<object>()),
  searchExecuted: vi.fn(() => 'corr'),
}));

/**
 * Resolves with a successful response once the fake clock has moved on by ms. The never type lets
 * it stand for the response of any mocked call.
 */
const after = (ms: number, response: object) =>
  new Promise<never>((resolve) => setTimeout(resolve, ms, { success: true, ...response }));

beforeEach(() => {
  vi.useFakeTimers();
  // Clears the recorded calls but not the behaviour set by an earlier test, so both storefront
  // mocks are given theirs again below.
  vi.clearAllMocks();
  vi.mocked(api.search).mockImplementation((q) =>
    after(q === 'slow' ? 5000 : 10, { products: [{ id: q }] }),
  );
  vi.mocked(api.visualSearch).mockImplementation(() => after(1000, { matches: [{ id: 'match' }] }));
});
afterEach(() => void vi.useRealTimers());

it('searches once typing pauses, and drops overtaken responses', async () => {
  const search = createSearch('');
  const ids = () => search.store.get().results.map(({ id }) => id);
  for (const text of ['s', 'sl', 'slow']) search.searchText(text);
  // Long enough for the typing pause to end, so "slow" is sent, but its answer needs 5000 ms more.
  // The one for "ring" takes 10 ms and must not be replaced when the older one arrives.
  await vi.advanceTimersByTimeAsync(400);
  search.searchText(' ring ');
  await vi.runAllTimersAsync();
  // The texts "s" and "sl" were never sent, and " ring " was trimmed.
  expect(vi.mocked(api.search).mock.calls).toEqual([['slow'], ['ring']]);
  expect(ids()).toEqual(['ring']);

  const photo = { uri: 'a.jpg', name: '', mime: '' };
  search.searchPhoto(photo);
  // One letter is too short to search, so it leaves the running photo search alone. "gold" further
  // down is long enough: it ends the photo search and its matches are dropped.
  search.searchText('r');
  await vi.runAllTimersAsync();
  expect(ids()).toEqual(['match']);
  search.searchPhoto(photo);
  search.searchText('gold');
  await vi.runAllTimersAsync();
  expect([ids(), search.store.get().photo]).toEqual([['gold'], null]);
});

it("shows a photo's matches without the shop's list prices to trade customers", async () => {
  const search = createSearch('');
  const match = { id: 1, pricecode: 900 };
  vi.mocked(api.visualSearch).mockImplementation(() => after(10, { matches: [match] }));
  const price = async (isTrade: boolean) => {
    vi.mocked(isBizMenuOn).mockReturnValue(isTrade);
    search.searchPhoto({ uri: 'a.jpg', name: '', mime: '' });
    await vi.runAllTimersAsync();
    return search.store.get().results[0]?.price;
  };
  // The prices are awaited one after the other. The order also matters to later tests, because the
  // false of the second call stays set on the mock.
  expect([await price(true), await price(false)]).toEqual([null, 900]);
});

it('finds the new prices once somebody has signed in, and on the next day', async () => {
  const search = createSearch('');
  const price = () => search.store.get().results[0]?.price;
  const offer = (price: number) =>
    vi.mocked(api.search).mockImplementation(() => after(10, { products: [{ id: 1, price }] }));
  search.searchText('ring');
  await vi.runAllTimersAsync();
  expect(price()).toBeNull();
  offer(900);
  // The shop now has a price of 900, but the same search refreshed on the same day still gives the
  // earlier result. Only reloadForUser asks again.
  void search.refresh();
  await vi.runAllTimersAsync();
  expect(price()).toBeNull();
  void search.reloadForUser();
  await vi.runAllTimersAsync();
  expect(price()).toBe(900);

  // One day in milliseconds, after which a refresh asks the shop again. The first attempt fails
  // and must leave the 900 in place; the next one succeeds and brings 950.
  vi.setSystemTime(Date.now() + 86_400_000);
  vi.mocked(api.search).mockResolvedValueOnce({ success: false });
  await search.refresh();
  expect(price()).toBe(900);
  offer(950);
  void search.refresh();
  await vi.runAllTimersAsync();
  expect(price()).toBe(950);
});

it('records each answered search once: a picked term at once, a typed one when it is used', async () => {
  const search = createSearch('');
  search.pick('Rings');
  await vi.runAllTimersAsync();
  // The picked term was already recorded when its answer came, so this only returns the id. The
  // count of one call further down proves it.
  expect(search.record()).toBe('corr');
  search.searchText('gold');
  // There is no id yet, because "gold" hasn't been answered.
  expect(search.record()).toBeUndefined();
  await vi.runAllTimersAsync();
  expect(searchExecuted).toHaveBeenCalledTimes(1);
  search.record();
  search.record();
  // The second record call added nothing. The 10 ms are the delay of the mocked answer alone,
  // without the typing pause.
  expect(vi.mocked(searchExecuted).mock.calls).toEqual([
    ['Rings', { trigger: 'suggestion', resultCount: 1, responseMs: 10 }],
    ['gold', { trigger: 'submit', resultCount: 1, responseMs: 10 }],
  ]);
});

it('keeps the stored terms when one is saved before they are read', async () => {
  // Storage is the real module here, so its promises mustn't wait for a fake clock.
  vi.useRealTimers();
  await deviceStorage.recentSearches.write([...'abc', 'Gold', ...'defg']);
  const { saveRecent } = createRecentTerms();
  // Three saves start together, before the stored terms are read. " gold " is trimmed and replaces
  // "Gold" at the front, the blank one adds nothing, and "pearl" goes before it. That makes nine
  // terms, so the last one, "g", drops out and eight remain.
  await Promise.all([' gold ', ' ', 'pearl'].map(saveRecent));
  expect(await deviceStorage.recentSearches.read()).toEqual(['pearl', 'gold', ...'abcdef']);
});

it('offers the named ones of the first eight categories as popular terms', () => {
  // Ten entries, of which the first eight are "a", the nameless one and "b" to "g". Seven names
  // are left, and a label counts as a name. "h" and "i" lie beyond the eighth place, so they don't
  // fill the gap.
  const categories = [{ label: 'a' }, {}, ...[...'bcdefghi'].map((name) => ({ name }))];
  expect(readPopularTerms({ categories })).toEqual([...'abcdefg']);
  expect(readPopularTerms({ categories: [] })).toEqual(POPULAR_TERMS);
});
