import { ask } from './device';
import type { SoundSource } from './types';

export async function playSound(source: SoundSource, volume = 1): Promise<void> {
  ask('sound', 'play', { source, volume }, undefined);
}
