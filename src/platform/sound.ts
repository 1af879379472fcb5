import type { SoundSource } from './types';

/** Plays a sound once and resolves when it ends; playback errors are ignored. */
export async function playSound(source: SoundSource, volume = 1): Promise<void> {
  try {
    const { createAudioPlayer } = await import('expo-audio');
    const player = createAudioPlayer(source);
    try {
      player.volume = volume;
      await new Promise<void>((resolve) => {
        player.addListener('playbackStatusUpdate', (status) => {
          if (status.didJustFinish || status.error) resolve();
        });
        player.play();
      });
    } finally {
      // `remove` only unregisters the player; `release` frees its decoder.
      player.remove();
      player.release();
    }
  } catch {
    // Playback errors are ignored.
  }
}
