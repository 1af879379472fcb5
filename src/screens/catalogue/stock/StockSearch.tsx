import { useStore } from '@/lib/store';
import { wl } from '@/net/portal';
import { SearchField } from '@/ui/forms/Field';
import { useNav } from '@/ui/navigation/nav';

import type { Stock } from './useStock';
import { SearchSuggestList } from '../suggest/SearchSuggestList';
import type { Suggestion } from '../suggest/suggestions';

const suggest = (term: string) => wl(`search-suggest?q=${encodeURIComponent(term)}`);

/** The search field, with what the words typed so far could mean. */
export function StockSearch({ stock }: { stock: Stock }) {
  const nav = useNav();
  const { search, searchFor } = stock;
  const typed = useStore(stock.typed);
  const open = ({ id }: Suggestion) => {
    if (id !== null) nav?.navigate('Product', { id });
  };
  const submit = () => searchFor(typed.trim());
  return (
    <>
      <SearchField
        accessibilityLabel="Search collection"
        placeholder="Search design code, ring, necklace…"
        value={typed}
        onChangeText={stock.typed.set}
        onSearch={submit}
        clearable={search !== ''}
        onClear={() => searchFor('')}
      />
      <SearchSuggestList
        q={typed}
        hidden={typed.trim() === search}
        fetcher={suggest}
        onDesign={open}
        onFilter={stock.applySuggest}
        onTerm={searchFor}
        onSeeAll={submit}
      />
    </>
  );
}
