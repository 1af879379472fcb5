/*
 * Draws the round microphone button of the spoken conversation and shows its phase by icon, colour
 * and movement. Rings are active while listening, and bars move inside the disc while an answer is
 * spoken.
 */
import { StyleSheet } from 'react-native';

import { useAccent, useTheme } from '@/theme/current';
import { Animated } from '@/ui/Animated';
import { Icon } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { between, useLoop } from '@/ui/motion/useLoop';
import { Touchable } from '@/ui/Touchable';

import type { VoicePhase } from './voiceSession';
import { Disc } from '../kit/Disc';
import { Ripple } from '../kit/Ripple';

/**
 * Used in idle alone; in other phases the disc gets no colours and falls back to its own, with the
 * icon in onPrimary.
 */
const IDLE_COLORS = ['#f3d68f', '#c99a3f', '#7a5a1c'] as const;
const ICONS = { idle: 'mic', listening: 'mic', thinking: 'sync', speaking: 'volume-high' } as const;
const RING = { size: 150, scale: [1, 2.1], fade: [0.55, 0.2, 0.6], duration: 1800 } as const;

export function Orb({ phase, onPress }: { phase: VoicePhase; onPress: () => void }) {
  const { lite } = useAccent();
  const { onPrimary } = useTheme();
  const isIdle = phase === 'idle';
  // Both rings share these settings. The second starts 600 ms later, a third of the 1800 ms cycle,
  // so they don't cover each other.
  const ring = {
    ...RING,
    active: phase === 'listening',
    style: { borderWidth: 1.5, borderColor: lite },
  };
  return (
    <Touchable
      accessibilityLabel="Microphone"
      activeOpacity={0.85}
      onPress={onPress}
      style={styles.orb}
    >
      <Ripple {...ring} />
      <Ripple {...ring} delay={600} />
      <Disc size={96} colors={isIdle ? IDLE_COLORS : undefined}>
        <Icon name={ICONS[phase]} size={34} color={isIdle ? '#ffffff' : onPrimary} />
        {phase === 'speaking' ? <Bars /> : null}
      </Disc>
    </Touchable>
  );
}

/**
 * One loop drives all 14 bars. The remainder of index by 4 gives peaks of 1.6, 2.2, 2.8 and 3.4,
 * so a bar of 4 grows to 13.6 at most and fits the row's height of 16.
 */
function Bars() {
  const level = useLoop(420);
  return (
    <HStack gap={2} style={styles.bars}>
      {Array.from({ length: 14 }, (_, index) => (
        <Animated.View
          key={index}
          style={[
            styles.bar,
            { transform: [{ scaleY: between(level, 1, 1 + ((index % 4) + 1) * 0.6) }] },
          ]}
        />
      ))}
    </HStack>
  );
}

const styles = StyleSheet.create({
  orb: { width: 150, height: 150, alignItems: 'center', justifyContent: 'center' },
  bars: { height: 16, marginTop: 2 },
  bar: { width: 2, height: 4, borderRadius: 1, backgroundColor: '#ffffff' },
});
