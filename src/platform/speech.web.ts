/**
 * The browser's speech synthesis; without voices it reports "done" at once. In a test,
 * `__device.answer('speech', 'speak', 'speaking')` goes on until it is stopped.
 */
import { isInteractive, recordCall } from './device';
import type { SpeechEnd, SpeechOptions } from './mediaTypes';

let endCurrent: ((end: SpeechEnd) => void) | undefined;

const synthesis = () => (isInteractive() ? globalThis.speechSynthesis : undefined);
// Chromium starts loading its voices when they are first asked for.
synthesis()?.getVoices();

export async function speak(text: string, options: SpeechOptions): Promise<SpeechEnd> {
  try {
    const call = { text, ...options };
    const queued = recordCall<SpeechEnd | 'speaking' | null>('speech', 'speak', call, null);
    if (queued === 'speaking') return await new Promise((resolve) => (endCurrent = resolve));
    if (queued || !synthesis()?.getVoices().length) return queued ?? 'done';
    return await new Promise((resolve) => {
      endCurrent = resolve;
      const { language: lang, pitch, rate } = options;
      const utterance = Object.assign(new SpeechSynthesisUtterance(text), { lang, pitch, rate });
      utterance.onend = () => resolve('done');
      utterance.onerror = () => resolve('failed');
      speechSynthesis.speak(utterance);
    });
  } catch {
    return 'failed';
  }
}

export function stopSpeaking() {
  recordCall('speech', 'stop', {}, undefined);
  endCurrent?.('stopped');
  synthesis()?.cancel();
}
