/*
 * Plays sounds through an audio element and records each action with the device log. Loading waits
 * for the metadata; only then are the caller's events attached, all under one abort signal that
 * `release` uses to detach them together.
 */
import { recordCall } from './device';
import type { AudioPlayer, PlayerEvents } from './mediaTypes';

export async function loadAudio(uri: string, events: PlayerEvents): Promise<AudioPlayer> {
  const record = (action: string) => recordCall('audioPlayer', action, { uri }, undefined);
  record('load');
  const audio = new Audio(uri);
  await new Promise((resolve, reject) => {
    audio.onloadedmetadata = resolve;
    audio.onerror = () => reject(new Error('The sound could not be loaded.'));
  });

  const listening = new AbortController();
  const { signal } = listening;
  const on = (event: string, listener: () => void) =>
    audio.addEventListener(event, listener, { signal });
  on('timeupdate', () => events.onProgress?.(audio.currentTime));
  on('play', () => events.onPlayingChange?.(true));
  on('pause', () => events.onPlayingChange?.(false));
  on('ended', events.onEnd);
  on('error', events.onError);

  return {
    play() {
      record('play');
      audio.play().catch((error: DOMException) => {
        // Pausing before playback has begun aborts it.
        if (error.name !== 'AbortError' && !signal.aborted) events.onError();
      });
    },
    pause() {
      record('pause');
      audio.pause();
    },
    release() {
      record('release');
      // Comes before the source is removed, as unloading can fire events and reject a pending
      // play(), which must no longer reach the caller.
      listening.abort();
      audio.removeAttribute('src');
      audio.load();
    },
  };
}
