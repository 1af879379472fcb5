import { useVideoPlayer, VideoView } from 'expo-video';
import { useEffect, useRef } from 'react';
import { StyleSheet } from 'react-native';

export interface VideoPlayerProps {
  url: string;
  /** Plays over and over, without sound. */
  loops?: boolean;
  onFirstFrame?: () => void;
  /** Both in seconds. */
  onPlaying?: (position: number) => void;
  onEnded?: (duration: number) => void;
}

/** The phone's own player, which fills its place. It comes with its library, so load it when a film is to be seen. */
export function VideoPlayer({ url, loops = false, ...told }: VideoPlayerProps) {
  const player = useVideoPlayer(url, (fresh) => {
    fresh.loop = loops;
    fresh.muted = loops;
    fresh.play();
  });
  const latest = useRef(told);
  useEffect(() => void (latest.current = told));
  useEffect(() => {
    const heard = [
      player.addListener('playingChange', ({ isPlaying }) => {
        if (isPlaying) latest.current.onPlaying?.(player.currentTime);
      }),
      player.addListener('playToEnd', () => latest.current.onEnded?.(player.duration)),
    ];
    return () => heard.forEach((listener) => listener.remove());
  }, [player]);
  return (
    <VideoView
      player={player}
      nativeControls
      playsInline
      contentFit="contain"
      // Android's quicker surface shows through what should hide it, and past round corners.
      surfaceType="textureView"
      onFirstFrameRender={told.onFirstFrame}
      style={StyleSheet.absoluteFill}
    />
  );
}
