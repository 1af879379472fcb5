import { StyleSheet } from 'react-native';

import { Text } from '../Text';

/**
 * Speaks the newest message of a conversation and shows nothing. The list itself can't be the live
 * region: it would read out old rows while it scrolls.
 */
export const LiveMessage = ({ text = '' }: { text?: string }) => (
  <Text aria-live="polite" translate={false} style={styles.hidden}>
    {text}
  </Text>
);

const styles = StyleSheet.create({
  hidden: { position: 'absolute', width: 1, height: 1, overflow: 'hidden', opacity: 0 },
});
