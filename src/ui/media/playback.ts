import { createStore } from '@/lib/store';
import { loadAudio } from '@/platform/audioPlayer';
import type { AudioPlayer } from '@/platform/mediaTypes';

/** Pauses the sound that was started last. */
let pauseCurrent: (() => void) | undefined;
export const pausePlayback = () => pauseCurrent?.();

/** Plays a sound to its end, without controls. Resolves once it plays; rejects if it can't load. */
export async function playAudio(uri: string): Promise<void> {
  const release = () => {
    if (pauseCurrent === release) pauseCurrent = undefined;
    loading.then(
      (player) => player.release(),
      () => {},
    );
  };
  const loading: Promise<AudioPlayer> = loadAudio(uri, { onEnd: release, onError: release });
  pauseCurrent = release;
  (await loading).play();
}

const STOPPED = { playing: false, position: 0 };

/** A voice note that loads on its first play. Starting one pauses any other. */
export function createPlayback(uri: string, onError: () => void) {
  const state = createStore(STOPPED);
  let player: AudioPlayer | undefined;
  /** Identifies the load in progress; a load that has lost it is discarded. */
  let loading: object | undefined;

  function release() {
    player?.release();
    player = loading = undefined;
    if (pauseCurrent === pause) pauseCurrent = undefined;
    state.set(STOPPED);
  }

  function fail() {
    release();
    onError();
  }

  function pause() {
    if (!state.get().playing) return;
    player?.pause();
    state.patch({ playing: false });
  }

  async function load() {
    const attempt = (loading = {});
    try {
      const loaded = await loadAudio(uri, {
        onProgress: (position) => player && state.patch({ position }),
        onPlayingChange: (playing) => player && state.patch({ playing }),
        onEnd: release,
        onError: fail,
      });
      if (loading !== attempt) return loaded.release();
      player = loaded;
      if (state.get().playing) player.play();
    } catch {
      if (loading === attempt) fail();
    }
  }

  function toggle() {
    if (state.get().playing) return pause();
    pausePlayback();
    pauseCurrent = pause;
    state.patch({ playing: true });
    if (player) player.play();
    else if (!loading) void load();
  }

  return { state, toggle, release };
}
