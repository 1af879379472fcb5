/*
 * Shows a short message at the bottom of the page after a piece is saved or unsaved, then takes it
 * away. The message lives in the `note` store: whoever sets it makes it appear, and setting null
 * hides it, whether the timer or the View button does so. The button is drawn only for a note
 * whose `go` is true.
 */
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';

import { useStore, type Store } from '@/lib/store';
import { Icon } from '@/ui/Icon';
import { useTabSwitch } from '@/ui/navigation/tabSwitch';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import type { Note } from './actions';

const SHOWN_FOR = 2200;

interface SavedNoteProps {
  note: Store<Note | null>;
  /** How far up the bar of the selected pieces reaches; 0 without one. */
  below: number;
}

/** Says what a heart did, and leads to the wishlist. */
export function SavedNote({ note, below }: SavedNoteProps) {
  const switchTab = useTabSwitch();
  const said = useStore(note);
  // Each new note reruns this, and the cleanup stops the previous timer first. A note set 2000 ms
  // after another therefore stays its full 2200 ms, not the 200 ms left of the first.
  useEffect(() => {
    if (!said) return;
    const timer = setTimeout(() => note.set(null), SHOWN_FOR);
    return () => clearTimeout(timer);
  }, [said, note]);

  const view = () => {
    note.set(null);
    switchTab('wishlist');
  };
  // The outer view stays mounted without a note, so that a screen reader already watches the live
  // region when text arrives.
  return (
    <View
      aria-live="polite"
      role="status"
      style={[styles.place, { bottom: below ? below + 12 : 150 }]}
    >
      {said ? (
        <View style={styles.note}>
          <Icon name={said.icon} size={17} color="#ffffff" />
          <Text style={styles.text}>{said.text}</Text>
          {said.go ? (
            <Touchable hitSlop={{ top: 4, bottom: 4 }} onPress={view} style={styles.action}>
              <Text style={styles.actionText}>View</Text>
            </Touchable>
          ) : null}
        </View>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  place: {
    position: 'absolute',
    left: 16,
    right: 16,
    alignItems: 'center',
    pointerEvents: 'box-none',
  },
  note: {
    maxWidth: '100%',
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 9,
    paddingHorizontal: 18,
    borderRadius: 22,
    backgroundColor: '#1c1a17',
    boxShadow: '0 6px 20px rgba(0,0,0,0.28)',
  },
  text: { flexShrink: 1, color: '#ffffff', fontSize: 14, lineHeight: 20, fontWeight: '600' },
  action: { justifyContent: 'center', minHeight: 40, marginRight: -10, paddingHorizontal: 10 },
  actionText: { color: '#f3d68f', fontSize: 14, lineHeight: 20, fontWeight: '700' },
});
