import { asText } from '@/net/reading';
import { api } from '@/net/storefront';
import type { VoiceRecording } from '@/ui/media/voiceRecorder';

/** A recording as the body of an upload; rejects when it can't be read. */
export const voiceFile = async (recording: VoiceRecording, name = `voice_${Date.now()}`) => ({
  dataUrl: await recording.readDataUrl(),
  filename: `${name}.${recording.extension}`,
  mime: recording.mime,
});

/** What the server heard; '' for nothing, and when the upload fails. */
export async function transcribe(recording: VoiceRecording, name?: string) {
  const { transcript } = await api.custChatUpload(await voiceFile(recording, name));
  return asText(transcript).trim();
}
