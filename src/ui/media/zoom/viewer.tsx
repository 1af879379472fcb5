/*
 * Supplies the dark frame, the top bar and the shared text and strip styles from which photo
 * viewers are put together. The frame pads the sides and bottom, while the bar takes care of the
 * top inset, so a viewer without the bar must allow for the top itself.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { IconButton } from '@/ui/buttons/IconButton';
import { HStack } from '@/ui/layout/HStack';
import { useBottomInset, useSidePadding, useTopInset } from '@/ui/layout/insets';
import { View } from '@/ui/View';

/** A viewer's dark background, with its content clear of the navigation bar. */
export function ViewerFrame({ children }: { children: ReactNode }) {
  const sides = useSidePadding();
  const paddingBottom = useBottomInset();
  // Later entries win, so the bottom inset overrides any `paddingBottom` before it.
  return <View style={[styles.root, sides, { paddingBottom }]}>{children}</View>;
}

/** A viewer's top bar, with its close button. */
export function ViewerBar({ onClose, children }: { onClose: () => void; children: ReactNode }) {
  // `useTopInset` is a hook, although it is called inside the style; keep it unconditional.
  return (
    <HStack justify="space-between" style={[styles.bar, { paddingTop: useTopInset(6) }]}>
      {children}
      <IconButton
        icon="close"
        label="Close"
        color="#ffffff"
        size={40}
        onPress={onClose}
        style={styles.close}
      />
    </HStack>
  );
}

/**
 * The close button's radius of 20 is half the size of 40 passed to it; change them together to
 * keep it round.
 */
const styles = StyleSheet.create({
  root: { flex: 1, backgroundColor: 'rgba(8,6,3,0.97)' },
  bar: { paddingHorizontal: 16, paddingBottom: 6 },
  close: { borderRadius: 20, backgroundColor: 'rgba(255,255,255,0.14)' },
});

/** Viewers are dark in every theme. */
export const viewerStyles = StyleSheet.create({
  center: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  title: { color: '#ffffff', fontSize: 15, lineHeight: 21, fontWeight: '600' },
  hint: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    padding: 12,
  },
  hintText: { color: 'rgba(255,255,255,0.8)', fontSize: 13, lineHeight: 18 },
  strip: { flexGrow: 0 },
  stripContent: {
    flexGrow: 1,
    justifyContent: 'center',
    gap: 8,
    paddingHorizontal: 16,
    paddingBottom: 24,
  },
});
