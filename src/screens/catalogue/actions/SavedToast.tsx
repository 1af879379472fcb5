/*
 * Displays whatever message the `toast` store holds and empties that store again after 2.2
 * seconds. Other code writes the message; this component only reads it, clears it, or follows its
 * link. The link sets a second store, `opensSaved`, and then switches the tab.
 */
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';

import { opensSaved } from '@/context/shopping/savedView';
import { useStore, type Store } from '@/lib/store';
import { Icon } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { useTabSwitch } from '@/ui/navigation/tabSwitch';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import type { SavedMessage } from './pieceActions';

const DURATION_MS = 2200;

interface SavedToastProps {
  toast: Store<SavedMessage | null>;
  /** The distance from the bottom of the screen. */
  bottom: number;
}

/** Confirms a tap on a heart and links to the wishlist. */
export function SavedToast({ toast, bottom }: SavedToastProps) {
  const switchTab = useTabSwitch();
  const message = useStore(toast);
  // The timer belongs to one message object. When another message replaces it, or the component
  // unmounts, the cleanup cancels the old timer, which would otherwise cut the newer message
  // short.
  useEffect(() => {
    if (!message) return;
    const timer = setTimeout(() => toast.set(null), DURATION_MS);
    return () => clearTimeout(timer);
  }, [message, toast]);

  // The flag is set before the tab switch, so it is already true when the wishlist tab comes up.
  const openWishlist = () => {
    toast.set(null);
    opensSaved.set(true);
    switchTab('wishlist');
  };
  // The outer view stays mounted without a message, because screen readers announce changes inside
  // a live region that already exists. Its `box-none` style lets touches beside the toast reach
  // the list.
  return (
    <View aria-live="polite" role="status" style={[styles.container, { bottom }]}>
      {message ? (
        <HStack gap={9} style={styles.toast}>
          <Icon name={message.icon} size={17} color="#ffffff" />
          <Text variant="body" weight="600" style={styles.text}>
            {message.text}
          </Text>
          {message.linksToWishlist ? (
            <Touchable hitSlop={{ top: 4, bottom: 4 }} onPress={openWishlist} style={styles.action}>
              <Text variant="body" weight="700" style={styles.actionText}>
                View
              </Text>
            </Touchable>
          ) : null}
        </HStack>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  container: {
    position: 'absolute',
    left: 16,
    right: 16,
    alignItems: 'center',
    pointerEvents: 'box-none',
  },
  toast: {
    maxWidth: '100%',
    minHeight: 44,
    paddingHorizontal: 18,
    borderRadius: 22,
    backgroundColor: '#1c1a17',
    boxShadow: '0 6px 20px rgba(0,0,0,0.28)',
  },
  text: { flexShrink: 1, color: '#ffffff' },
  action: { justifyContent: 'center', minHeight: 40, marginRight: -10, paddingHorizontal: 10 },
  actionText: { color: '#f3d68f' },
});
