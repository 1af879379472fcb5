import { errorText } from '@/lib/errors';
import { createStore } from '@/lib/store';
import { deleteFile } from '@/platform/files';
import { keepAwake } from '@/platform/keepAwake';
import type { AudioFile, Recorder } from '@/platform/mediaTypes';
import type { PermissionAlert } from '@/platform/permissionAlert';
import { requestMicrophonePermission, startRecorder } from '@/platform/recorder';

import { pausePlayback } from './playback';
import { postponeAnnouncements } from '../a11y/announce';

export interface VoiceRecording extends AudioFile {
  /** Whole seconds; 0 when it was stopped within the first. */
  seconds: number;
  /** Works once: it deletes the file. */
  readDataUrl(): Promise<string>;
}

export type StartResult =
  | { started: true }
  /** `denied` tells a refused permission from other failures. */
  | { started: false; denied: boolean; message: string; name?: string };

const IDLE = { recording: false, seconds: 0 };
const failure = (message: string, denied = false) => ({ started: false, denied, message }) as const;

/** Shared by all recorders, since the phone has one microphone. */
let microphoneInUse = false;
/** Settles when the last recording is finished, which takes a moment. */
let finishing: Promise<unknown> = Promise.resolve();

export function createVoiceRecorder() {
  const state = createStore(IDLE);
  let recorder: Recorder | undefined;
  /** Android pauses the recording when the screen goes dark. */
  let releaseWakeLock = () => {};
  let resumeAnnouncements = () => {};
  let ticker: ReturnType<typeof setInterval> | undefined;
  let cancellations = 0;

  /** Shows `alert` if the permission is denied. */
  async function start(alert?: PermissionAlert): Promise<StartResult> {
    const before = cancellations;
    const isCancelled = () => cancellations !== before;
    await finishing;
    if (microphoneInUse) return failure('Another recording is running.');
    microphoneInUse = true;
    try {
      if (!(await requestMicrophonePermission(alert))) {
        return failure('Microphone permission denied', true);
      }
      // There is nothing for the caller to report.
      if (isCancelled()) return { started: true };
      pausePlayback();
      recorder = await startRecorder();
    } catch (error) {
      return { ...failure(errorText(error)), name: error instanceof Error ? error.name : '' };
    } finally {
      microphoneInUse = !!recorder;
    }
    releaseWakeLock = keepAwake();
    resumeAnnouncements = postponeAnnouncements();
    state.set({ recording: true, seconds: 0 });
    ticker = setInterval(() => state.patch({ seconds: state.get().seconds + 1 }), 1000);
    if (isCancelled()) cancel();
    return { started: true };
  }

  /**
   * Null when nothing is being recorded; rejects when the recording is lost. The caller deletes the
   * file unless it reads it.
   */
  async function stop(): Promise<VoiceRecording | null> {
    const running = recorder;
    if (!running) return null;
    const { seconds } = state.get();
    recorder = undefined;
    clearInterval(ticker);
    releaseWakeLock();
    resumeAnnouncements();
    state.set(IDLE);
    const stopped = running.stop().finally(() => (microphoneInUse = false));
    finishing = stopped.catch(() => undefined);
    const file = await stopped;
    const readDataUrl = async () => {
      const base64 = await file.readBase64().finally(() => deleteFile(file.uri));
      return `data:${file.mime};base64,${base64}`;
    };
    return { ...file, seconds, readDataUrl };
  }

  /** Discards the recording, also one that is still starting. */
  function cancel() {
    cancellations++;
    stop().then(
      (discarded) => discarded && deleteFile(discarded.uri),
      () => {},
    );
  }

  return { state, start, stop, cancel };
}
