/*
 * Draws an order's progress as a bar, a row of stage dots and a line naming the next stage. All
 * three read the one `OrderStatus`, so they agree: for a shipped order `stage` is 3, the bar is at
 * 0.8, four of five dots are filled and the line says "Next: Delivered".
 */
import { StyleSheet } from 'react-native';

import { useAccent } from '@/theme/current';
import { ProgressBar } from '@/ui/feedback/ProgressBar';
import { HStack } from '@/ui/layout/HStack';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { STAGES, type OrderStatus } from '../status';
import { useLegible } from '../useLegible';

/**
 * A cancelled order has stage -1, `pct` 0 and no `next`, so the bar is empty, no dot is filled and
 * the last line is left out.
 */
export function ProgressRail({ status }: { status: OrderStatus }) {
  const accent = useAccent();
  const color = useLegible()(status.fg);
  return (
    <View style={styles.rail}>
      <ProgressBar
        label="Order progress"
        value={status.pct / 100}
        color={color}
        height={4}
        style={{ backgroundColor: accent.a(0.12) }}
      />
      <HStack aria-hidden align="flex-start">
        {STAGES.map(({ key, short }, stage) => {
          const isCurrent = stage === status.stage;
          // Stages up to and including the current one are filled; later ones get only a faint
          // border.
          const paint =
            stage <= status.stage
              ? { borderColor: color, backgroundColor: color }
              : { borderColor: accent.a(0.35) };
          // `paint` comes last but sets only colours, so the size from `currentDot` survives.
          return (
            <View key={key} style={styles.step}>
              <View style={[styles.dot, isCurrent && styles.currentDot, paint]} />
              <Text
                tone="sub"
                maxFontSizeMultiplier={1.15}
                style={[styles.name, isCurrent && { color, fontWeight: '700' }]}
              >
                {short}
              </Text>
            </View>
          );
        })}
      </HStack>
      {status.next ? (
        <Text variant="caption" tone="sub" style={styles.next}>
          {`Next: ${status.next.label}`}
        </Text>
      ) : null}
    </View>
  );
}

/**
 * An ordinary dot takes 8 + 2 × 1.5 = 11 in height, the same as the current dot without its
 * margin. Change them together, or the names below will no longer line up.
 */
const styles = StyleSheet.create({
  rail: { gap: 7 },
  step: { flex: 1, alignItems: 'center', gap: 3 },
  dot: { width: 8, height: 8, marginVertical: 1.5, borderWidth: 1.5, borderRadius: 6 },
  currentDot: { width: 11, height: 11, marginVertical: 0 },
  name: { fontSize: 10, lineHeight: 14, textAlign: 'center' },
  next: { textAlign: 'right' },
});
