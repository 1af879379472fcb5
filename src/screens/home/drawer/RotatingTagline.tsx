import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';

import { useAccent } from '@/theme/current';
import { Animated } from '@/ui/Animated';
import { Icon } from '@/ui/Icon';
import { NATIVE_DRIVER, useAnimatedValue, useCanAnimate } from '@/ui/motion/useLoop';
import { Text } from '@/ui/Text';

const TAGLINES = [
  'Build Your AI Chat',
  'Build Your Bots',
  'Build Your Storefront',
  'Build Your Mobile App',
  'Build Your AI Agents',
  'Automate Your Business',
];

export function RotatingTagline({ color }: { color: string }) {
  const { gold } = useAccent();
  const [index, setIndex] = useState(0);
  const opacity = useAnimatedValue(1);
  const canAnimate = useCanAnimate();
  useEffect(() => {
    if (!canAnimate) return;
    const fade = (toValue: number) =>
      Animated.timing(opacity, { toValue, duration: 320, useNativeDriver: NATIVE_DRIVER });
    const timer = setInterval(() => {
      fade(0).start(({ finished }) => {
        if (!finished) return;
        setIndex((current) => (current + 1) % TAGLINES.length);
        fade(1).start();
      });
    }, 2200);
    return () => {
      clearInterval(timer);
      opacity.stopAnimation();
      opacity.setValue(1);
    };
  }, [opacity, canAnimate]);
  return (
    <Animated.View style={[styles.line, { opacity }]}>
      <Icon name="sparkles" size={9} color={gold} />
      <Text numberOfLines={1} maxFontSizeMultiplier={1} style={[styles.text, { color }]}>
        {TAGLINES[index]}
      </Text>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 3 },
  text: { flexShrink: 1, fontSize: 10, lineHeight: 15, fontWeight: '600' },
});
