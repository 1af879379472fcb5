import { useVideoPlayer, VideoView } from 'expo-video';
import { useEffect, useEffectEvent } from 'react';
import { StyleSheet } from 'react-native';

export interface VideoPlayerProps {
  url: string;
  /** Loops, muted. */
  loop?: boolean;
  onFirstFrame?: () => void;
  /** Both in seconds. */
  onPlaying?: (position: number) => void;
  onEnded?: (duration: number) => void;
}

/** The native player; fills its parent. Import it lazily, as it pulls in expo-video. */
export function VideoPlayer({ url, loop = false, ...handlers }: VideoPlayerProps) {
  const player = useVideoPlayer(url, (created) => {
    created.loop = loop;
    created.muted = loop;
    created.play();
  });
  const onPlaying = useEffectEvent(() => handlers.onPlaying?.(player.currentTime));
  const onEnded = useEffectEvent(() => handlers.onEnded?.(player.duration));
  useEffect(() => {
    const subscriptions = [
      player.addListener('playingChange', ({ isPlaying }) => {
        if (isPlaying) onPlaying();
      }),
      player.addListener('playToEnd', () => onEnded()),
    ];
    return () => subscriptions.forEach((subscription) => subscription.remove());
  }, [player]);
  return (
    <VideoView
      player={player}
      nativeControls
      playsInline
      contentFit="contain"
      // Android's default SurfaceView ignores opacity and rounded corners.
      surfaceType="textureView"
      onFirstFrameRender={handlers.onFirstFrame}
      style={StyleSheet.absoluteFill}
    />
  );
}
