import type { SpeechEnd, SpeechOptions } from './mediaTypes';

/** Reads a text aloud; resolves when it has ended, and never rejects. */
export async function speak(text: string, options: SpeechOptions): Promise<SpeechEnd> {
  try {
    const Speech = await import('expo-speech');
    return await new Promise((resolve) => {
      // Android refuses a longer text without calling back.
      Speech.speak(text.slice(0, Speech.maxSpeechInputLength), {
        ...options,
        onDone: () => resolve('done'),
        onStopped: () => resolve('stopped'),
        onError: () => resolve('failed'),
      });
    });
  } catch {
    return 'failed';
  }
}

export function stopSpeaking() {
  import('expo-speech').then((Speech) => Speech.stop()).catch(() => {});
}
