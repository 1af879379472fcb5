/*
 * Shows a small underlined text as a touch target at least 48 high, so it stays easy to hit.
 */
import { StyleSheet } from 'react-native';

import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';

interface RemoveLinkProps {
  title: string;
  disabled?: boolean;
  /**
   * Typed `unknown` so that asynchronous handlers fit as well; whatever they return goes back to
   * `Touchable`.
   */
  onPress: () => unknown;
}

/** Removes an enrolment that may belong to the device's previous user. */
export function RemoveLink({ title, disabled, onPress }: RemoveLinkProps) {
  return (
    <Touchable disabled={disabled} onPress={onPress} style={styles.link}>
      <Text variant="small" tone="sub" style={styles.title}>
        {title}
      </Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  link: { minHeight: 48, justifyContent: 'center', marginTop: 4 },
  title: { textAlign: 'center', textDecorationLine: 'underline' },
});
