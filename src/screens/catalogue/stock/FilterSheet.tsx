import { useState, type ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useStyles } from '@/theme/current';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { Chips } from '@/ui/forms/Chip';
import { Field } from '@/ui/forms/Field';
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
  type Allowed,
  type Counts,
  type StockFilters,
} from './filters';
import { useLiveCounts } from './useLiveCounts';

interface FilterSheetProps {
  visible: boolean;
  /** The filters in force. The sheet works on a copy of them. */
  f: StockFilters;
  base: FacetBase | null;
  allowed: Allowed;
  /** The search that the counts are for. */
  query: string;
  onClose: () => void;
  onApply: (filters: StockFilters) => void;
}

export function FilterSheet(props: FilterSheetProps) {
  const { visible, f, base, allowed, query, onClose, onApply } = props;
  const styles = useStyles(makeStyles);
  const [draft, setDraft] = useState(f);
  const [wasOpen, setOpen] = useState(visible);
  if (visible !== wasOpen) {
    setOpen(visible);
    if (visible) setDraft(f);
  }
  const live = useLiveCounts(visible, query, draft, base, allowed);
  const change = (part: Partial<StockFilters>) => setDraft({ ...draft, ...part });
  return (
    <Sheet
      visible={visible}
      title="Filters"
      onClose={onClose}
      footer={
        <View style={styles.buttons}>
          <ActionButton
            title="Clear all"
            variant="outline"
            onPress={() => setDraft(DEFAULT_STOCK_FILTERS)}
          />
          <ActionButton
            title={showLabel(live?.total)}
            onPress={() => onApply(draft)}
            style={styles.show}
          />
        </View>
      }
    >
      {base ? null : <Text style={styles.note}>Loading filter options…</Text>}
      <OptionGroups counts={{ base, live }} draft={draft} change={change} />
      <FixedGroups counts={{ base, live }} allowed={allowed} draft={draft} change={change} />
    </Sheet>
  );
}

interface GroupsProps {
  counts: Counts;
  draft: StockFilters;
  change: (part: Partial<StockFilters>) => void;
}

/** What the portal has: categories, collections, metals … */
function OptionGroups({ counts, draft, change }: GroupsProps) {
  return OPTION_GROUPS.map(({ field, group, title }) => {
    const items = optionChips(counts, group, draft[field]);
    if (!items.length) return null;
    return (
      <Group key={field} title={title}>
        <Chips
          multi
          items={items}
          value={draft[field]}
          onChange={(keys) => change({ [field]: keys })}
        />
      </Group>
    );
  });
}

/** What can be asked of any stock. */
function FixedGroups({ counts, allowed, draft, change }: GroupsProps & { allowed: Allowed }) {
  return (
    <>
      {allowed.prices ? (
        <Group title="Price">
          <Chips
            items={priceChips(counts, draft.price)}
            value={draft.price}
            onChange={(price) => change({ price })}
          />
        </Group>
      ) : null}
      {allowed.images ? (
        <Group title="Image">
          <Chips
            items={imageChips(counts)}
            value={draft.photo}
            onChange={(photo) => change({ photo })}
          />
        </Group>
      ) : null}
      <Group title="Media">
        <Chips
          items={MEDIA_CHOICES}
          value={draft.video ? '1' : ''}
          onChange={(key) => change({ video: key === '1' })}
        />
      </Group>
      <Group title="Diamond weight (ct)">
        <CaratRange draft={draft} change={change} />
      </Group>
    </>
  );
}

function CaratRange({ draft, change }: Omit<GroupsProps, 'counts'>) {
  const styles = useStyles(makeStyles);
  const digits = (text: string) => text.replace(/[^\d.]/g, '');
  return (
    <View style={styles.range}>
      <View style={styles.bound}>
        <Field
          accessibilityLabel="Minimum carat"
          placeholder="Min"
          inputMode="decimal"
          value={draft.diaMin}
          onChangeText={(text) => change({ diaMin: digits(text) })}
        />
      </View>
      <Text style={styles.note}>—</Text>
      <View style={styles.bound}>
        <Field
          accessibilityLabel="Maximum carat"
          placeholder="Max"
          inputMode="decimal"
          value={draft.diaMax}
          onChangeText={(text) => change({ diaMax: digits(text) })}
        />
      </View>
    </View>
  );
}

function Group({ title, children }: { title: string; children: ReactNode }) {
  const styles = useStyles(makeStyles);
  return (
    <View role="group" aria-label={title} style={styles.group}>
      <Text accessibilityRole="header" aria-level={3} style={styles.title}>
        {title}
      </Text>
      {children}
    </View>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    note: { color: t.sub, fontSize: 14, lineHeight: 20 },
    group: { marginBottom: 20, gap: 9 },
    title: {
      color: t.sub,
      fontSize: 11.5,
      lineHeight: 16,
      fontWeight: '800',
      letterSpacing: 0.6,
      textTransform: 'uppercase',
    },
    range: { flexDirection: 'row', alignItems: 'center', gap: 10 },
    bound: { flex: 1, minWidth: 0 },
    buttons: { flexDirection: 'row', gap: 10 },
    show: { flex: 1 },
  });
