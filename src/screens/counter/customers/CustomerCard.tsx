/*
 * Renders a folding card whose header, panel and footer all work on the shared customer store.
 * With the panel open, staff choose from recent customers or search results; `pickCustomer` then
 * stores the choice, closes the panel and puts the customer on the recent list. With it closed,
 * the picked customer appears as one row, and pressing that row opens the panel again. The memo
 * number and the date stay in sight in both states. Nothing here keeps state of its own, so the
 * query, tab and half-filled form outlive a closed panel.
 */
import { ScrollView, StyleSheet } from 'react-native';

import { useVisibleRecords } from '@/context/access/savedRecords';
import { useStore } from '@/lib/store';
import { MORE_FOUND } from '@/screens/staffPieces';
import { accentOnSoft } from '@/theme/accent';
import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { useTextScale } from '@/ui/displayPrefs';
import { SearchField } from '@/ui/forms/Field';
import { Icon, type IconName } from '@/ui/Icon';
import { Card } from '@/ui/layout/Card';
import { HStack } from '@/ui/layout/HStack';
import { Text } from '@/ui/Text';
import { TextInput, type TextInputProps } from '@/ui/TextInput';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { phoneAndCode, resultLine } from './customer';
import { CustomerRow, Hint, NewCustomerForm, SearchOutcome } from './parts';
import { useCounter } from '../counter';

/**
 * The register is asked for 20 customers too, so a full list may have been cut short. That is why
 * `Results` shows its hint at exactly 20, not only above it.
 */
const MAX_RESULTS = 20;

/**
 * The panel and `RecentList` both read the list through this hook, so "Clear all" and the empty
 * hint agree on whether there are records.
 */
const useRecentCustomers = () =>
  useVisibleRecords('counter', useStore(useCounter().customers.recent.list));

/** Register mode: the customer, the memo number and the date, in the counter's header. */
export function CustomerCard() {
  const { gold, faint } = useTheme();
  const styles = useStyles(makeStyles);
  const { customers } = useCounter();
  const { picked, isPanelOpen, memo, date } = useStore(customers.state);
  // The row and the open panel exclude each other. With a customer picked and the panel open, the
  // header reads "Change" instead. Removing the customer from the row leaves the panel closed, and
  // the header then asks for a selection.
  const showsPicked = picked && !isPanelOpen;

  // The memo is patched straight into the state, but the date must go through `typeDate`. That
  // also notes the day of typing, without which `refreshDate` would overwrite the typed date with
  // today's.
  return (
    <Card style={styles.card}>
      <Touchable
        accessibilityState={{ expanded: isPanelOpen }}
        hitSlop={4}
        onPress={() => customers.setPanelOpen(!isPanelOpen)}
        style={styles.head}
      >
        <Icon name="people-outline" size={18} color={gold} />
        <Text variant="overline" tone="primary">
          CUSTOMER
        </Text>
        <Text variant="small" tone="sub" numberOfLines={1} style={styles.prompt}>
          {showsPicked ? '' : picked ? 'Change' : 'Select or add a customer'}
        </Text>
        <Icon name={isPanelOpen ? 'chevron-up' : 'chevron-down'} size={16} color={faint} />
      </Touchable>
      {showsPicked && (
        <CustomerRow
          name={picked.name}
          detail={phoneAndCode(picked)}
          onPress={() => customers.setPanelOpen(true)}
          removeLabel="Remove customer"
          onRemove={customers.unpick}
        />
      )}
      {isPanelOpen && <Panel />}
      <HStack gap={12} style={styles.foot}>
        <FootField
          label="MEMO NO."
          placeholder="—"
          value={memo}
          onChangeText={(text) => customers.state.patch({ memo: text })}
        />
        <FootField
          label="DATE"
          placeholder="YYYY-MM-DD"
          value={date}
          onChangeText={customers.typeDate}
        />
      </HStack>
    </Card>
  );
}

/**
 * Mounted only while the panel is open. The query and the tab together decide which list it shows.
 */
function Panel() {
  const { danger } = useTheme();
  const styles = useStyles(makeStyles);
  const { customers } = useCounter();
  const { query, tab, isAdding } = useStore(customers.state);
  const hasRecent = useRecentCustomers().length > 0;
  // A query that isn't blank wins over the tab: with "ann" typed, the results stay even if staff
  // press Recent.
  const showsRecent = tab === 'recent' && !query.trim();
  const showTab = (next: typeof tab) => customers.state.patch({ tab: next });

  // Customer rows are at least 48 high, so a height of 168 shows three and a half of them, and 72
  // shows one and a half while the form is open.
  return (
    <View style={styles.panel}>
      <SearchField
        placeholder="Search by name, phone, email or code"
        value={query}
        onChangeText={(text) => {
          // This restarts the delayed search on each change of the text.
          customers.setQuery(text);
          // Emptying the field also leads to the "All Customers" tab, so the recent list returns
          // only when staff press its pill.
          showTab('all');
        }}
      />
      <HStack wrap gap={6}>
        <Pill label="Recent" isOn={tab === 'recent'} onPress={() => showTab('recent')} />
        <Pill label="All Customers" isOn={tab === 'all'} onPress={() => showTab('all')} />
        <Pill label="Add New" icon="person-add-outline" onPress={customers.toggleAdding} />
      </HStack>
      {showsRecent && hasRecent && (
        <Touchable hitSlop={12} onPress={() => void customers.clearRecent()} style={styles.clear}>
          <Icon name="trash-outline" size={14} color={danger} />
          <Text variant="caption" tone="danger" weight="700">
            Clear all
          </Text>
        </Touchable>
      )}
      <ScrollView
        nestedScrollEnabled
        keyboardShouldPersistTaps="handled"
        // Half a row shows that the list scrolls; a shorter list keeps the form in sight.
        style={{ maxHeight: isAdding ? 72 : 168 }}
      >
        {showsRecent ? <RecentList /> : <Results />}
      </ScrollView>
      {isAdding && <NewCustomerForm />}
    </View>
  );
}

