import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useStyles } from '@/theme/current';

import { PulsingSkeleton, usePulse, type Pulse } from './Skeleton';
import { View } from '../View';

interface GridSkeletonProps {
  cols?: number;
  count?: number;
  gap?: number;
  pad?: number;
}

/** Stands for a grid of pieces until the first ones are in. */
export function GridSkeleton({ cols = 2, count = 6, gap = 12, pad = 16 }: GridSkeletonProps) {
  const pulse = usePulse();
  const columns = Math.max(1, Math.floor(Number(cols) || 2));
  const rows = Array.from({ length: Math.ceil(count / columns) }, (_, row) => row);
  const inRow = Array.from({ length: columns }, (_, column) => column);
  return (
    <View aria-hidden style={{ gap, paddingTop: pad, paddingHorizontal: pad }}>
      {rows.map((row) => (
        <View key={row} style={[styles.row, { gap }]}>
          {inRow.map((column) => (
            <View key={column} style={styles.cell}>
              {row * columns + column < count ? <PieceCard pulse={pulse} /> : null}
            </View>
          ))}
        </View>
      ))}
    </View>
  );
}

/** Stands for the card of one piece. */
export function ProductCardSkeleton({ w = 150 }: { w?: number }) {
  const pulse = usePulse();
  return (
    <View aria-hidden style={{ width: w }}>
      <PieceCard pulse={pulse} />
    </View>
  );
}

function PieceCard({ pulse }: { pulse: Pulse }) {
  const card = useStyles(makeStyles);
  return (
    <View style={card.card}>
      <PulsingSkeleton pulse={pulse} height="auto" radius={0} style={styles.picture} />
      <View style={styles.lines}>
        <PulsingSkeleton pulse={pulse} width="82%" height={11} />
        <PulsingSkeleton pulse={pulse} width="50%" height={11} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  cell: { flex: 1, minWidth: 0 },
  picture: { aspectRatio: 1 },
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
