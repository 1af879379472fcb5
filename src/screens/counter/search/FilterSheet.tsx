import { StyleSheet } from 'react-native';

import { useStoreSlice } from '@/lib/store';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { TextLink } from '@/ui/buttons/TextLink';
import { Chip } from '@/ui/forms/Chip';
import { HStack } from '@/ui/layout/HStack';
import { Sheet } from '@/ui/overlays/Sheet';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import type { FacetOption, FilterName } from './findPieces';
import { filterCount } from './searchStore';
import { useCounter } from '../counter';

const SECTIONS: [FilterName, title: string][] = [
  ['categoria', 'Collection'],
  ['ubicazione', 'Shop / Location'],
  ['serie', 'Series'],
  ['year', 'Stock Year'],
];

export function FilterSheet({ visible, onClose }: { visible: boolean; onClose: () => void }) {
  const { search } = useCounter();
  const filters = useStoreSlice(search.state, (state) => state.filters);
  const facets = useStoreSlice(search.state, (state) => state.facets);
  const sections = SECTIONS.filter(([name]) => facets[name]?.length);

  return (
    <Sheet
      visible={visible}
      onClose={onClose}
      title="Filters"
      subtitle="Narrow the catalog search"
      maxHeightRatio={0.8}
      style={styles.content}
      action={
        filterCount(filters) > 0 && (
          <TextLink title="Clear all" onPress={() => search.setFilters({})} />
        )
      }
      footer={<ActionButton title="Show results" onPress={onClose} />}
    >
      {sections.map(([name, title]) => (
        <FilterSection
          key={name}
          title={title}
          options={facets[name] ?? []}
          value={filters[name]}
          onChange={(value) => search.setFilters({ ...filters, [name]: value })}
        />
      ))}
    </Sheet>
  );
}

interface FilterSectionProps {
  title: string;
  options: FacetOption[];
  value: string | undefined;
  onChange: (value: string | undefined) => void;
}

function FilterSection({ title, options, value, onChange }: FilterSectionProps) {
  return (
    <View style={styles.section}>
      <Text variant="overline" tone="sub">
        {title}
      </Text>
      <HStack wrap gap={8}>
        {options.map((option) => (
          <Chip
            key={option.value}
            label={option.label}
            translate={false}
            count={option.count}
            active={option.value === value}
            onPress={() => onChange(option.value === value ? undefined : option.value)}
          />
        ))}
      </HStack>
    </View>
  );
}

const styles = StyleSheet.create({
  content: { gap: 18 },
  section: { gap: 8 },
});
