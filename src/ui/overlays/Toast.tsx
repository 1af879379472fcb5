import { useEffect, useState, useSyncExternalStore } from 'react';
import { AccessibilityInfo, Platform, StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { legible } from '@/theme/readableOn';

import { Animated } from '../Animated';
import { Icon } from '../Icon';
import { useBottomInset } from '../layout/insets';
import { between, useAnimated, NATIVE_DRIVER } from '../motion/useLoop';
import { Text } from '../Text';
import { View } from '../View';

interface Message {
  id: number;
  text: string;
  /** Something went well, and gets a tick. */
  good: boolean;
}

const listeners = new Set<() => void>();
let message: Message | null = null;
let timer: ReturnType<typeof setTimeout> | undefined;

function show(next: Message | null) {
  message = next;
  clearTimeout(timer);
  // Long enough to read: a word takes about a third of a second.
  if (next) timer = setTimeout(() => show(null), 2500 + next.text.length * 50);
  for (const listener of [...listeners]) listener();
}

/** Says in passing what has happened, such as "Saved"; it is shown above all, and read out. */
export function showToast(text: string, { good = false } = {}) {
  show({ id: (message?.id ?? 0) + 1, text, good });
  if (Platform.OS !== 'web') AccessibilityInfo.announceForAccessibility(text);
}

/** Dialogs have a host of their own, since nothing outside them can lie above; the newest one shows. */
let hosts: object[] = [];

function useMessage(): Message | null {
  const [host] = useState(() => ({}));
  useEffect(() => {
    hosts = [...hosts, host];
    return () => {
      hosts = hosts.filter((each) => each !== host);
    };
  }, [host]);
  return useSyncExternalStore(
    subscribe,
    () => (hosts.at(-1) === host ? message : null),
    () => null,
  );
}

function subscribe(listener: () => void) {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

/** Where toasts appear; the page stack and every dialog have one. */
export function ToastHost() {
  const current = useMessage();
  return (
    <View aria-live="polite" role="status" style={styles.host}>
      {current && <Toast key={current.id} {...current} />}
    </View>
  );
}

function Toast({ text, good }: Message) {
  const look = useStyles(makeStyles);
  const { ink } = useTheme();
  const bottom = useBottomInset();
  const shown = useAnimated(0);
  useEffect(() => {
    Animated.timing(shown, { toValue: 1, duration: 180, useNativeDriver: NATIVE_DRIVER }).start();
  }, [shown]);
  const rising = { opacity: shown, transform: [{ translateY: between(shown, 12, 0) }] };
  return (
    <Animated.View style={[look.toast, { marginBottom: bottom + 88 }, rising]}>
      {good ? <Icon name="checkmark-circle" size={20} color={legible('#34d399', ink)} /> : null}
      <Text style={look.text}>{text}</Text>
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
      fontSize: 14,
      lineHeight: 20,
      fontWeight: '600',
      textAlign: 'center',
    },
  });
