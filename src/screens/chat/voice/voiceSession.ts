import { createLatest } from '@/lib/latest';
import { createStore } from '@/lib/store';
import { speak, stopSpeaking } from '@/platform/speech';
import { createVoiceRecorder, type StartResult } from '@/ui/media/voiceRecorder';

import { transcribe } from '../kit/upload';

export type VoicePhase = 'idle' | 'listening' | 'thinking' | 'speaking';
export type Ask = (question: string) => Promise<string>;

const SPEECH = { language: 'en-IN', pitch: 1, rate: 0.98 };
const BLANK = { heard: '', reply: '', warning: '' };

export function startWarning(
  { denied, name = '', message }: Extract<StartResult, { started: false }>,
  assistantName: string,
) {
  if (denied) return `Allow microphone access to talk to ${assistantName}.`;
  if (name === 'NotAllowedError' || /denied/i.test(name + message)) {
    return "Microphone access was blocked — allow it in your browser's site settings and try again.";
  }
  return `Could not start listening (${name || 'error'}${message && `: ${message}`}).`;
}

/** A spoken conversation: listen, transcribe, ask, and read the answer aloud. */
export function createVoiceSession() {
  const state = createStore({ phase: 'idle' as VoicePhase, ...BLANK });
  const recorder = createVoiceRecorder();
  /** `stop` starts a new one, so that whatever was under way is discarded. */
  const rounds = createLatest();
  let starting = false;

  async function listen(assistantName: string) {
    if (starting || state.get().phase !== 'idle') return;
    const isCurrent = rounds.watch();
    stopSpeaking();
    starting = true;
    const result = await recorder.start();
    starting = false;
    if (!isCurrent()) return;
    if (result.started) state.set({ phase: 'listening', ...BLANK });
    else state.patch({ warning: startWarning(result, assistantName) });
  }

  async function answer(onAsk: Ask) {
    const isCurrent = rounds.watch();
    state.patch({ phase: 'thinking' });
    try {
      const recording = await recorder.stop();
      if (!recording) return;
      const heard = await transcribe(recording);
      if (!isCurrent()) return;
      if (!heard)
        return state.patch({
          reply: "Sorry, I couldn't make that out — tap the mic to try again.",
        });
      state.patch({ heard });
      const reply =
        (await onAsk(heard).catch(() => '')).trim() || 'Sorry, I had trouble responding.';
      if (!isCurrent()) return;
      state.patch({ phase: 'speaking', reply });
      await speak(reply, SPEECH);
    } catch {
      const warning = 'Could not process that recording. Please try again.';
      if (isCurrent()) state.patch({ warning });
    } finally {
      if (isCurrent()) state.patch({ phase: 'idle' });
    }
  }

  function stop() {
    rounds.start();
    stopSpeaking();
    recorder.cancel();
    state.patch({ phase: 'idle' });
  }

  function tap(assistantName: string, onAsk: Ask) {
    const { phase } = state.get();
    if (phase === 'idle') void listen(assistantName);
    else if (phase === 'listening') void answer(onAsk);
    else if (phase === 'speaking') stop();
  }

  return { state, listen, tap, stop };
}
