/*
 * Records audio with MediaRecorder, from the microphone or, outside interactive mode, from a
 * generated tone. Both inputs offer a stream and a `close`, so the recording code treats them
 * alike. Chunks collect in memory until `stop` joins them into one blob.
 */
import { blobToBase64 } from './blobs.web';
import { isInteractive, recordCall } from './device';
import type { Recorder } from './mediaTypes';
import { alertPermissionDenied, type PermissionAlert } from './permissionAlert';

export async function requestMicrophonePermission(alert?: PermissionAlert): Promise<boolean> {
  const isGranted = recordCall('recorder', 'permission', {}, true) && (await tryMicrophone());
  if (!isGranted) alertPermissionDenied('microphone', false, alert);
  return isGranted;
}

async function tryMicrophone() {
  try {
    // Opening the microphone is what makes the browser prompt; it is closed at once because only
    // the answer matters.
    if (isInteractive()) (await openMicrophone()).close();
    return true;
  } catch (error) {
    // Only a refusal becomes false. Other failures, such as a missing microphone, reach the
    // caller.
    if (error instanceof DOMException && error.name === 'NotAllowedError') return false;
    throw error;
  }
}

const CHUNK_MS = 100;

export async function startRecorder(): Promise<Recorder> {
  recordCall('recorder', 'start', {}, undefined);
  const input = isInteractive() ? await openMicrophone() : openTestTone();
  const isMp4 = MediaRecorder.isTypeSupported('audio/mp4');
  const type = isMp4 ? 'audio/mp4' : 'audio/webm';
  const extension = isMp4 ? 'm4a' : 'webm';
  const chunks: Blob[] = [];
  let recorder: MediaRecorder;
  try {
    recorder = new MediaRecorder(input.stream, { mimeType: type });
    // Delivers a chunk about every 100 ms, so `firstSound` can resolve while recording is still
    // under way.
    recorder.start(CHUNK_MS);
  } catch (error) {
    // Without this, a failed start would leave the microphone in use.
    input.close();
    throw error;
  }
  const firstSound = new Promise<void>((resolve) => {
    recorder.ondataavailable = ({ data }) => {
      chunks.push(data);
      if (data.size) resolve();
    };
  });
  const stopped = new Promise((resolve) => (recorder.onstop = resolve));

  return {
    async stop() {
      // Before there is any sound, it would give an empty file.
      await firstSound;
      recorder.stop();
      // The last chunk arrives before the stop event, so `chunks` is complete only after this
      // wait.
      await stopped;
      input.close();
      recordCall('recorder', 'stop', {}, undefined);
      const blob = new Blob(chunks, { type });
      return {
        uri: URL.createObjectURL(blob),
        mime: `audio/${extension}`,
        extension,
        readBase64: () => blobToBase64(blob),
      };
    },
  };
}

async function openMicrophone() {
  const stream = await navigator.mediaDevices.getUserMedia({ audio: true });
  return { stream, close: () => stream.getTracks().forEach((track) => track.stop()) };
}

/** An automated browser has no microphone. */
function openTestTone() {
  const context = new AudioContext();
  const output = context.createMediaStreamDestination();
  const tone = context.createOscillator();
  tone.connect(output);
  tone.start();
  return { stream: output.stream, close: () => void context.close() };
}
