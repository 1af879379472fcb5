import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { useLazyModule } from '@/ui/data/useLazyModule';
import { PHOTO_BACKGROUND, Photo, type PhotoProps } from '@/ui/media/zoom/Photo';
import { useIsFocused } from '@/ui/navigation/nav';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

interface VideoProps {
  url: string;
  /** Shown until the first frame renders. */
  poster: Omit<PhotoProps, 'size'>;
  /** This is the gallery's current slide. */
  active: boolean;
  size: { width: number; height: number };
}

/** Autoplays while visible. */
export function Video({ url, poster, active, size }: VideoProps) {
  const shouldPlay = useIsFocused() && active;
  const [started, setStarted] = useState(false);
  const { module: player, failed } = useLazyModule(() => import('@/ui/media/VideoPlayer'), {
    enabled: shouldPlay,
  });
  if (!shouldPlay && started) setStarted(false);
  return (
    <View style={size}>
      <Photo extendEdges {...poster} size={size} />
      {shouldPlay && player ? (
        <View style={[StyleSheet.absoluteFill, started ? styles.running : styles.starting]}>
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

const styles = StyleSheet.create({
  starting: { opacity: 0 },
  // Hides the poster, which may be larger than the video.
  running: { backgroundColor: PHOTO_BACKGROUND },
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
