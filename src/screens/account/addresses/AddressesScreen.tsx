import { StyleSheet } from 'react-native';

import { useSession } from '@/context/app';
import { asText } from '@/net/reading';
import { useTheme } from '@/theme/current';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { IconButton } from '@/ui/buttons/IconButton';
import { FeedbackState } from '@/ui/feedback/FeedbackState';
import { ListSkeleton } from '@/ui/feedback/ListSkeleton';
import { Badge } from '@/ui/layout/Badge';
import { Card } from '@/ui/layout/Card';
import { HStack } from '@/ui/layout/HStack';
import { Screen } from '@/ui/layout/Screen';
import { Text } from '@/ui/Text';

import { addressText, idOf, isDefault, recipientOf, type SavedAddress } from './address';
import { AddressSheet } from './AddressSheet';
import { useAddressBook } from './useAddressBook';
import { Notice, SignInNotice, SuccessLine } from '../kit/blocks';
import { userKey } from '../kit/user';

export function AddressesScreen() {
  const { user, isAuthed } = useSession();
  return <Addresses key={userKey(user)} isAuthed={isAuthed} />;
}

function Addresses({ isAuthed }: { isAuthed: boolean }) {
  const book = useAddressBook(isAuthed);
  const { list, note, open } = book;
  const add = () => open('edit');
  return (
    <Screen
      title="Saved Addresses"
      subtitle="Delivery and billing addresses"
      related="account"
      active="Addresses"
      right={
        isAuthed ? <IconButton icon="add" label="Add address" iconSize={26} onPress={add} /> : null
      }
      style={styles.content}
    >
      {note ? <SuccessLine text={note} /> : null}
      {!isAuthed ? (
        <SignInNotice icon="location-outline" text="Sign in to manage your addresses." />
      ) : list.error ? (
        <FeedbackState
          card
          error
          message="Could not load addresses."
          retryLabel="Retry addresses"
          onRetry={list.reload}
        />
      ) : !list.data ? (
        <ListSkeleton count={3} pad={0} />
      ) : list.data.length ? (
        list.data.map((address, index) => (
          <AddressCard
            key={idOf(address) ?? index}
            address={address}
            onEdit={() => open('edit', address)}
            onDelete={() => open('delete', address)}
          />
        ))
      ) : (
        <Notice icon={{ name: 'location-outline' }} text="No saved addresses yet.">
          <ActionButton title="Add Address" onPress={add} />
        </Notice>
      )}
      <AddressSheet book={book} />
    </Screen>
  );
}

interface AddressCardProps {
  address: SavedAddress;
  onEdit: () => void;
  onDelete: () => void;
}

function AddressCard({ address, onEdit, onDelete }: AddressCardProps) {
  const { primary, danger, success } = useTheme();
  const name = asText(address.first_name);
  const phone = asText(address.phone);
  return (
    <Card style={styles.card}>
      <HStack style={styles.header}>
        <HStack wrap gap={6} style={styles.badges}>
          <Badge text={address.address_type === 'billing' ? 'Billing' : 'Shipping'} />
          {isDefault(address) ? <Badge text="Default" color={success} /> : null}
        </HStack>
        <IconButton
          icon="create-outline"
          label={`Edit address for ${name}`}
          iconSize={20}
          color={primary}
          onPress={onEdit}
        />
        <IconButton
          icon="trash-outline"
          label={`Delete address for ${name}`}
          iconSize={20}
          color={danger}
          onPress={onDelete}
        />
      </HStack>
      <Text variant="subheading" translate={false}>
        {recipientOf(address)}
      </Text>
      <Text variant="body" tone="sub" translate={false}>
        {addressText(address)}
      </Text>
      {phone ? (
        <Text variant="small" tone="sub" translate={false}>
          {phone}
        </Text>
      ) : null}
    </Card>
  );
}

const styles = StyleSheet.create({
  content: { gap: 12 },
  card: { gap: 3, padding: 16, paddingTop: 4 },
  header: { marginRight: -12, marginBottom: -4 },
  badges: { flex: 1 },
});
