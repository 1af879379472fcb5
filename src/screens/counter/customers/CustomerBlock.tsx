/*
 * Renders either the picked customer or the means to find one, depending on `picked` in the shared
 * customer store. Typing goes to the store's `setQuery`, and the matches come back through the
 * same state. Pressing a match calls `select`, which sets `picked` and empties the query, so the
 * next render swaps the search for the customer's row. The form for a new customer opens below the
 * results.
 */
import { StyleSheet } from 'react-native';

import { useStore } from '@/lib/store';
import { MORE_FOUND } from '@/screens/staffPieces';
import { useTheme } from '@/theme/current';
import { SearchField } from '@/ui/forms/Field';
import { Icon } from '@/ui/Icon';
import { Card } from '@/ui/layout/Card';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { contactOf } from './customer';
import { CustomerRow, Hint, NewCustomerForm, SearchOutcome } from './parts';
import { useCounter } from '../counter';

/**
 * Seven matches give six rows and the hint that there are more; exactly six give no hint.
 */
const MAX_RESULTS = 6;

/** The generate sheet's customer: the picked one, or a search and the form for a new one. */
export function CustomerBlock() {
  const { gold } = useTheme();
  const { customers } = useCounter();
  const { picked, query, results, isAdding } = useStore(customers.state);

  // Removing the customer sets `picked` to null, which brings the search back.
  if (picked) {
    return (
      <Card style={styles.picked}>
        <CustomerRow
          name={picked.name}
          detail={contactOf(picked)}
          removeLabel="Remove customer"
          onRemove={customers.unpick}
        />
      </Card>
    );
  }
  // A customer 42 without phone or email shows "#42" as the detail. The hint about finding nobody
  // needs a query that isn't blank, so an empty field with no results shows no message.
  return (
    <View style={styles.block}>
      <SearchField
        placeholder="Search name, phone, email…"
        value={query}
        onChangeText={customers.setQuery}
      />
      <View>
        <SearchOutcome>
          {results.slice(0, MAX_RESULTS).map((customer) => (
            <CustomerRow
              key={customer.id}
              name={customer.name}
              detail={contactOf(customer) || `#${customer.id}`}
              chevron
              onPress={() => customers.select(customer)}
            />
          ))}
          {results.length > MAX_RESULTS && <Hint>{MORE_FOUND}</Hint>}
          {!results.length && query.trim() !== '' && (
            <Hint>{'No customers found — try "Add New Customer" below.'}</Hint>
          )}
        </SearchOutcome>
        <Touchable
          accessibilityState={{ expanded: isAdding }}
          onPress={customers.toggleAdding}
          style={styles.add}
        >
          <Icon name="person-add-outline" size={18} color={gold} />
          <Text variant="body" tone="primary" weight="700">
            Add New Customer
          </Text>
        </Touchable>
        {isAdding && <NewCustomerForm />}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  picked: { paddingVertical: 6 },
  block: { gap: 8 },
  add: { flexDirection: 'row', alignItems: 'center', gap: 18, minHeight: 48, paddingLeft: 8 },
});
