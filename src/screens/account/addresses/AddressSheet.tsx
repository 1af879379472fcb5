import { StyleSheet, type KeyboardTypeOptions } from 'react-native';

import { asText } from '@/net/reading';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { Chips } from '@/ui/forms/Chip';
import { FormMessage } from '@/ui/forms/FormMessage';
import { LabelledField } from '@/ui/forms/Labelled';
import { SwitchRow } from '@/ui/forms/SwitchRow';
import { HStack } from '@/ui/layout/HStack';
import { Sheet } from '@/ui/overlays/Sheet';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { idOf, isDefault } from './address';
import type { AddressBook } from './useAddressBook';

const TYPES = [
  ['shipping', 'Shipping'],
  ['billing', 'Billing'],
] as const;

const FIELDS: [key: string, label: string, keyboard?: KeyboardTypeOptions][] = [
  ['first_name', 'Full name'],
  ['phone', 'Phone', 'phone-pad'],
  ['address_line_1', 'Address line 1'],
  ['address_line_2', 'Address line 2 (optional)'],
  ['city', 'City'],
  ['state', 'State'],
  ['pincode', 'Pincode', 'number-pad'],
  ['country', 'Country'],
];

/** The address form, or the confirmation before deleting. */
export function AddressSheet({ book }: { book: AddressBook }) {
  const { sheet, busy, error, close, change, submit } = book;
  const { address } = sheet;
  const isDeleting = sheet.mode === 'delete';
  const type = asText(address.address_type);
  const footer = (
    <View style={styles.footer}>
      <FormMessage text={error} />
      {isDeleting ? (
        <HStack gap={10}>
          <ActionButton
            title="Cancel"
            variant="outline"
            disabled={busy}
            onPress={close}
            style={styles.half}
          />
          <ActionButton title="Delete" loading={busy} onPress={submit} style={styles.half} />
        </HStack>
      ) : (
        <ActionButton title="Save Address" loading={busy} onPress={submit} />
      )}
    </View>
  );
  return (
    <Sheet
      visible={sheet.visible}
      title={isDeleting ? 'Delete address' : idOf(address) ? 'Edit Address' : 'Add Address'}
      closeLabel="Close address dialog"
      locked={busy}
      maxHeightRatio={0.9}
      footer={footer}
      onClose={close}
      style={styles.content}
    >
      {isDeleting ? (
        <Text variant="body">Remove this saved address?</Text>
      ) : (
        <>
          <Chips<string>
            items={TYPES}
            value={type}
            onChange={(address_type) => change({ address_type })}
          />
          {FIELDS.map(([key, label, keyboard]) => (
            <LabelledField
              key={key}
              label={label}
              value={asText(address[key])}
              keyboardType={keyboard}
              autoCapitalize={keyboard ? 'none' : 'words'}
              onChangeText={(text) => change({ [key]: text })}
            />
          ))}
          <SwitchRow
            label={`Set as default ${type || 'shipping'} address`}
            value={isDefault(address)}
            onChange={(on) => change({ is_default: on ? 1 : 0 })}
          />
        </>
      )}
    </Sheet>
  );
}

const styles = StyleSheet.create({ content: { gap: 12 }, footer: { gap: 10 }, half: { flex: 1 } });
