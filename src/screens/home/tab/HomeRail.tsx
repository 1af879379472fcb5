/*
 * Wraps `PieceRail` for the home tab and settles which of three things is shown: a placeholder,
 * the pieces or nothing.
 */
import { StyleSheet } from 'react-native';

import { PieceRail, type PieceRailProps } from '@/screens/catalogue';
import { PulsingSkeleton, usePulse } from '@/ui/feedback/Skeleton';
import { HStack } from '@/ui/layout/HStack';
import { SCREEN_MARGIN } from '@/ui/layout/Screen';
import { useRailCardWidth } from '@/ui/lists/Rail';
import { View } from '@/ui/View';

/** A rail of pieces, with a placeholder while it is `pending`. */
export function HomeRail({ pending, ...rail }: PieceRailProps & { pending?: boolean }) {
  // Returning null drops the top margin too, so an empty rail leaves no gap. While `pending` is
  // set the placeholder wins, even over items that are already there.
  if (!pending && !rail.items.length) return null;
  return (
    <View style={styles.rail}>
      {pending ? <RailPlaceholder /> : <PieceRail keepAll {...rail} />}
    </View>
  );
}

/** What a compact piece card adds below its square image. */
const CARD_TEXT_HEIGHT = 189;

/**
 * One pulse drives the title bar and both cards, keeping them in step. A card width of 150 gives a
 * height of 150 + 189 = 339.
 */
function RailPlaceholder() {
  const pulse = usePulse();
  const width = useRailCardWidth();
  const card = { pulse, width, height: width + CARD_TEXT_HEIGHT, radius: 14 } as const;
  return (
    <View aria-hidden style={styles.placeholder}>
      <PulsingSkeleton pulse={pulse} width={190} height={18} style={styles.title} />
      <HStack gap={12}>
        <PulsingSkeleton {...card} />
        <PulsingSkeleton {...card} />
      </HStack>
    </View>
  );
}

const styles = StyleSheet.create({
  rail: { marginTop: 22 },
  placeholder: { gap: 8, paddingLeft: SCREEN_MARGIN },
  title: { marginVertical: 7 },
});
