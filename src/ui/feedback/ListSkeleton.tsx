/*
 * Fills the place of a list with card-shaped rows, each with a square, two lines and a pill, and
 * hides them all from screen readers.
 */
import { StyleSheet } from 'react-native';

import { PulsingSkeleton, usePulse } from './Skeleton';
import { Card } from '../layout/Card';
import { View } from '../View';

/** Loading placeholder for a list. */
export function ListSkeleton({ count = 5, pad = 16 }: { count?: number; pad?: number }) {
  // Called once here and passed to each block, so they share one animation. `Skeleton` calls it
  // for itself: 5 rows of 4 blocks would make 20 calls.
  const pulse = usePulse();
  return (
    <View aria-hidden style={{ gap: 12, paddingTop: pad, paddingHorizontal: pad }}>
      {Array.from({ length: count }, (_, row) => (
        <Card key={row} style={styles.row}>
          <PulsingSkeleton pulse={pulse} width={54} height={54} radius={12} />
          <View style={styles.lines}>
            <PulsingSkeleton pulse={pulse} width="60%" height={12} />
            <PulsingSkeleton pulse={pulse} width="35%" height={11} />
          </View>
          <PulsingSkeleton pulse={pulse} width={58} height={24} radius={12} />
        </Card>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  lines: { flex: 1, gap: 8 },
});
