import { StyleSheet } from 'react-native';

import { Text } from '@/ui/Text';

/** A small heading above a group of rows or chips. */
export function Caption({ children }: { children: string }) {
  return (
    <Text
      accessibilityRole="header"
      variant="caption"
      tone="sub"
      weight="700"
      style={styles.caption}
    >
      {children}
    </Text>
  );
}

const styles = StyleSheet.create({ caption: { marginTop: 10, letterSpacing: 0.8 } });
