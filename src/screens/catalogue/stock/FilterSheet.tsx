/*
 * Lets the user edit a draft of the stock filters in a sheet and hands it back when the apply
 * button is pressed. The draft starts as a copy of the applied filters and is copied again
 * whenever the sheet opens, so closing without applying discards the edits. Each chip or text
 * field sends a patch up to the sheet, which merges it into the draft; the draft then feeds the
 * live counts, and those return as chip counts and as the label of the apply button.
 */
import { useState, type ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { typedDecimal } from '@/lib/text';
import { Group } from '@/ui/a11y/Group';
import { LiveMessage } from '@/ui/a11y/LiveMessage';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { InlineError } from '@/ui/feedback/InlineError';
import { Chips } from '@/ui/forms/Chip';
import { Field } from '@/ui/forms/Field';
import { HStack } from '@/ui/layout/HStack';
import { Sheet } from '@/ui/overlays/Sheet';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import type { FacetBase } from './facets';
import {
  DEFAULT_STOCK_FILTERS,
  imageChips,
  MEDIA_CHOICES,
  optionChips,
  OPTION_GROUPS,
  priceChips,
  showLabel,
  type StockPermissions,
  type Counts,
  type StockFilters,
} from './filters';
import { useLiveCounts } from './useLiveCounts';

interface FilterSheetProps extends StockPermissions {
  visible: boolean;
  /** The applied filters. The sheet edits a copy. */
  f: StockFilters;
  base: FacetBase | null;
  /** The search that the counts are for. */
  query: string;
  /** Set if `base` could not be loaded. */
  error: string | null;
  onRetry: () => unknown;
  onClose: () => void;
  onApply: (filters: StockFilters) => void;
}

/**
 * Holds the draft for its two groups of controls, which keep no filter state of their own.
 * Applying just calls `onApply`; the sheet does not close itself, so the owner has to change
 * `visible`.
 */
export function FilterSheet(props: FilterSheetProps) {
  const { visible, f, base, priceOk, showImg, query, error, onRetry, onClose, onApply } = props;
  // Repacks the two permission flags into one object for the counts and the fixed groups.
  const allowed = { priceOk, showImg };
  const [draft, setDraft] = useState(f);
  const [wasOpen, setWasOpen] = useState(visible);
  // Compares `visible` with its last value during render, so the draft is reset on the change from
  // closed to open and not while the sheet stays open. React renders again at once with the new
  // state, before the children, so an old draft is never painted. Without `setWasOpen` the
  // condition would stay true and render without end.
  if (visible !== wasOpen) {
    setWasOpen(visible);
    if (visible) setDraft(f);
  }
  // Follows the draft rather than the applied filters, so the total on the apply button describes
  // what applying would show. The result can be missing, which is why its uses below guard against
  // that.
  const live = useLiveCounts(visible, query, draft, base, allowed);
  // A patch carries just the changed fields: `{ price }` replaces the price and leaves the rest of
  // the draft as it was.
  const onChange = (patch: Partial<StockFilters>) => setDraft({ ...draft, ...patch });
  // "Clear all" resets the draft alone, so the list keeps its filters until the apply button is
  // pressed. A loaded `base` hides both the error and the loading text, even if `error` is set.
  return (
    <Sheet
      visible={visible}
      title="Filters"
      onClose={onClose}
      onBackdropPress={onClose}
      footer={
        <HStack gap={10} align="stretch">
          <ActionButton
            title="Clear all"
            variant="outline"
            onPress={() => setDraft(DEFAULT_STOCK_FILTERS)}
          />
          <ActionButton
            title={showLabel(live?.total)}
            onPress={() => onApply(draft)}
            style={styles.applyButton}
          />
        </HStack>
      }
    >
      {base ? null : error ? (
        <InlineError message={error} action="Retry" onAction={onRetry} style={styles.error} />
      ) : (
        <Text variant="body" tone="sub">
          Loading filter options…
        </Text>
      )}
      {live ? <LiveMessage id={live.total} text={showLabel(live.total)} /> : null}
      <OptionGroups counts={{ base, live }} draft={draft} onChange={onChange} />
      <FixedGroups counts={{ base, live }} allowed={allowed} draft={draft} onChange={onChange} />
    </Sheet>
  );
}

interface GroupsProps {
  counts: Counts;
  draft: StockFilters;
  onChange: (patch: Partial<StockFilters>) => void;
}

/** The groups that come from the portal: categories, collections, metals … */
function OptionGroups({ counts, draft, onChange }: GroupsProps) {
  // A group without chips is dropped together with its title. `field` names the draft entry to
  // read and patch, while `group` picks the options to count. Chips of the `colls` field are the
  // ones passed with `translate` off.
  return OPTION_GROUPS.map(({ field, group, title }) => {
    const items = optionChips(counts, group, draft[field]);
    if (!items.length) return null;
    return (
      <FilterGroup key={field} title={title}>
        <Chips
          multi
          translate={field !== 'colls'}
          items={items}
          value={draft[field]}
          onChange={(keys) => onChange({ [field]: keys })}
        />
      </FilterGroup>
    );
  });
}

/** The groups that don't depend on the portal's options. */
function FixedGroups({
  counts,
  allowed,
  draft,
  onChange,
}: GroupsProps & { allowed: StockPermissions }) {
  // Price and image groups depend on permissions, while media and weight are shown to everyone.
  // The media chips work with string keys, but the draft holds a boolean: `true` selects '1',
  // `false` selects '', and a pressed key other than '1' is stored as `false`.
  return (
    <>
      {allowed.priceOk ? (
        <FilterGroup title="Price">
          <Chips
            items={priceChips(counts, draft.price)}
            value={draft.price}
            onChange={(price) => onChange({ price })}
          />
        </FilterGroup>
      ) : null}
      {allowed.showImg ? (
        <FilterGroup title="Image">
          <Chips
            items={imageChips(counts)}
            value={draft.photo}
            onChange={(photo) => onChange({ photo })}
          />
        </FilterGroup>
      ) : null}
      <FilterGroup title="Media">
        <Chips
          items={MEDIA_CHOICES}
          value={draft.video ? '1' : ''}
          onChange={(key) => onChange({ video: key === '1' })}
        />
      </FilterGroup>
      <FilterGroup title="Diamond weight (ct)">
        <CaratRange draft={draft} onChange={onChange} />
      </FilterGroup>
    </>
  );
}

/**
 * Both bounds pass through `typedDecimal` on each change before they reach the draft, so the
 * fields show its result and not the raw input.
 */
function CaratRange({ draft, onChange }: Omit<GroupsProps, 'counts'>) {
  return (
    <HStack gap={10}>
      <View style={styles.bound}>
        <Field
          accessibilityLabel="Minimum carat"
          placeholder="Min"
          inputMode="decimal"
          value={draft.diaMin}
          onChangeText={(text) => onChange({ diaMin: typedDecimal(text) })}
        />
      </View>
      <Text variant="body" tone="sub">
        —
      </Text>
      <View style={styles.bound}>
        <Field
          accessibilityLabel="Maximum carat"
          placeholder="Max"
          inputMode="decimal"
          value={draft.diaMax}
          onChangeText={(text) => onChange({ diaMax: typedDecimal(text) })}
        />
      </View>
    </HStack>
  );
}

function FilterGroup({ title, children }: { title: string; children: ReactNode }) {
  return (
    <Group name={title} style={styles.group}>
      <Text accessibilityRole="header" aria-level={3} variant="overline" tone="sub" weight="800">
        {title}
      </Text>
      {children}
    </Group>
  );
}

const styles = StyleSheet.create({
  error: { marginBottom: 16 },
  group: { marginBottom: 20, gap: 9 },
  bound: { flex: 1, minWidth: 0 },
  applyButton: { flex: 1 },
});
