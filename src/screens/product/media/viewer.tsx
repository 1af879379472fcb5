/*
 * Gives photo viewers their common look: a top bar with a close button, and a style sheet for the
 * dark page, its title, hint and thumbnail strip. The bar keeps no state; it draws what the caller
 * passes in and reports a press through onClose.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { topInset } from '@/theme/insets';
import { IconButton } from '@/ui/buttons/IconButton';
import { View } from '@/ui/View';

/** The upper edge of a viewer: what is shown, and the way out. */
export function ViewerBar({ onClose, children }: { onClose: () => void; children: ReactNode }) {
  // The inset is asked for while rendering, so this padding stands here and not in the fixed
  // styles.
  return (
    <View style={[styles.bar, { paddingTop: topInset(6) }]}>
      {children}
      <IconButton
        icon="close"
        label="Close"
        color="#ffffff"
        size={40}
        onPress={onClose}
        style={styles.close}
      />
    </View>
  );
}

/**
 * space-between holds the content and the button at opposite ends; without any children the button
 * would move to the left. The radius of 20 is half the size of 40 given to the button, so change
 * both together.
 */
const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 16,
    paddingBottom: 6,
  },
  close: { borderRadius: 20, backgroundColor: 'rgba(255,255,255,0.14)' },
});

/** Photos are looked at in the dark, whatever the app's look. */
export const viewer = StyleSheet.create({
  page: { flex: 1, backgroundColor: 'rgba(8,6,3,0.97)' },
  middle: { flex: 1, alignItems: 'center', justifyContent: 'center' },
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
