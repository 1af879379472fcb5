import type { SoundSource } from './types';

/** Plays a sound once and is done when it ends; one that can't be played is passed over. */
export async function playSound(source: SoundSource, volume = 1): Promise<void> {
  try {
    const { createAudioPlayer } = await import('expo-audio');
    const player = createAudioPlayer(source);
    player.volume = volume;
    await new Promise<void>((ended) => {
      player.addListener('playbackStatusUpdate', (status) => {
        if (status.didJustFinish || status.error) ended();
      });
      player.play();
    });
    player.remove();
  } catch {
    // A sound is never worth an error.
  }
}
