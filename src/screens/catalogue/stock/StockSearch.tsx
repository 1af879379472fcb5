/*
 * Connects the search field and its suggestions to the stock. Typing changes `searchInput` alone;
 * the search itself changes when `searchFor` is called, by submitting, clearing or choosing a
 * term.
 */
import { useStore } from '@/lib/store';
import { encodeComponent } from '@/lib/uri';
import { bizImg, wl } from '@/net/portal';
import { SearchField } from '@/ui/forms/Field';
import { useNav } from '@/ui/navigation/nav';

import type { Stock } from './useStock';
import { SearchSuggestList } from '../suggest/SearchSuggestList';
import type { Suggestion } from '../suggest/suggestions';

const fetchSuggestions = (term: string) => wl(`search-suggest?q=${encodeComponent(term)}`);

/** The search field and its suggestions. */
export function StockSearch({ stock }: { stock: Stock }) {
  const nav = useNav();
  const { search, searchFor } = stock;
  const text = useStore(stock.searchInput);
  // A suggestion without an id has no product page, so choosing it does nothing.
  const open = ({ id }: Suggestion) => {
    if (id !== null) nav?.navigate('Product', { id });
  };
  const submit = () => searchFor(text.trim());
  // The clear button depends on the applied search, not on the typed text. The suggestions are
  // hidden while the trimmed text equals that search, so they don't cover results the user already
  // has: with "ring" applied, "ring " keeps them hidden and "rings" shows them.
  return (
    <>
      <SearchField
        accessibilityLabel="Search collection"
        placeholder="Search design code, ring, necklace…"
        value={text}
        onChangeText={stock.searchInput.set}
        onSearch={submit}
        clearable={search !== ''}
        onClear={() => searchFor('')}
      />
      <SearchSuggestList
        q={text}
        hidden={text.trim() === search}
        fetcher={fetchSuggestions}
        photoUrl={bizImg}
        onDesign={open}
        onFilter={stock.applySuggest}
        onTerm={searchFor}
        onSeeAll={submit}
      />
    </>
  );
}
