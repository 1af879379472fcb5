/*
 * Lists the contact buttons it is given over a dimmed backdrop and opens the link of the one
 * pressed. It doesn't know whether it is open: it counts as open while mounted, and each way out
 * calls `onClose`, after which the caller has to stop rendering it.
 */
import { useEffect } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

import { onBackKey } from '@/platform/backKey';
import { openLink } from '@/platform/links';
import type { ContactButton } from '@/ui/contactChannels';
import { Icon } from '@/ui/Icon';
import { Reveal } from '@/ui/motion/Reveal';
import { Backdrop } from '@/ui/overlays/Backdrop';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

interface ContactChannelsProps {
  contacts: readonly ContactButton[];
  onClose: () => void;
}

/** The firm's contact channels, shown above the dock; a tap outside closes them. */
export function ContactChannels({ contacts, onClose }: ContactChannelsProps) {
  // While the list is mounted, the back key closes it. The returned unsubscriber runs on
  // unmounting; an `onClose` that changes on every render would subscribe anew each time.
  useEffect(
    () =>
      onBackKey(() => {
        onClose();
        // Marks the key as handled, so that it doesn't also leave the tab or the screen.
        return true;
      }),
    [onClose],
  );
  // The reveal order is reversed: of three contacts, the first gets index 2 and the last 0, so
  // counting starts at the row nearest the dock.
  return (
    <>
      <View aria-hidden style={styles.backdrop}>
        <Backdrop onPress={onClose} />
      </View>
      <ScrollView style={styles.list} contentContainerStyle={styles.rows}>
        {contacts.map((contact, index) => (
          <Reveal key={index} index={contacts.length - 1 - index}>
            <Touchable
              accessibilityRole="link"
              onPress={() => {
                // Closes first, without waiting for the link to open.
                onClose();
                void openLink(contact.link);
              }}
              style={styles.row}
            >
              <View style={styles.chip}>
                <Text variant="label" style={styles.label}>
                  {contact.label || contact.channel}
                </Text>
              </View>
              <View style={[styles.disc, { backgroundColor: contact.color }]}>
                <Icon name={contact.icon} size={19} color="#ffffff" />
              </View>
            </Touchable>
          </Reveal>
        ))}
      </ScrollView>
    </>
  );
}

/**
 * The list is as tall as its rows until space runs out, then shrinks and scrolls.
 */
const styles = StyleSheet.create({
  backdrop: { ...StyleSheet.absoluteFill, zIndex: -1, backgroundColor: 'rgba(0,0,0,0.35)' },
  list: { flexGrow: 0, flexShrink: 1, alignSelf: 'flex-end' },
  rows: { gap: 3, paddingLeft: 16, paddingRight: 16, paddingTop: 40, paddingBottom: 4 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: 10,
    minHeight: 48,
  },
  chip: {
    flexShrink: 1,
    paddingHorizontal: 12,
    paddingVertical: 6,
    borderRadius: 10,
    backgroundColor: '#ffffff',
  },
  label: { color: '#111827' },
  disc: {
    width: 42,
    height: 42,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 21,
  },
});
