/** Voice notes and images filed against an appointment. */
import { asId, asRecord, asText, type Id } from '@/net/reading';
import { api } from '@/net/storefront';
import type { PickedImage } from '@/platform/mediaTypes';
import type { VoiceRecording } from '@/ui/media/voiceRecorder';

export interface AppointmentAttachment {
  id: Id;
  kind: string;
  title: string;
  url: string;
  transcript: string;
}

export function readAttachment(value: unknown): AppointmentAttachment | null {
  const { id, kind, title, url, transcript } = asRecord(value);
  const key = asId(id);
  if (key === null) return null;
  return {
    id: key,
    kind: asText(kind),
    title: asText(title),
    url: asText(url),
    transcript: asText(transcript),
  };
}

type Upload = Omit<Parameters<typeof api.attachmentAdd>[0], 'entity' | 'entity_id' | 'uploaded_by'>;

export const attach = (appointment: Id, upload: Upload, author: string) =>
  api.attachmentAdd({
    entity: 'appointment',
    entity_id: String(appointment),
    ...upload,
    uploaded_by: author,
  });

export const pictureUpload = ({ name, mime, base64 }: PickedImage): Upload => ({
  kind: 'file',
  title: name || 'Attachment',
  filename: name || 'attachment.jpg',
  mime,
  data_url: `data:${mime};base64,${base64}`,
});

/**
 * The transcript is empty when the server made nothing of it. Rejects if the file is lost, or if the
 * session has changed and the note would be filed as the next user.
 */
export async function transcribe(recording: VoiceRecording) {
  const dataUrl = await recording.readDataUrl();
  const file = { filename: `voice-note.${recording.extension}`, mime: recording.mime };
  const response = await api.custChatUpload({ dataUrl, ...file });
  if (response._aborted) throw new Error('The session has changed.');
  const transcript = asText(response.transcript).trim();
  return { kind: 'voice', title: 'Voice note', ...file, data_url: dataUrl, transcript } as const;
}
