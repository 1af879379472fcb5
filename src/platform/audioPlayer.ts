/*
 * Loads a sound with expo-audio and passes the player's status updates on as events. One status
 * listener serves both phases: until the sound has loaded, it settles the promise; after that, it
 * calls the caller's events.
 */
import type { AudioPlayer, PlayerEvents } from './mediaTypes';

const PROGRESS_INTERVAL_MS = 200;

/** Resolves once the sound has loaded, and rejects when it can't be. The caller releases it. */
export async function loadAudio(uri: string, events: PlayerEvents): Promise<AudioPlayer> {
  const { createAudioPlayer } = await import('expo-audio');
  const player = createAudioPlayer({ uri }, { updateInterval: PROGRESS_INTERVAL_MS });
  return new Promise((resolve, reject) => {
    let loaded = false;
    const subscription = player.addListener('playbackStatusUpdate', (status) => {
      if (status.error) return loaded ? events.onError() : onLoadFailed(status.error);
      if (!loaded && status.isLoaded) onLoaded();
      // The last update is reported as the end only, without progress or a playing change.
      if (status.didJustFinish) return events.onEnd();
      if (!loaded) return;
      events.onProgress?.(status.currentTime);
      events.onPlayingChange?.(status.playing);
    });
    const release = () => {
      // Unsubscribes first, so that pausing sends no more events to the caller.
      subscription.remove();
      player.pause();
      player.remove();
      player.release();
    };
    const onLoaded = () => {
      loaded = true;
      resolve({ play: () => player.play(), pause: () => player.pause(), release });
    };
    const onLoadFailed = (message: string) => {
      release();
      reject(new Error(message));
    };
    // The sound may have loaded before the listener was added.
    if (player.isLoaded) onLoaded();
  });
}
