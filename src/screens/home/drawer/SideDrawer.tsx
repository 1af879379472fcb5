import { useEffect, useEffectEvent, useState } from 'react';
import { Easing, StyleSheet, useWindowDimensions } from 'react-native';

import { useInsets } from '@/platform/safeArea';
import type { AppTheme } from '@/theme/build';
import { alpha } from '@/theme/colour';
import { useStyles, useTheme } from '@/theme/current';
import { Animated } from '@/ui/Animated';
import { Gradient } from '@/ui/Gradient';
import { useBottomInset, useTopInset } from '@/ui/layout/insets';
import { GlowBackdrop } from '@/ui/motion/GlowBackdrop';
import { between, NATIVE_DRIVER, useAnimatedValue } from '@/ui/motion/useLoop';
import { useIsFocused } from '@/ui/navigation/nav';
import { Backdrop } from '@/ui/overlays/Backdrop';
import { Modal } from '@/ui/overlays/Modal';

import { DrawerContent, type DrawerContentProps } from './DrawerContent';

interface SideDrawerProps extends DrawerContentProps {
  visible: boolean;
}

/** The home tab's side menu. Every choice closes it before it acts. */
export function SideDrawer(props: SideDrawerProps) {
  const [mounted, setMounted] = useState(props.visible);
  if (props.visible && !mounted) setMounted(true);
  return mounted && <Panel {...props} onClosed={() => setMounted(false)} />;
}

function Panel({ visible, onClosed, ...content }: SideDrawerProps & { onClosed: () => void }) {
  const { dark, reducedEffects } = useTheme();
  const styles = useStyles(makeStyles);
  const { left } = useInsets();
  const width = Math.min(320, useWindowDimensions().width * 0.84) + left;
  const padding = { paddingTop: useTopInset(), paddingBottom: useBottomInset(), paddingLeft: left };
  const progress = useAnimatedValue(0);
  const handleClosed = useEffectEvent(onClosed);
  useEffect(() => {
    Animated.timing(progress, {
      toValue: visible ? 1 : 0,
      duration: reducedEffects ? 0 : visible ? 280 : 220,
      easing: visible ? Easing.out(Easing.cubic) : Easing.in(Easing.cubic),
      useNativeDriver: NATIVE_DRIVER,
    }).start(({ finished }) => finished && !visible && handleClosed());
  }, [progress, visible, reducedEffects]);

  // The modal hides while another screen covers the tab, and must not flash up on the way back.
  const focused = useIsFocused();
  useEffect(() => {
    if (!focused && !visible) handleClosed();
  }, [focused, visible]);

  const slide = { transform: [{ translateX: between(progress, -width, 0) }] };
  return (
    <Modal transparent label="Menu" onRequestClose={content.onClose}>
      <Animated.View style={[styles.backdrop, { opacity: progress }]}>
        <Backdrop onPress={content.onClose} />
      </Animated.View>
      <Animated.View style={[styles.panel, padding, { width }, slide]}>
        <GlowBackdrop />
        <Gradient
          colors={dark ? ['#17140f', '#0b0a08'] : ['#fffdf8', '#f8f1e3']}
          style={styles.glass}
        />
        <DrawerContent {...content} />
      </Animated.View>
    </Modal>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    backdrop: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(28,18,8,0.55)' },
    panel: {
      flex: 1,
      overflow: 'hidden',
      borderTopRightRadius: 22,
      borderBottomRightRadius: 22,
      borderRightWidth: 1,
      borderColor: alpha(t.gold, 0.3),
      backgroundColor: t.bg,
    },
    glass: { ...StyleSheet.absoluteFill, opacity: 0.55 },
  });
