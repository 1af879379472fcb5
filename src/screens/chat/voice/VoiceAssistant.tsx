/*
 * Shows a spoken conversation on a dark overlay: the user talks, the words heard and the answer
 * appear as lines, and the answer is read aloud. A session object owns recording, asking and
 * speaking, and the overlay renders its store and forwards taps. Each opening mounts a new overlay
 * with a new session, so nothing heard earlier is shown again. Listening starts by itself shortly
 * after opening, and closing stops whatever is running.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

import { useStore } from '@/lib/store';
import { useAccent, useTheme } from '@/theme/current';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { IconButton } from '@/ui/buttons/IconButton';
import { clip } from '@/ui/clip';
import { Gradient } from '@/ui/Gradient';
import { Icon, type IconName } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { useBottomInset, useTopInset } from '@/ui/layout/insets';
import { Modal } from '@/ui/overlays/Modal';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { Orb } from './Orb';
import { createVoiceSession, type Ask } from './voiceSession';

interface VoiceAssistantProps {
  visible: boolean;
  /**
   * Called by the close button and by the platform's own request to close, such as Android's back
   * button. The overlay stays until the parent sets `visible` to false.
   */
  onClose: () => void;
  /** Resolves to the answer, which is read aloud. */
  onAsk: Ask;
  assistantName?: string;
}

/**
 * One text for each phase, shown under the orb unless a warning takes its place.
 */
const STATES = {
  idle: 'Tap the mic to talk',
  listening: 'Listening…',
  thinking: 'Thinking…',
  speaking: 'Speaking…',
};

/** A full-screen, spoken conversation with the assistant. */
export function VoiceAssistant({ visible, ...props }: VoiceAssistantProps) {
  return (
    <Modal
      black
      transparent
      animationType="fade"
      visible={visible}
      label="Voice Assistant"
      onRequestClose={props.onClose}
    >
      {visible ? <Overlay {...props} /> : null}
    </Modal>
  );
}

/** Mounted each time the overlay opens; unmounting it stops the recording and the speech. */
function Overlay({ onClose, onAsk, assistantName = 'Ovia' }: Omit<VoiceAssistantProps, 'visible'>) {
  const { lite, gold, deep } = useAccent();
  const { onPrimary } = useTheme();
  // React calls the function itself for the first render, so the session stays the same across
  // renders; writing createVoiceSession() would build an unused one on each render.
  const [session] = useState(createVoiceSession);
  const { phase, heard, reply, warning } = useStore(session.state);
  // Reads the latest assistantName without making it a dependency. Otherwise a new name would
  // rerun the effect, whose cleanup stops the session in the middle of a conversation.
  const listen = useEffectEvent(() => void session.listen(assistantName));
  useEffect(() => {
    // Waits 350 ms before recording, so an overlay closed at once doesn't start it at all.
    const timer = setTimeout(() => listen(), 350);
    // The timer is cleared first, as a pending one would start listening again after the session
    // was stopped.
    return () => {
      clearTimeout(timer);
      session.stop();
    };
  }, [session]);

  // Serves the orb as well as the Talk and Stop buttons, so the session decides from its own phase
  // what a tap does. Mute calls session.stop instead, without a new question.
  const tap = () => session.tap(assistantName, onAsk);
  // A warning is shown in idle alone. Once a new round starts, the phase text takes over even if
  // the store still holds the old warning.
  const shownWarning = phase === 'idle' ? warning : '';
  return (
    <View
      style={[styles.root, { paddingTop: useTopInset(10), paddingBottom: useBottomInset() + 28 }]}
    >
      <HStack gap={8} style={styles.header}>
        <Icon name="sparkles" size={18} color={lite} />
        <Text variant="heading" accessibilityRole="header" translate={false} style={styles.title}>
          {`${assistantName} `}
          <Text variant="small" style={styles.muted}>
            Voice Assistant
          </Text>
        </Text>
        <IconButton icon="close" label="Close" color="#ffffff" onPress={onClose} />
      </HStack>
      <View style={styles.stage}>
        <Orb phase={phase} onPress={tap} />
        <Text
          variant="subheading"
          // Otherwise a screen reader would speak into the recording or over the answer.
          aria-live={shownWarning || phase === 'thinking' ? 'polite' : 'off'}
          style={[styles.state, !!shownWarning && styles.warning]}
        >
          {shownWarning || STATES[phase]}
        </Text>
      </View>
      <ScrollView style={styles.log} contentContainerStyle={styles.lines}>
        {heard ? <Line icon="person" text={heard} color={MUTED} /> : null}
        {reply ? <Line icon="sparkles" text={reply} color="#ffffff" /> : null}
        {heard || reply ? null : (
          <Text variant="small" style={styles.hint}>
            {'Try: "gold rings under 50k" or "anniversary gift ideas"'}
          </Text>
        )}
      </ScrollView>
      <HStack gap={12} justify="center">
        {phase === 'listening' ? (
          <ActionButton
            title="Stop"
            icon="stop"
            color="#b3261e"
            onPress={tap}
            style={styles.button}
          />
        ) : (
          <Gradient
            colors={[lite, gold, deep]}
            start={{ x: 0, y: 0 }}
            end={{ x: 1, y: 1 }}
            style={styles.button}
          >
            <ActionButton
              title="Talk"
              icon="mic"
              variant="outline"
              textColor={onPrimary}
              onPress={tap}
              style={styles.talk}
            />
          </Gradient>
        )}
        {phase === 'speaking' ? (
          <ActionButton
            title="Mute"
            icon="volume-mute"
            variant="outline"
            color={MUTED}
            textColor="#ffffff"
            onPress={session.stop}
            style={styles.button}
          />
        ) : null}
      </HStack>
    </View>
  );
}

/**
 * One side of the conversation. Translation is off, so the words appear just as they were heard or
 * answered.
 */
function Line({ icon, text, color }: { icon: IconName; text: string; color: string }) {
  return (
    <HStack gap={10} align="flex-start">
      <Icon name={icon} size={15} color={color} style={styles.lineIcon} />
      <Text variant="body" translate={false} style={[styles.line, { color }]}>
        {text}
      </Text>
    </HStack>
  );
}

/**
 * Has to stand above `styles`, which reads it while the module loads. The components further up
 * may use it because they run later, when they render.
 */
const MUTED = '#d6d0c2';

/**
 * The stage and the log share the free height three to one, and the log scrolls when an answer is
 * longer than its part. The Talk button has no border of its own because the gradient around it
 * forms its shape.
 */
const styles = StyleSheet.create({
  root: { flex: 1, ...clip, backgroundColor: 'rgba(23,18,6,0.94)' },
  header: { paddingLeft: 20, paddingRight: 8 },
  title: { flex: 1, color: '#ffffff' },
  muted: { color: MUTED },
  stage: { flex: 3, alignItems: 'center', justifyContent: 'center', gap: 28 },
  state: { paddingHorizontal: 32, color: '#ffffff', textAlign: 'center' },
  warning: { color: '#fca5a5' },
  log: { flex: 1, marginBottom: 16 },
  lines: { width: '100%', maxWidth: 560, alignSelf: 'center', gap: 12, paddingHorizontal: 28 },
  line: { flex: 1 },
  lineIcon: { marginTop: 3 },
  hint: { color: MUTED, fontStyle: 'italic', textAlign: 'center' },
  button: { minWidth: 132, borderRadius: 24 },
  talk: { borderWidth: 0 },
});
