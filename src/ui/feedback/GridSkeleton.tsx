/*
 * Draws pulsing placeholder cards while products load, as a grid or as a single card of a given
 * width. Each exported component creates one pulse and hands it down, so the blocks of a grid fade
 * in step.
 */
import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useStyles } from '@/theme/current';

import { PulsingSkeleton, usePulse, type Pulse } from './Skeleton';
import { HStack } from '../layout/HStack';
import { View } from '../View';

interface GridSkeletonProps {
  cols?: number;
  count?: number;
  gap?: number;
  pad?: number;
}

/** Loading placeholder for a product grid. */
export function GridSkeleton({ cols = 2, count = 6, gap = 12, pad = 16 }: GridSkeletonProps) {
  const pulse = usePulse();
  // Zero or a non-number becomes 2, fractions round down, and the result is at least 1, which
  // keeps the division below valid.
  const columns = Math.max(1, Math.floor(Number(cols) || 2));
  // Five items in two columns need 3 rows. The sixth cell has index 2 * 2 + 1 = 5, so it stays
  // empty but still takes up its half of the row.
  const rows = Array.from({ length: Math.ceil(count / columns) }, (_, row) => row);
  const columnIndexes = Array.from({ length: columns }, (_, column) => column);
  return (
    <View aria-hidden style={{ gap, paddingTop: pad, paddingHorizontal: pad }}>
      {rows.map((row) => (
        <HStack key={row} gap={gap} align="stretch">
          {columnIndexes.map((column) => (
            <View key={column} style={styles.cell}>
              {row * columns + column < count ? <CardPlaceholder pulse={pulse} /> : null}
            </View>
          ))}
        </HStack>
      ))}
    </View>
  );
}

export function ProductCardSkeleton({ w = 150 }: { w?: number }) {
  const pulse = usePulse();
  return (
    <View aria-hidden style={{ width: w }}>
      <CardPlaceholder pulse={pulse} />
    </View>
  );
}

function CardPlaceholder({ pulse }: { pulse: Pulse }) {
  const themed = useStyles(makeStyles);
  // The automatic height lets the aspect ratio of 1 make the image block square at any card width.
  return (
    <View style={themed.card}>
      <PulsingSkeleton pulse={pulse} height="auto" radius={0} style={styles.image} />
      <View style={styles.lines}>
        <PulsingSkeleton pulse={pulse} width="82%" height={11} />
        <PulsingSkeleton pulse={pulse} width="50%" height={11} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  cell: { flex: 1, minWidth: 0 },
  image: { aspectRatio: 1 },
  lines: { padding: 10, gap: 8 },
});

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    card: {
      overflow: 'hidden',
      borderWidth: 1,
      borderRadius: 14,
      borderColor: t.line,
      backgroundColor: t.card,
    },
  });
