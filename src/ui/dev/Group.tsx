import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { SectionTitle } from '../layout/Card';
import { Text } from '../Text';
import { View } from '../View';

/** One component in all its states. Groups sit side by side in a wide window. */
export function Group({ title, children }: { title: string; children: ReactNode }) {
  return (
    <View style={styles.group}>
      <SectionTitle title={title} />
      {children}
    </View>
  );
}

/** A captioned example within a group. */
export function State({ name, children }: { name: string; children: ReactNode }) {
  return (
    <View style={styles.state}>
      <Text variant="caption" tone="sub">
        {name}
      </Text>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  group: { flexGrow: 1, flexBasis: 320, minWidth: 0, gap: 14 },
  state: { gap: 6 },
});
