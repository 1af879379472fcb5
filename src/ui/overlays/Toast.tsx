/*
 * Keeps at most one brief message in a module-level store and draws it at the bottom of the newest
 * mounted host. showToast puts a message in the store through show, which also starts the timer
 * that empties it again. Each ToastHost registers itself in a second store while it is mounted,
 * and just the last one registered draws the message, so a modal's host takes over from the one
 * beneath and hands back on unmounting.
 */
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';

import { translatePhrase } from '@/i18n/phrases';
import { createStore, useStore } from '@/lib/store';
import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { legible } from '@/theme/readableOn';

import { NotifyToast } from './NotifyToast';
import { announce } from '../a11y/announce';
import { Animated } from '../Animated';
import { Icon } from '../Icon';
import { useKeyboardInset } from '../keyboard';
import { useBottomInset } from '../layout/insets';
import { between, useAnimatedValue, NATIVE_DRIVER } from '../motion/useLoop';
import { Text } from '../Text';
import { View } from '../View';

interface Message {
  id: number;
  text: string;
  /** Shows a check mark. */
  success: boolean;
}

const message = createStore<Message | null>(null);
let timer: ReturnType<typeof setTimeout> | undefined;

/**
 * Clearing the old timer keeps a replaced message's timeout from removing its successor early;
 * with null no new timer follows. "Saved" has 5 characters, so by default it stays 2500 + 5 * 50 =
 * 2750 ms.
 */
function show(next: Message | null, duration?: number) {
  message.set(next);
  clearTimeout(timer);
  // Longer messages stay longer: about a third of a second per word.
  if (next) timer = setTimeout(() => show(null), duration ?? 2500 + next.text.length * 50);
}

/** Shows a brief message such as "Saved" and announces it to screen readers. */
export function showToast(
  text: string,
  { success = false, duration }: { success?: boolean; duration?: number } = {},
) {
  // The new id becomes the Toast's key, so even the same text shown twice mounts afresh and plays
  // its entrance again. Counting restarts at 1 once the store is empty.
  show({ id: (message.get()?.id ?? 0) + 1, text, success }, duration);
  announce(translatePhrase(text));
}

/** Each modal has its own, since nothing outside can cover it; the newest host shows the toasts. */
const hosts = createStore<object[]>([]);

function useIsNewestHost(): boolean {
  const [host] = useState(() => ({}));
  useEffect(() => {
    hosts.set([...hosts.get(), host]);
    // Removed by identity, so hosts can unmount in any order.
    return () => hosts.set(hosts.get().filter((each) => each !== host));
  }, [host]);
  // False on the first render, as the effect registers the host only afterwards.
  return useStore(hosts).at(-1) === host;
}

/** Renders toasts and notifications. The navigation stack and every modal have one. */
export function ToastHost() {
  const current = useStore(message);
  const isNewest = useIsNewestHost();
  return (
    <>
      <View role="status" style={styles.host}>
        {isNewest && current && <Toast key={current.id} {...current} />}
      </View>
      {isNewest && <NotifyToast />}
    </>
  );
}

function Toast({ text, success }: Message) {
  const themed = useStyles(makeStyles);
  const { ink } = useTheme();
  // The larger inset, not their sum: 34 and 300 give a margin of 300 + 88 = 388.
  const bottom = Math.max(useBottomInset(), useKeyboardInset());
  const progress = useAnimatedValue(0);
  useEffect(() => {
    Animated.timing(progress, {
      toValue: 1,
      duration: 180,
      useNativeDriver: NATIVE_DRIVER,
    }).start();
  }, [progress]);
  const entranceStyle = {
    opacity: progress,
    transform: [{ translateY: between(progress, 12, 0) }],
  };
  return (
    <Animated.View style={[themed.toast, { marginBottom: bottom + 88 }, entranceStyle]}>
      {success ? <Icon name="checkmark-circle" size={20} color={legible('#34d399', ink)} /> : null}
      <Text variant="body" weight="600" style={themed.text}>
        {text}
      </Text>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  host: {
    ...StyleSheet.absoluteFill,
    pointerEvents: 'none',
    justifyContent: 'flex-end',
    alignItems: 'center',
    paddingHorizontal: 20,
  },
});

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    toast: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 9,
      maxWidth: 480,
      paddingHorizontal: 18,
      paddingVertical: 13,
      borderRadius: 14,
      backgroundColor: t.ink,
      boxShadow: '0 6px 20px rgba(0,0,0,0.25)',
    },
    text: {
      flexShrink: 1,
      color: t.bg,
      textAlign: 'center',
    },
  });
