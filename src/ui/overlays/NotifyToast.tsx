import { useEffect, useState } from 'react';
import { Easing, StyleSheet } from 'react-native';

import { onNotify } from '@/context/notifications/notificationBus';
import { routePushTap } from '@/context/notifications/push';
import type { NotifyItem } from '@/context/notifications/types';
import { onSession } from '@/context/session/events';
import { createStore, useStore } from '@/lib/store';
import { joinPresent } from '@/lib/text';
import { alpha } from '@/theme/colour';
import { useTheme } from '@/theme/current';
import { legible } from '@/theme/readableOn';

import { announce } from '../a11y/announce';
import { Animated } from '../Animated';
import { IconButton } from '../buttons/IconButton';
import { Icon } from '../Icon';
import { useKeyboardInset } from '../keyboard';
import { HStack } from '../layout/HStack';
import { useBottomInset } from '../layout/insets';
import { between, NATIVE_DRIVER } from '../motion/useLoop';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { View } from '../View';

const DISPLAY_MS = 10_000;

const current = createStore<NotifyItem | null>(null);

/** Shows the notifications that arrive while the app is in the foreground, in the toast host. */
export function useNotifyToasts() {
  useEffect(() => {
    const show = (notification: NotifyItem) => {
      current.set(notification);
      announce(joinPresent('. ', notification.title, notification.body));
    };
    const hide = () => current.set(null);
    const unsubscribes = [onNotify(show), onSession('end', hide)];
    return () => {
      unsubscribes.forEach((unsubscribe) => unsubscribe());
      hide();
    };
  }, []);
}

/** The newest notification; a tap opens its screen. */
export function NotifyToast() {
  const notification = useStore(current);
  return notification && <Notification key={notification.id} notification={notification} />;
}

function Notification({ notification }: { notification: NotifyItem }) {
  const [animation] = useState(() =>
    // A newer notification stays.
    createToastAnimation(() => current.get() === notification && current.set(null)),
  );
  const bottom = Math.max(useBottomInset(8), useKeyboardInset());
  const theme = useTheme();
  useEffect(() => {
    animation.show();
    return animation.cancel;
  }, [animation]);

  const accent = legible(theme.primary, BACKGROUND);
  const open = () => {
    animation.hide();
    routePushTap(notification.screen, notification.data);
  };
  const entranceStyle = {
    opacity: animation.entrance,
    transform: [{ translateY: between(animation.entrance, 90, 0) }],
  };
  return (
    <Animated.View style={[styles.container, { bottom: bottom + 10 }, entranceStyle]}>
      <HStack role="alert" style={styles.card}>
        <Touchable activeOpacity={0.9} onPress={open} style={styles.notification}>
          <View style={[styles.badge, { backgroundColor: alpha(accent, 0.18) }]}>
            <Icon name="notifications" size={17} color={accent} />
          </View>
          <View style={styles.content}>
            <Text
              variant="body"
              weight="700"
              numberOfLines={1}
              translate={false}
              style={styles.title}
            >
              {notification.title}
            </Text>
            {notification.body ? (
              <Text variant="caption" numberOfLines={2} translate={false} style={styles.body}>
                {notification.body}
              </Text>
            ) : null}
          </View>
        </Touchable>
        <IconButton
          icon="close"
          label="Close"
          iconSize={18}
          color="rgba(255,255,255,0.75)"
          onPress={animation.hide}
        />
        <Animated.View
          style={[
            styles.progress,
            { backgroundColor: accent, transform: [{ scaleX: animation.remaining }] },
          ]}
        />
      </HStack>
    </Animated.View>
  );
}

/** Drives the entrance, the countdown bar and the exit. */
function createToastAnimation(onHidden: () => unknown) {
  const entrance = new Animated.Value(0);
  const remaining = new Animated.Value(1);
  let timer: ReturnType<typeof setTimeout> | undefined;

  const cancel = () => {
    clearTimeout(timer);
    remaining.stopAnimation();
  };
  const hide = () => {
    cancel();
    Animated.timing(entrance, {
      toValue: 0,
      duration: 180,
      easing: Easing.in(Easing.quad),
      useNativeDriver: NATIVE_DRIVER,
    }).start(onHidden); // Also if its modal closes first, or the next host would show it again.
  };
  const show = () => {
    Animated.timing(entrance, {
      toValue: 1,
      duration: 240,
      easing: Easing.out(Easing.cubic),
      useNativeDriver: NATIVE_DRIVER,
    }).start();
    Animated.timing(remaining, {
      toValue: 0,
      duration: DISPLAY_MS,
      easing: Easing.linear,
      useNativeDriver: NATIVE_DRIVER,
    }).start();
    timer = setTimeout(hide, DISPLAY_MS);
  };
  return { entrance, remaining, show, hide, cancel };
}

const BACKGROUND = '#15120e';

const styles = StyleSheet.create({
  container: {
    position: 'absolute',
    left: 12,
    right: 12,
    zIndex: 9999,
    elevation: 24,
    alignItems: 'center',
    pointerEvents: 'box-none',
  },
  card: {
    width: '100%',
    maxWidth: 560,
    overflow: 'hidden',
    paddingRight: 4,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.12)',
    backgroundColor: BACKGROUND,
    boxShadow: '0 10px 30px rgba(0,0,0,0.35)',
  },
  notification: {
    flex: 1,
    minWidth: 0,
    minHeight: 64,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingVertical: 12,
    paddingLeft: 14,
  },
  badge: {
    width: 36,
    height: 36,
    borderRadius: 18,
    alignItems: 'center',
    justifyContent: 'center',
  },
  content: { flex: 1, minWidth: 0 },
  title: { color: '#ffffff' },
  body: { color: 'rgba(255,255,255,0.75)' },
  progress: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    height: 2.5,
    transformOrigin: 'left',
  },
});
