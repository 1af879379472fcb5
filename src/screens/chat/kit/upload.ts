import { asText } from '@/net/reading';
import { api } from '@/net/storefront';
import { unwrap } from '@/ui/data/unwrap';
import type { VoiceRecording } from '@/ui/media/voiceRecorder';

/** A recording as the body of an upload; rejects when it can't be read. */
export const voiceFile = async (recording: VoiceRecording, name = `voice_${Date.now()}`) => ({
  dataUrl: await recording.readDataUrl(),
  filename: `${name}.${recording.extension}`,
  mime: recording.mime,
});

/** What the server heard, '' for nothing. Throws a `Failure` with the reason if the upload fails. */
export const transcribe = async (recording: VoiceRecording, name?: string) =>
  unwrap(api.custChatUpload(await voiceFile(recording, name)), ({ transcript }) =>
    asText(transcript).trim(),
  );
