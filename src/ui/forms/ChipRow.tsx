import type { ReactNode } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

/** Chips in one line that scrolls sideways. `inset` is the space at both ends. */
export function ChipRow({ children, inset = 0 }: { children: ReactNode; inset?: number }) {
  return (
    <ScrollView
      horizontal
      keyboardShouldPersistTaps="handled"
      showsHorizontalScrollIndicator={false}
      style={styles.row}
      contentContainerStyle={[styles.chips, { paddingHorizontal: inset }]}
    >
      {children}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  row: { flexGrow: 0, flexShrink: 0 },
  chips: { alignItems: 'center', gap: 8 },
});
