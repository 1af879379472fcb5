/*
 * Plays one voice note and shows how far it has got. `createPlayback` owns the sound and publishes
 * its state in a store; the component reads `playing` and `position` from there and sends back
 * only `toggle` on a press and `release` at the end.
 */
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';

import { mediaUrl } from '@/config/media';
import { useStore } from '@/lib/store';
import { showAlert } from '@/platform/alerts';
import { useTheme } from '@/theme/current';

import { mmss } from './mmss';
import { createPlayback } from './playback';
import { IconButton } from '../buttons/IconButton';
import { ProgressBar } from '../feedback/ProgressBar';
import { HStack } from '../layout/HStack';
import { Text } from '../Text';
import { View } from '../View';

interface VoiceNotePlayerProps {
  /** As the server gave it; resolved with `mediaUrl`. */
  url: string;
  /** In seconds. Without it the progress bar stays empty. */
  duration?: number;
  /** For a coloured background, such as a chat bubble. */
  color?: string;
}

/** A play button, a progress bar and the time. */
export function VoiceNotePlayer(props: VoiceNotePlayerProps) {
  // The key remounts the player for a new URL, which releases the old playback; without it the
  // state below would keep playing the first one.
  return <Player key={props.url} {...props} />;
}

const alertFailure = () => showAlert('Audio', 'Could not play this voice note.');

function Player({ url, duration = 0, color }: VoiceNotePlayerProps) {
  const theme = useTheme();
  // The initialiser form keeps one playback for the component's lifetime instead of creating
  // another at each render.
  const [{ state, toggle, release }] = useState(() => createPlayback(mediaUrl(url), alertFailure));
  useEffect(() => release, [release]);
  const { playing, position } = useStore(state);
  const tint = color ?? theme.primary;
  // The time is the position while playing or paused midway, and otherwise the full length: a
  // 42-second note shows 42 seconds at rest, and 10 when paused at 10.
  return (
    <HStack gap={10} style={styles.row}>
      <IconButton
        icon={playing ? 'pause' : 'play'}
        label={playing ? 'Pause voice note' : 'Play voice note'}
        size={36}
        iconSize={18}
        color={tint}
        onPress={toggle}
        style={[styles.button, { borderColor: tint }]}
      />
      <View style={styles.progress}>
        <View style={[styles.track, { backgroundColor: tint }]} />
        <ProgressBar
          label="Voice note"
          value={position / duration}
          color={tint}
          height={4}
          style={styles.bar}
        />
      </View>
      <Text
        variant="caption"
        translate={false}
        style={[styles.time, { color: color ?? theme.sub }]}
      >
        {mmss(playing || position > 0 ? position : duration)}
      </Text>
    </HStack>
  );
}

/**
 * The faint `track` lies under the bar, whose own background is transparent so that the unplayed
 * part shows through. Tabular digits have equal widths, which keeps the row from shifting as the
 * time counts.
 */
const styles = StyleSheet.create({
  row: { minWidth: 180 },
  button: { borderRadius: 18, borderWidth: 1 },
  progress: { flex: 1 },
  track: { ...StyleSheet.absoluteFill, borderRadius: 2, opacity: 0.25 },
  bar: { backgroundColor: 'transparent' },
  time: { fontVariant: ['tabular-nums'] },
});
