import { use } from 'react';
import { StyleSheet } from 'react-native';

import { matchesSearch } from '@/i18n/search';
import { metalName, metalParts } from '@/net/piece';
import { DisplayPrefsContext } from '@/ui/displayPrefs';
import { InlineError } from '@/ui/feedback/InlineError';
import { Field } from '@/ui/forms/Field';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { PriceFilter } from './PriceFilter';
import { Radio, Section, Warning } from './Section';
import type { FacetOption, ShopFilters } from '../shop';
import type { Shop } from '../useShop';

export interface FilterSectionsProps {
  shop: Shop;
  categorySearch: string;
  onCategorySearch: (text: string) => void;
}

export function FilterSections({ shop, categorySearch, onCategorySearch }: FilterSectionsProps) {
  const { categories, subcategories, karats, gold_colors } = shop.facets;
  const { dictionary } = use(DisplayPrefsContext);
  return (
    <>
      <Section title="Category">
        <Field
          icon="search-outline"
          placeholder="Search Category"
          value={categorySearch}
          onChangeText={onCategorySearch}
        />
        <Options
          shop={shop}
          field="category"
          options={categories.filter(({ name }) => matchesSearch(name, categorySearch, dictionary))}
        />
        {shop.facetsError ? (
          <InlineError message={shop.facetsError} action="Retry" onAction={shop.reloadFacets} />
        ) : null}
      </Section>
      {subcategories.length ? (
        <Section collapsible title="Subcategory">
          <Options shop={shop} field="subcategory" options={subcategories} />
        </Section>
      ) : null}
      {shop.priceVisible ? (
        <Section collapsible title="Price">
          <PriceFilter shop={shop} />
        </Section>
      ) : null}
      {karats.length ? (
        <Section collapsible title="Metal Type">
          <Options shop={shop} field="karat" options={karats} />
        </Section>
      ) : null}
      {gold_colors.length ? (
        <Section collapsible title="Gold Color">
          <Options shop={shop} field="gold_color" options={gold_colors} hintOf={colourName} />
        </Section>
      ) : null}
      <Section collapsible title="Stock Year">
        <YearFilter shop={shop} />
      </Section>
    </>
  );
}

const colourName = (name: string) => (metalParts(name).length ? metalName('', name) : '');

function YearFilter({ shop }: { shop: Shop }) {
  if (!shop.years.length) {
    return (
      <Text variant="small" tone="sub" style={styles.comingSoon}>
        Coming soon — waiting on stock year data from the catalogue.
      </Text>
    );
  }
  return (
    <>
      {shop.yearUnsupported ? (
        <Warning>
          Stock year is not available for these designs yet — the catalogue does not carry it.
          Nothing has been filtered out.
        </Warning>
      ) : null}
      {shop.yearPartial ? (
        <Text variant="caption" tone="sub">
          Filters the designs loaded so far — scroll the list to include more.
        </Text>
      ) : null}
      <Options shop={shop} field="year" options={shop.years} />
    </>
  );
}

interface OptionsProps {
  shop: Shop;
  field: keyof ShopFilters;
  options: readonly FacetOption[];
  hintOf?: (name: string) => string;
}

function Options({ shop: { filters, choose }, field, options, hintOf }: OptionsProps) {
  return (
    <View accessibilityRole="radiogroup">
      {[{ id: '', name: 'All' }, ...options].map(({ id, name }) => (
        <Radio
          key={id}
          label={name}
          hint={hintOf?.(name)}
          on={filters[field] === id}
          onPress={() => choose(field, id)}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ comingSoon: { fontStyle: 'italic' } });
