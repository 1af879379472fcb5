/** Components that the customer card and the generate sheet's customer block share. */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { useStore } from '@/lib/store';
import { useTheme } from '@/theme/current';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { IconButton } from '@/ui/buttons/IconButton';
import { GlowSpinner } from '@/ui/feedback/GlowSpinner';
import { InlineError } from '@/ui/feedback/InlineError';
import { Field } from '@/ui/forms/Field';
import { FormLock } from '@/ui/forms/FormLock';
import { Icon } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { Avatar } from '@/ui/media/Avatar';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { useCounter } from '../counter';

/**
 * Without `onPress` the row is plain content that can't be pressed.
 */
interface CustomerRowProps {
  name: string;
  detail: string;
  onPress?: () => void;
  /** Shows a cross with this accessibility label. */
  removeLabel?: string;
  /**
   * Has an effect only together with `removeLabel`, which decides whether the cross is there at
   * all.
   */
  onRemove?: () => void;
  /**
   * Only draws the arrow; it doesn't make the row pressable.
   */
  chevron?: boolean;
}

export function CustomerRow(props: CustomerRowProps) {
  const { name, detail, onPress, removeLabel, onRemove, chevron } = props;
  const { faint } = useTheme();
  // The name and detail are customer data, so they are marked as not to be translated. An empty
  // detail becomes null and takes up no line.
  const person = (
    <>
      <Avatar name={name} size={34} />
      <View style={styles.texts}>
        <Text variant="body" weight="700" numberOfLines={1} translate={false}>
          {name}
        </Text>
        {detail ? (
          <Text variant="caption" tone="sub" numberOfLines={1} translate={false}>
            {detail}
          </Text>
        ) : null}
      </View>
      {chevron && <Icon name="chevron-forward" size={16} color={faint} />}
    </>
  );
  // The cross sits beside the pressable area, not inside it, so removing a customer doesn't also
  // trigger the row's `onPress`.
  return (
    <HStack>
      {onPress ? (
        <Touchable onPress={onPress} style={styles.person}>
          {person}
        </Touchable>
      ) : (
        <View style={styles.person}>{person}</View>
      )}
      {removeLabel && (
        <IconButton
          icon="close"
          label={removeLabel}
          size={44}
          iconSize={18}
          color={faint}
          onPress={onRemove}
          style={styles.remove}
        />
      )}
    </HStack>
  );
}

export function Hint({ children }: { children: string }) {
  return (
    <Text variant="small" tone="sub" style={styles.hint}>
      {children}
    </Text>
  );
}

/** Shows `children` unless the customer search is under way or has failed. */
export function SearchOutcome({ children }: { children: ReactNode }) {
  const { gold } = useTheme();
  const { customers } = useCounter();
  const { isSearching, error } = useStore(customers.state);
  // This is true only for a query that isn't blank, so the children stay visible while the default
  // list loads.
  if (isSearching) {
    return (
      <HStack gap={10}>
        <GlowSpinner size="small" color={gold} />
        <Hint>Searching…</Hint>
      </HStack>
    );
  }
  // Retry goes through `refresh`, which clears the error and searches for the current query after
  // the usual pause.
  if (error) return <InlineError message={error} action="Retry" onAction={customers.refresh} />;
  return children;
}

/**
 * The typed text lives in the store, so closing the form or the panel and opening it again brings
 * the text back. Each field sends only its own value, and `editForm` merges it with the others.
 */
export function NewCustomerForm() {
  const { customers } = useCounter();
  const { form, isCreating } = useStore(customers.state);
  // While a request runs, the form is marked busy and the button as loading. Once the customer is
  // created, `createCust` sets `isAdding` to false, which removes this form wherever it is shown.
  return (
    <View style={styles.form}>
      <FormLock busy={isCreating}>
        <Field
          // The form may open below the fold; the focus scrolls it into view.
          autoFocus
          placeholder="Customer name"
          autoCapitalize="words"
          value={form.name}
          onChangeText={(name) => customers.editForm({ name })}
        />
        <Field
          placeholder="Phone"
          keyboardType="phone-pad"
          value={form.phone}
          onChangeText={(phone) => customers.editForm({ phone })}
        />
        <Field
          placeholder="Email"
          keyboardType="email-address"
          value={form.email}
          onChangeText={(email) => customers.editForm({ email })}
        />
      </FormLock>
      <ActionButton title="Create customer" loading={isCreating} onPress={customers.createCust} />
    </View>
  );
}

/**
 * `CustomerCard` sizes its list by the row height of 48 here, so change them together. A centred
 * cross of 18 in its button of 44 has 13 free on each side, and the margin of -12 brings it almost
 * to the row's edge.
 */
const styles = StyleSheet.create({
  person: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 48,
    paddingVertical: 4,
  },
  texts: { flex: 1, minWidth: 0 },
  remove: { marginRight: -12 },
  hint: { paddingVertical: 10 },
  form: { gap: 8 },
});
