/*
 * Renders an HTML video element that takes the native player's props and turns media events into
 * its callbacks, with times in seconds.
 */
import type { CSSProperties } from 'react';

import type { VideoPlayerProps } from './VideoPlayer';

/** The browser plays films by itself, without the phone's library for it. */
export function VideoPlayer({ url, loops = false, ...told }: VideoPlayerProps) {
  // The key gives a new url a fresh element, free of the previous film's playback state.
  return (
    <video
      key={url}
      src={url}
      autoPlay
      controls
      playsInline
      loop={loops}
      muted={loops}
      onLoadedData={told.onFirstFrame}
      onPlaying={({ currentTarget }) => told.onPlaying?.(currentTarget.currentTime)}
      onEnded={({ currentTarget }) => told.onEnded?.(currentTarget.duration)}
      style={FILLING}
    />
  );
}

const FILLING: CSSProperties = {
  position: 'absolute',
  inset: 0,
  width: '100%',
  height: '100%',
  objectFit: 'contain',
};
