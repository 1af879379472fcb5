/*
 * Draws a round button with a pale halo inside a draggable container and passes a press on to the
 * caller, which decides what opens.
 */
import { StyleSheet } from 'react-native';

import { useAccent, useTheme } from '@/theme/current';
import { DraggableFab } from '@/ui/buttons/DraggableFab';
import { Icon } from '@/ui/Icon';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { Disc } from '../kit/Disc';

/**
 * Used for the drag container, the disc and the halo's corners, which have to change together.
 */
const SIZE = 38;

/** The draggable bubble that opens the assistant sheet. */
export function AssistantFab({ bottom, onPress }: { bottom: number; onPress: () => void }) {
  const { onPrimary } = useTheme();
  const { lite } = useAccent();
  return (
    <DraggableFab storageKey="qv_fab_assistant" size={SIZE} style={[styles.anchor, { bottom }]}>
      <View style={[styles.halo, { backgroundColor: lite }]} />
      <Touchable accessibilityLabel="Shopping Assistant" hitSlop={5} onPress={onPress}>
        <Disc size={SIZE}>
          <Icon name="chatbubbles" size={17} color={onPrimary} />
          <Icon name="sparkles" size={8} color={onPrimary} style={styles.sparkle} />
        </Disc>
      </Touchable>
    </DraggableFab>
  );
}

/**
 * The margin of -5 makes the halo 48 across around the 38 disc. Its radius of 38 is more than half
 * of that, so it stays a circle.
 */
const styles = StyleSheet.create({
  anchor: { position: 'absolute', right: 18 },
  halo: { ...StyleSheet.absoluteFill, margin: -5, borderRadius: SIZE, opacity: 0.3 },
  sparkle: { position: 'absolute', top: 5, right: 6 },
});
