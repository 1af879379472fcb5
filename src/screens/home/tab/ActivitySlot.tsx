import { StyleSheet } from 'react-native';

import { useSession } from '@/context/app';
import { createStore, useStore } from '@/lib/store';
import { ActivityStrip } from '@/screens/care';
import { Skeleton } from '@/ui/feedback/Skeleton';
import { SCREEN_MARGIN } from '@/ui/layout/Screen';
import { View } from '@/ui/View';

const MARGIN = 14;
const USUAL_HEIGHT = 216;

/** The height that the card had when the tab was last shown. */
const lastHeight = createStore<number | null>(null);

/** The activity card, with a placeholder while it loads. */
export function ActivitySlot() {
  const { isAdmin } = useSession();
  // Servers usually give the activity to staff only.
  const height = (useStore(lastHeight) ?? (isAdmin ? MARGIN + USUAL_HEIGHT : 0)) - MARGIN;
  return (
    <View
      style={styles.slot}
      // A covered screen has no width.
      onLayout={({ nativeEvent: { layout } }) => layout.width && lastHeight.set(layout.height)}
    >
      <ActivityStrip
        style={styles.card}
        placeholder={height > 0 && <Skeleton height={height} radius={18} style={styles.card} />}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  slot: { paddingHorizontal: SCREEN_MARGIN },
  card: { marginTop: MARGIN },
});
