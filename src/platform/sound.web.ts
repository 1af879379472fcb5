import { recordCall } from './device';
import type { SoundSource } from './types';

export async function playSound(source: SoundSource, volume = 1): Promise<void> {
  try {
    recordCall('sound', 'play', { source, volume }, undefined);
    if (typeof Audio === 'undefined') return;
    // The web build imports a sound asset as its URL.
    const player = new Audio(String(source));
    player.volume = volume;
    const ended = new Promise((resolve) => (player.onended = player.onerror = resolve));
    await player.play();
    await ended;
  } catch {
    // Playback errors are ignored.
  }
}
