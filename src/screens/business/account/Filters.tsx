/*
 * Draws the search box, period, date and category controls above the account page. It keeps no
 * state: values come from `filters`, and edits go back through `filters.change` or
 * `filters.clear`, which the page's loads then follow.
 */
import { StyleSheet } from 'react-native';

import { titleCase } from '@/net/piece';
import { TextLink } from '@/ui/buttons/TextLink';
import { DateField } from '@/ui/forms/DateField';
import { SearchField } from '@/ui/forms/Field';
import { View } from '@/ui/View';

import { PERIODS } from './account';
import type { AccountFilters } from './usePurchaseList';
import { Block, Seg } from '../kit/blocks';
import { FieldPair } from '../kit/formFields';
import type { BizPurchasePage } from '../kit/purchases';

interface FiltersProps {
  filters: AccountFilters;
  /**
   * An empty list hides the category row. Otherwise an entry with the id '' is put first, which
   * stands for no category filter.
   */
  categories: BizPurchasePage['categories'];
}

/**
 * The two custom dates limit each other, as the start is the maximum's counterpart: `customTo`
 * caps the first field and `customFrom` is the floor of the second. They hold raw text while
 * typing, and `rangeDates` turns an unfinished one such as "2025-2" into an empty date.
 */
export function Filters({ filters, categories }: FiltersProps) {
  // Takes just the field that changed, so a control can't overwrite its neighbours.
  const { change } = filters;
  return (
    <>
      <Block>
        <SearchField
          placeholder="Search invoice no, item code or design"
          accessibilityLabel="Search purchases"
          value={filters.text}
          onChangeText={(text) => change({ text })}
        />
      </Block>
      <Seg items={PERIODS} value={filters.period} onChange={(period) => change({ period })} />
      {filters.period === 'custom' ? (
        <Block>
          <FieldPair>
            <DateField
              asTyped
              label="From date"
              placeholder="From YYYY-MM-DD"
              max={filters.customTo}
              value={filters.customFrom}
              onChangeText={(customFrom) => change({ customFrom })}
              style={!filters.customFrom && styles.placeholder}
            />
            <DateField
              asTyped
              label="To date"
              placeholder="To YYYY-MM-DD"
              min={filters.customFrom}
              value={filters.customTo}
              onChangeText={(customTo) => change({ customTo })}
              style={!filters.customTo && styles.placeholder}
            />
          </FieldPair>
        </Block>
      ) : null}
      {categories.length ? (
        <Seg
          items={[
            ['', 'All categories'],
            ...categories.map(({ id, name }) => [id, titleCase(name)] as const),
          ]}
          value={filters.category}
          onChange={(category) => change({ category })}
        />
      ) : null}
      {filters.active ? (
        <View style={styles.clear}>
          <TextLink title="✕ Clear filters" onPress={filters.clear} />
        </View>
      ) : null}
    </>
  );
}

const styles = StyleSheet.create({
  // Fits beside the calendar button in half of a narrow screen.
  placeholder: { fontSize: 11 },
  clear: { alignSelf: 'flex-start', marginTop: -10, marginBottom: 2 },
});
