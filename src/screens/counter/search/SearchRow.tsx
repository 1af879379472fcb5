import { StyleSheet } from 'react-native';

import { useStoreSlice } from '@/lib/store';
import { allowScanning } from '@/screens/scanning';
import { useTheme } from '@/theme/current';
import { IconButton } from '@/ui/buttons/IconButton';
import { Field } from '@/ui/forms/Field';
import { CountBadge } from '@/ui/layout/Badge';
import { HStack } from '@/ui/layout/HStack';
import { View } from '@/ui/View';

import { filterCount } from './searchStore';
import { useCounter, useIsRegister } from '../counter';

const PLACEHOLDER = 'Scan / type code, certificate, design, name…';

interface SearchRowProps {
  autoFocus: boolean;
  onFocus: () => void;
  onBlur: () => void;
  onSubmitted: () => void;
}

export function SearchRow({ onSubmitted, ...focusProps }: SearchRowProps) {
  const isRegister = useIsRegister();
  const { gold, faint } = useTheme();
  const { search, submissions, selection, sheets } = useCounter();
  const text = useStoreSlice(search.state, (state) => state.text);
  const activeFilters = useStoreSlice(search.state, ({ filters }) => filterCount(filters));
  const lookedUp = useStoreSlice(selection.state, ({ waiting }) => waiting.at(-1)?.code);
  const openScanner = async () => {
    const scanner = await allowScanning('Allow camera access to scan jewellery tags / QR codes.');
    sheets.patch({ scanner });
  };

  return (
    <HStack gap={8}>
      <View style={styles.box}>
        <Field
          icon="search-outline"
          // A submitted code has left the box, but can be read there until it was looked up. As it has
          // a digit, it isn't sent for translation.
          placeholder={lookedUp || PLACEHOLDER}
          accessibilityLabel={PLACEHOLDER}
          returnKeyType="search"
          value={text}
          onChange={({ nativeEvent, timeStamp }) => submissions.type(nativeEvent.text, timeStamp)}
          onSubmitEditing={({ timeStamp }) => {
            onSubmitted();
            void submissions.submit(timeStamp);
          }}
          // Keeps the focus, because a hand scanner types the next code into the box.
          submitBehavior="submit"
          blurOnSubmit={false}
          {...focusProps}
          right={
            <HStack style={styles.buttons}>
              {text ? (
                <IconButton
                  icon="close-circle"
                  label="Clear search"
                  size={36}
                  iconSize={20}
                  color={faint}
                  onPress={() => search.setText('')}
                />
              ) : null}
              <IconButton
                icon="qr-code-outline"
                label="Scan a tag"
                color={gold}
                onPress={openScanner}
              />
            </HStack>
          }
        />
      </View>
      {isRegister && (
        <View>
          <IconButton
            icon="options-outline"
            label="Filters"
            variant="raised"
            size={50}
            color={gold}
            onPress={() => sheets.patch({ filters: true })}
          />
          <CountBadge count={activeFilters} style={styles.badge} />
        </View>
      )}
    </HStack>
  );
}

const styles = StyleSheet.create({
  box: { flex: 1 },
  buttons: { marginVertical: -8, marginRight: -10 },
  badge: { top: 0, pointerEvents: 'none' },
});
