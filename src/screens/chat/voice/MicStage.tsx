/*
 * Shows the large microphone button of the voice command screen and tells the user what the
 * current phase expects of them. The phase alone picks the label, hint and colour, and that one
 * colour tints the rings, disc, glow and heading. While listening, the button also pulses and its
 * icon turns into a stop sign. Presses are passed on as they are, so their meaning is decided by
 * the owner of the phase.
 */
import { useEffect } from 'react';
import { StyleSheet, useWindowDimensions } from 'react-native';

import { alpha, darken, lighten } from '@/theme/colour';
import { useTheme } from '@/theme/current';
import { legible } from '@/theme/readableOn';
import { Animated } from '@/ui/Animated';
import { Icon } from '@/ui/Icon';
import { Card } from '@/ui/layout/Card';
import { between, useAnimatedValue, useCanAnimate, yoyoTiming } from '@/ui/motion/useLoop';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import type { Phase } from './commandCenter';
import { Disc } from '../kit/Disc';
import { Ripple } from '../kit/Ripple';

/**
 * Keyed by Phase, so a new phase does not compile until it has an entry here. A missing colour
 * means the theme's primary, and a missing hint leaves that line blank.
 */
const PHASES: Record<Phase, { label: string; hint?: string; color?: string }> = {
  idle: { label: 'Tap mic to speak' },
  listening: {
    label: 'Listening…',
    hint: 'Speak, then tap the mic again to stop',
    color: '#ef4444',
  },
  ready: { label: 'Check & send', hint: 'Review your text, then press Send', color: '#f59e0b' },
  understanding: { label: 'Understanding…', hint: 'Working out the command', color: '#0f766e' },
  confirm: { label: 'Confirm action', hint: 'Review & confirm below', color: '#16a34a' },
  processing: { label: 'Processing…', hint: 'Running the command', color: '#0f766e' },
  done: { label: 'Command complete', hint: 'Tap mic for another command', color: '#16a34a' },
  error: { label: 'Try again', hint: 'Tap the mic to retry', color: '#dc2626' },
};

/**
 * Diameter of the disc, shared with the touch area so that both keep the same circle.
 */
const MIC = 104;
/**
 * Shared by both rings, which differ in size alone: on a window 400 wide they measure 208 and 152.
 */
const RING = { scale: [0.85, 1.45], fade: [0.5, 0.25, 0.35], duration: 2000 } as const;

/** The microphone in its rings, with the phase below it. */
export function MicStage({ phase, onPress }: { phase: Phase; onPress: () => unknown }) {
  const theme = useTheme();
  const { width } = useWindowDimensions();
  // The default applies to idle, the one phase without a colour. That is why the icon uses
  // onPrimary there and white on the fixed colours.
  const { label, hint, color = theme.primary } = PHASES[phase];
  const listening = phase === 'listening';
  const scale = usePulse(listening);
  // The fill is the same colour at 8 %, so overlapping rings stay see-through.
  const ring = { borderWidth: 1.5, borderColor: color, backgroundColor: alpha(color, 0.08) };
  return (
    <Card style={styles.card}>
      <View style={styles.stage}>
        <Ripple {...RING} size={width * 0.52} style={ring} />
        <Ripple {...RING} size={width * 0.38} style={ring} />
        <Touchable
          accessibilityLabel={listening ? 'Stop listening' : 'Speak a command'}
          activeOpacity={0.85}
          onPress={onPress}
          style={[styles.mic, theme.glow && { boxShadow: `0 6px 24px ${alpha(color, 0.45)}` }]}
        >
          <Animated.View style={{ transform: [{ scale }] }}>
            <Disc size={MIC} colors={[lighten(color, 0.4), color, darken(color, 0.3)]}>
              <View style={styles.facet} />
              <View style={[styles.facet, styles.turned]} />
              <Icon
                name={listening ? 'stop' : 'mic'}
                size={42}
                color={phase === 'idle' ? theme.onPrimary : '#ffffff'}
              />
            </Disc>
          </Animated.View>
        </Touchable>
      </View>
      <Text
        variant="heading"
        // A screen reader would speak into the recording.
        aria-live={listening ? 'off' : 'polite'}
        style={{ color: legible(color, theme.card) }}
      >
        {label}
      </Text>
      <Text variant="small" tone="sub" style={styles.hint}>
        {hint}
      </Text>
    </Card>
  );
}

/**
 * Returns a scale that swings between 1 and 1.06 while active and rests at 1 otherwise. At its
 * peak the disc of 104 measures about 110.
 */
function usePulse(active: boolean) {
  const pulse = useAnimatedValue(0);
  // The hook has to stay on the left: behind `active &&` it would be skipped in some renders,
  // which React forbids.
  const running = useCanAnimate() && active;
  useEffect(() => {
    if (!running) return;
    const loop = Animated.loop(yoyoTiming(pulse, 1300));
    loop.start();
    // Stopping leaves the value wherever the swing was, so it is set back to 0 to return the disc
    // to its normal size.
    return () => {
      loop.stop();
      pulse.setValue(0);
    };
  }, [pulse, running]);
  return between(pulse, 1, 1.06);
}

/**
 * The hint's minHeight keeps the card from changing height when idle shows no hint. The two facets
 * are equal squares, one turned by 45 degrees, which together form an eight-pointed star.
 */
const styles = StyleSheet.create({
  card: { alignItems: 'center', gap: 2, overflow: 'hidden' },
  stage: { height: 190, alignSelf: 'stretch', alignItems: 'center', justifyContent: 'center' },
  // A chosen corner shape leaves only circles of a known size round.
  mic: { width: MIC, height: MIC, borderRadius: MIC / 2 },
  facet: { position: 'absolute', width: 72, height: 72, backgroundColor: 'rgba(255,255,255,0.08)' },
  turned: { transform: [{ rotate: '45deg' }] },
  hint: { minHeight: 20, textAlign: 'center' },
});