/**
 * Pressing a row picks the customer, while its cross only takes the customer off the recent list
 * and leaves the picked one as it is.
 */
function RecentList() {
  const { customers } = useCounter();
  const recent = useRecentCustomers();
  if (!recent.length) return <Hint>No recent customers yet — search or add one.</Hint>;
  return recent.map((customer) => (
    <CustomerRow
      key={customer.id}
      name={customer.name}
      detail={phoneAndCode(customer) || '—'}
      chevron
      onPress={() => customers.pickCustomer(customer)}
      removeLabel="Remove from recent customers"
      onRemove={() => void customers.recent.removeRecent(customer.id)}
    />
  ));
}

/**
 * The store also searches with an empty query while it is watched, so rows can appear before staff
 * type. The invitation to type shows only if there are none.
 */
function Results() {
  const { customers } = useCounter();
  const { query, results } = useStore(customers.state);
  return (
    <SearchOutcome>
      {results.slice(0, MAX_RESULTS).map((customer) => (
        <CustomerRow
          key={customer.id}
          name={customer.name}
          detail={resultLine(customer)}
          chevron
          onPress={() => customers.pickCustomer(customer)}
        />
      ))}
      {results.length >= MAX_RESULTS && <Hint>{MORE_FOUND}</Hint>}
      {!results.length && (
        <Hint>
          {query.trim()
            ? 'No customers found — try "Add New" above.'
            : 'Type to search all customers.'}
        </Hint>
      )}
    </SearchOutcome>
  );
}

/**
 * "Add New" passes no `isOn`, because it opens and closes the form and isn't a tab; it never takes
 * the selected colours.
 */
interface PillProps {
  label: string;
  icon?: IconName;
  isOn?: boolean;
  onPress: () => void;
}

/** Narrower than a `Chip`, so that three fit in the card. */
function Pill({ label, icon, isOn, onPress }: PillProps) {
  const theme = useTheme();
  // The icon and label share this colour, which has to suit the pill's background: gold when on,
  // soft gold otherwise.
  const color = isOn ? theme.onPrimary : accentOnSoft(theme);
  const styles = useStyles(makeStyles);
  return (
    <Touchable
      accessibilityState={{ selected: isOn }}
      hitSlop={6}
      onPress={onPress}
      style={[styles.pill, isOn && styles.pillOn]}
    >
      {icon && <Icon name={icon} size={14} color={color} />}
      <Text variant="caption" weight="700" style={{ color }} numberOfLines={1}>
        {label}
      </Text>
    </Touchable>
  );
}

/**
 * The label doubles as the input's accessibility label. The remaining props are spread last, so a
 * caller's value replaces a default set here.
 */
function FootField({ label, ...input }: TextInputProps & { label: string }) {
  const { faint } = useTheme();
  // In large text a whole date doesn't fit beside its label.
  const isStacked = useTextScale() > 1.1;
  const styles = useStyles(makeStyles);
  // Stacked, the input is at least 32 high and its touch area reaches 16 further up, over the
  // label, which makes 48. Beside the label it is 44 high by itself. A text scale of exactly 1.1
  // still uses the row.
  return (
    <View style={[styles.footField, isStacked ? styles.footColumn : styles.footRow]}>
      <Text variant="overline" tone="sub">
        {label}
      </Text>
      <TextInput
        accessibilityLabel={label}
        autoCorrect={false}
        placeholderTextColor={faint}
        style={[styles.footInput, isStacked ? styles.belowLabel : styles.besideLabel]}
        hitSlop={isStacked ? { top: 16 } : undefined}
        {...input}
      />
    </View>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    card: { paddingVertical: 0 },
    head: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 40 },
    prompt: { flex: 1, textAlign: 'right' },
    panel: { gap: t.spacing.sm },
    pill: {
      flexGrow: 1,
      flexShrink: 1,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      gap: 5,
      minHeight: 36,
      paddingHorizontal: 8,
      borderRadius: t.radii.pill,
      backgroundColor: t.goldSoft,
    },
    pillOn: { backgroundColor: t.gold },
    clear: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-end', gap: 4 },
    foot: { marginTop: 6, borderTopWidth: t.borderWidth, borderTopColor: t.line },
    footField: { flex: 1 },
    footColumn: { paddingTop: 6 },
    footRow: { flexDirection: 'row', alignItems: 'center', gap: 8 },
    footInput: { minWidth: 0, padding: 0, color: t.ink, fontSize: 14 },
    besideLabel: { flex: 1, minHeight: 44 },
    belowLabel: { minHeight: 32 },
  });
