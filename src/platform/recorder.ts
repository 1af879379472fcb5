import { readBase64 } from './files';
import type { Recorder } from './mediaTypes';

export async function requestMicrophonePermission(): Promise<boolean> {
  const { requestRecordingPermissionsAsync } = await import('expo-audio');
  return (await requestRecordingPermissionsAsync()).granted;
}

/** Starts recording to an m4a file. Screens use `useVoiceRecorder`. */
export async function startRecorder(): Promise<Recorder> {
  const { AudioModule, RecordingPresets, setAudioModeAsync } = await import('expo-audio');
  await setAudioModeAsync({ allowsRecording: true, playsInSilentMode: true });
  const preset = RecordingPresets.HIGH_QUALITY;
  // The constructor takes the options flattened for the platform.
  const recorder = new AudioModule.AudioRecorder({ ...preset, ...preset?.android });
  const release = () => {
    recorder.release();
    setAudioModeAsync({ allowsRecording: false, playsInSilentMode: true }).catch(() => {});
  };
  try {
    await recorder.prepareToRecordAsync();
    recorder.record();
  } catch (error) {
    release();
    throw error;
  }

  return {
    async stop() {
      const { uri } = recorder;
      // What was recorded is in the file even when stopping fails.
      await recorder.stop().catch(() => {});
      release();
      if (!uri) throw new Error('Nothing was recorded.');
      return { uri, mime: 'audio/m4a', extension: 'm4a', readBase64: () => readBase64(uri) };
    },
  };
}
