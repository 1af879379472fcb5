import { readBase64 } from './files';
import type { Recorder } from './mediaTypes';
import { alertPermissionDenied, type PermissionAlert } from './permissionAlert';

export async function requestMicrophonePermission(alert?: PermissionAlert): Promise<boolean> {
  const { requestRecordingPermissionsAsync } = await import('expo-audio');
  const { granted, canAskAgain } = await requestRecordingPermissionsAsync();
  if (!granted) alertPermissionDenied('microphone', !canAskAgain, alert);
  return granted;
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
      // Its type hides the result, which has no `url` when the file could not be finished.
      const result = (await recorder.stop().finally(release)) as unknown as { url?: string } | null;
      if (!uri || (result && !result.url)) {
        throw new Error('The recording could not be finished. Please record it again.');
      }
      return { uri, mime: 'audio/m4a', extension: 'm4a', readBase64: () => readBase64(uri) };
    },
  };
}
