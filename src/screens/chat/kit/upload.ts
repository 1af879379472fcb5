import { asText } from '@/net/reading';
import { api } from '@/net/storefront';
import type { VoiceRecording } from '@/ui/media/voiceRecorder';

/** Returns a recording as the body of an upload; rejects when it can't be read. */
export const voiceFile = async (recording: VoiceRecording, name = `voice_${Date.now()}`) => ({
  dataUrl: await recording.readDataUrl(),
  filename: `${name}.${recording.extension}`,
  mime: recording.mime,
});

/** Returns the server's transcript; '' if it heard nothing or the upload failed. */
export async function transcribe(recording: VoiceRecording, name?: string) {
  const { transcript } = await api.custChatUpload(await voiceFile(recording, name));
  return asText(transcript).trim();
}
