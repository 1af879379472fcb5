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

/** Rejects if the file is lost. */
export async function voiceUpload(recording: VoiceRecording) {
  const data_url = await recording.readDataUrl();
  const filename = `voice-note.${recording.extension}`;
  return { kind: 'voice', title: 'Voice note', filename, mime: recording.mime, data_url } as const;
}
