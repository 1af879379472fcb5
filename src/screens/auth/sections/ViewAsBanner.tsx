/*
 * Shows whose view of the app is open and ends it, either on a press or when the time is up. Both
 * ways run the same `exit`, which restores the administrator's session and then resets navigation
 * to the ERP portal.
 */
import { useEffect, useEffectEvent } from 'react';
import { StyleSheet } from 'react-native';

import { Icon } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { useBottomInset } from '@/ui/layout/insets';
import { useNav } from '@/ui/navigation/nav';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { exitViewAs, type ViewAs } from './viewAs';

export function ViewAsBanner({ viewAs }: { viewAs: ViewAs }) {
  const nav = useNav();
  const bottom = useBottomInset() + 86;
  // The argument is awaited before `reset` is called, so the portal opens only after the sessions
  // have been exchanged.
  const exit = async () => nav?.reset('ErpPortal', await exitViewAs(viewAs));

  // An effect event sees the latest `nav` without being a dependency, so a new render doesn't
  // restart the timer.
  const onTimeUp = useEffectEvent(exit);
  useEffect(() => {
    // Counts from the fixed `endsAt`, so a remount doesn't extend the visit: 10 minutes into 30,
    // it waits the remaining 20. A time already past gives a negative delay, which fires at once.
    const timer = setTimeout(() => void onTimeUp(), viewAs.endsAt - Date.now());
    // After an early exit, a timer left running would call `exit` again and end a later session.
    return () => clearTimeout(timer);
  }, [viewAs]);

  return (
    <View style={[styles.strip, { bottom }]}>
      <HStack gap={8} style={styles.pill}>
        <Icon name="eye" size={14} color="#fff" />
        <Text translate={false} numberOfLines={1} style={styles.text}>
          {`Viewing as ${viewAs.name} · read-only`}
        </Text>
        <Touchable
          accessibilityLabel="Exit view as customer"
          hitSlop={10}
          onPress={exit}
          style={styles.exit}
        >
          <Text style={styles.exitText}>Exit</Text>
        </Touchable>
      </HStack>
    </View>
  );
}

const styles = StyleSheet.create({
  strip: {
    position: 'absolute',
    left: 0,
    right: 0,
    zIndex: 9998,
    alignItems: 'center',
    pointerEvents: 'box-none',
  },
  pill: {
    maxWidth: '92%',
    padding: 6,
    paddingLeft: 14,
    borderRadius: 20,
    backgroundColor: 'rgba(15,23,42,0.92)',
  },
  text: { flexShrink: 1, color: '#fff', fontSize: 12, fontWeight: '700' },
  exit: {
    minHeight: 28,
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderRadius: 14,
    backgroundColor: '#E07820',
  },
  exitText: { color: '#fff', fontSize: 12, fontWeight: '800' },
});
