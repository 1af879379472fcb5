/*
 * Plays a video in a `<video>` element that fills its parent, translating the element's events
 * into the callbacks the native player offers, with positions and durations in seconds.
 */
import type { CSSProperties } from 'react';

import type { VideoPlayerProps } from './VideoPlayer';

/** Uses the browser's own player instead of expo-video. */
export function VideoPlayer({ url, loop = false, ...handlers }: VideoPlayerProps) {
  // The key gives each URL a fresh element, so no position carries over.
  return (
    <video
      key={url}
      src={url}
      autoPlay
      controls
      playsInline
      loop={loop}
      muted={loop}
      onLoadedData={handlers.onFirstFrame}
      onPlaying={({ currentTarget }) => handlers.onPlaying?.(currentTarget.currentTime)}
      onEnded={({ currentTarget }) => handlers.onEnded?.(currentTarget.duration)}
      style={FILL}
    />
  );
}

const FILL: CSSProperties = {
  position: 'absolute',
  inset: 0,
  width: '100%',
  height: '100%',
  objectFit: 'contain',
};
