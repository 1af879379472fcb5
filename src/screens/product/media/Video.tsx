import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { useIsFocused } from '@/ui/navigation/nav';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { LIGHT_TABLE, Photo, type PhotoProps } from './Photo';
import { useCode } from './useCode';

interface FilmProps {
  url: string;
  /** The photo that stands there until the film runs. */
  poster: Omit<PhotoProps, 'size'>;
  /** Its page of the gallery is in sight. */
  active: boolean;
  size: { width: number; height: number };
}

/** Plays by itself for as long as it is in sight. */
export function Video({ url, poster, active, size }: FilmProps) {
  const plays = useIsFocused() && active;
  const [runs, run] = useState(false);
  const player = useCode(() => import('./VideoPlayer'), plays);
  if (!plays && runs) run(false);
  return (
    <View style={size}>
      <Photo spread {...poster} size={size} />
      {plays && player && player !== 'missing' ? (
        <View style={[StyleSheet.absoluteFill, runs ? styles.running : styles.starting]}>
          <player.VideoPlayer loops url={url} onFirstFrame={() => run(true)} />
        </View>
      ) : null}
      {player === 'missing' ? (
        <Text style={styles.missing}>This video cannot be played here.</Text>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  starting: { opacity: 0 },
  // The film's own edges may lie within those of the photo.
  running: { backgroundColor: LIGHT_TABLE },
  missing: {
    position: 'absolute',
    left: 16,
    right: 16,
    bottom: 64,
    paddingVertical: 6,
    borderRadius: 10,
    overflow: 'hidden',
    backgroundColor: 'rgba(255,255,255,0.94)',
    color: '#17243f',
    fontSize: 13,
    lineHeight: 18,
    textAlign: 'center',
  },
});
