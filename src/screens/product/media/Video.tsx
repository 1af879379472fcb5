/*
 * Shows a poster and, while the slide is current and its screen focused, lays a lazily loaded
 * player over it. The player stays transparent until it reports its first frame, so the poster
 * covers the wait. Leaving the slide or the screen removes the player and brings the poster back.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { useTheme } from '@/theme/current';
import { useLazyModule } from '@/ui/data/useLazyModule';
import { Photo, type PhotoProps } from '@/ui/media/zoom/Photo';
import { useIsFocused } from '@/ui/navigation/nav';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

interface VideoProps {
  url: string;
  /** Shown until the first frame renders. */
  poster: Omit<PhotoProps, 'size'>;
  /** Whether it is the gallery's current slide. */
  active: boolean;
  size: { width: number; height: number };
}

/** Plays automatically while visible. */
export function Video({ url, poster, active, size }: VideoProps) {
  // The hook has to stand first: behind active, it would be skipped on some renders.
  const shouldPlay = useIsFocused() && active;
  const [started, setStarted] = useState(false);
  const { card } = useTheme();
  const { module: player, failed } = useLazyModule(() => import('@/ui/media/VideoPlayer'), {
    enabled: shouldPlay,
  });
  // Resets during render, so that the next player starts out transparent again. The check on
  // started keeps this from repeating endlessly.
  if (!shouldPlay && started) setStarted(false);
  return (
    <View style={size}>
      <Photo {...poster} size={size} />
      {shouldPlay && player ? (
        // The background hides the poster, which may be larger than the video.
        <View
          style={[StyleSheet.absoluteFill, started ? { backgroundColor: card } : styles.starting]}
        >
          <player.VideoPlayer loop url={url} onFirstFrame={() => setStarted(true)} />
        </View>
      ) : null}
      {failed ? (
        <Text variant="small" style={styles.error}>
          This video cannot be played here.
        </Text>
      ) : null}
    </View>
  );
}

/**
 * Transparent rather than left out, because the player must be mounted to render its first frame.
 */
const styles = StyleSheet.create({
  starting: { opacity: 0 },
  error: {
    position: 'absolute',
    left: 16,
    right: 16,
    bottom: 64,
    paddingVertical: 6,
    borderRadius: 10,
    overflow: 'hidden',
    backgroundColor: 'rgba(255,255,255,0.94)',
    color: '#17243f',
    textAlign: 'center',
  },
});
