import { useEffect, useState } from 'react';
import { Easing, StyleSheet } from 'react-native';

import { onNotify } from '@/context/notifications/notificationBus';
import { routePushTap } from '@/context/notifications/push';
import type { NotifyItem } from '@/context/types';
import { alpha } from '@/theme/colour';
import { useTheme } from '@/theme/current';
import { legible } from '@/theme/readableOn';

import { Animated } from '../Animated';
import { IconButton } from '../buttons/IconButton';
import { Icon } from '../Icon';
import { useBottomInset } from '../layout/insets';
import { between, NATIVE_DRIVER } from '../motion/useLoop';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { View } from '../View';

const STAY = 10_000;

/** Shows a notice that comes in while the app is open; a touch opens the page that it is about. */
export function NotifyToast() {
  const [notice, setNotice] = useState<NotifyItem | null>(null);
  const [show] = useState(() => createShow(() => setNotice(null)));
  const bottom = useBottomInset(8);
  const theme = useTheme();

  useEffect(() => {
    const stop = onNotify((next) => {
      setNotice(next);
      show.enter();
    });
    return () => {
      stop();
      show.end();
    };
  }, [show]);

  if (!notice) return null;
  const accent = legible(theme.primary, GROUND);
  const open = () => {
    show.leave();
    routePushTap(notice.screen, notice.data);
  };
  const rising = {
    opacity: show.entrance,
    transform: [{ translateY: between(show.entrance, 90, 0) }],
  };
  return (
    <Animated.View style={[styles.place, { bottom: bottom + 10 }, rising]}>
      <View role="alert" style={styles.card}>
        <Touchable activeOpacity={0.9} onPress={open} style={styles.notice}>
          <View style={[styles.badge, { backgroundColor: alpha(accent, 0.18) }]}>
            <Icon name="notifications" size={17} color={accent} />
          </View>
          <View style={styles.texts}>
            <Text numberOfLines={1} style={styles.title}>
              {notice.title}
            </Text>
            {notice.body ? (
              <Text numberOfLines={2} style={styles.body}>
                {notice.body}
              </Text>
            ) : null}
          </View>
        </Touchable>
        <IconButton
          icon="close"
          label="Close"
          iconSize={18}
          color="rgba(255,255,255,0.75)"
          onPress={show.leave}
        />
        <Animated.View
          style={[
            styles.progress,
            { backgroundColor: accent, transform: [{ scaleX: show.remaining }] },
          ]}
        />
      </View>
    </Animated.View>
  );
}

/** The card's way in, its time on the page, and its way out. */
function createShow(onGone: () => void) {
  const entrance = new Animated.Value(0);
  const remaining = new Animated.Value(1);
  let timer: ReturnType<typeof setTimeout> | undefined;

  const end = () => {
    clearTimeout(timer);
    remaining.stopAnimation();
  };
  const leave = () => {
    end();
    Animated.timing(entrance, {
      toValue: 0,
      duration: 180,
      easing: Easing.in(Easing.quad),
      useNativeDriver: NATIVE_DRIVER,
    }).start(({ finished }) => finished && onGone());
  };
  const enter = () => {
    end();
    entrance.setValue(0);
    remaining.setValue(1);
    Animated.timing(entrance, {
      toValue: 1,
      duration: 240,
      easing: Easing.out(Easing.cubic),
      useNativeDriver: NATIVE_DRIVER,
    }).start();
    Animated.timing(remaining, {
      toValue: 0,
      duration: STAY,
      easing: Easing.linear,
      useNativeDriver: NATIVE_DRIVER,
    }).start();
    timer = setTimeout(leave, STAY);
  };
  return { entrance, remaining, enter, leave, end };
}

const GROUND = '#15120e';

const styles = StyleSheet.create({
  place: {
    position: 'absolute',
    left: 12,
    right: 12,
    zIndex: 9999,
    elevation: 24,
    alignItems: 'center',
    pointerEvents: 'box-none',
  },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    width: '100%',
    maxWidth: 560,
    overflow: 'hidden',
    paddingRight: 4,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.12)',
    backgroundColor: GROUND,
    boxShadow: '0 10px 30px rgba(0,0,0,0.35)',
  },
  notice: {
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
  texts: { flex: 1, minWidth: 0 },
  title: { color: '#ffffff', fontSize: 14, lineHeight: 20, fontWeight: '700' },
  body: { color: 'rgba(255,255,255,0.75)', fontSize: 12.5, lineHeight: 18 },
  progress: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    height: 2.5,
    transformOrigin: 'left',
  },
});
