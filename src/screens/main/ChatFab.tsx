/*
 * Draws a round gradient button that can be dragged and that opens the chat screen when pressed.
 * It renders nothing while the corner it sits in is taken. The caller gives its distance from the
 * bottom without the device's inset, which is added here.
 */
import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { darken, lighten } from '@/theme/colour';
import { useStyles, useTheme } from '@/theme/current';
import { DraggableFab } from '@/ui/buttons/DraggableFab';
import { Gradient } from '@/ui/Gradient';
import { Icon } from '@/ui/Icon';
import { useIsFabCornerFree } from '@/ui/layout/fabCorner';
import { useBottomInset } from '@/ui/layout/insets';
import { useNav } from '@/ui/navigation/nav';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

/**
 * Used for the draggable area, the bubble and both corner radii, so that the shadow on the anchor
 * follows the bubble's circle.
 */
const SIZE = 42;

/** The draggable bubble that opens the support chat. */
export function ChatFab({ bottom }: { bottom: number }) {
  const nav = useNav();
  const { onPrimary } = useTheme();
  const styles = useStyles(makeStyles);
  const inset = useBottomInset();
  // Hooks must run in the same order on every render, so any new one belongs above this return.
  if (!useIsFabCornerFree()) return null;
  return (
    <DraggableFab
      storageKey="qv_fab_chat"
      size={SIZE}
      style={[styles.anchor, { bottom: bottom + inset }]}
    >
      <Touchable
        accessibilityLabel="Chat with us"
        hitSlop={3}
        onPress={() => nav?.navigate('ClientChat')}
      >
        <Gradient
          colors={styles.gradient.colors}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 1 }}
          style={styles.bubble}
        >
          <Icon name="chatbubbles" size={18} color={onPrimary} />
        </Gradient>
        <View style={styles.dot} />
      </Touchable>
    </DraggableFab>
  );
}

/**
 * The gradient's colours aren't a style, so they stay outside `StyleSheet.create`, yet are rebuilt
 * with the theme like the rest. The shadow appends `59` to the accent as its alpha, about 35%,
 * which works only while `primary` is a six-digit hex colour.
 */
const makeStyles = (t: AppTheme) => ({
  gradient: {
    colors: [lighten(t.primary, 0.55), t.primary, darken(t.primary, 0.28)] as const,
  },
  ...StyleSheet.create({
    anchor: {
      position: 'absolute',
      right: 14,
      borderRadius: SIZE / 2,
      boxShadow: `0 4px 12px ${t.primary}59`,
    },
    bubble: {
      width: SIZE,
      height: SIZE,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: SIZE / 2,
    },
    dot: {
      position: 'absolute',
      top: 0,
      right: 0,
      width: 9,
      height: 9,
      borderWidth: 1.5,
      borderRadius: 5,
      borderColor: '#ffffff',
      backgroundColor: '#22c55e',
    },
  }),
});
