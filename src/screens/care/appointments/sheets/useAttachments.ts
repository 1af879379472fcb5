import { useEffect, useRef, useState } from 'react';

import { useSession } from '@/context/app';
import { identity } from '@/context/session/session';
import { asList, type Id } from '@/net/reading';
import { isUnanswered } from '@/net/result';
import { api } from '@/net/storefront';
import { showAlert } from '@/platform/alerts';
import { deleteFile } from '@/platform/files';
import { pickImage } from '@/platform/imagePicker';
import { confirmed } from '@/ui/data/confirmed';
import { unconfirmed } from '@/ui/data/unconfirmed';
import { useLoad } from '@/ui/data/useLoad';
import { useVoiceRecorder } from '@/ui/media/useVoiceRecorder';
import { showToast } from '@/ui/overlays/Toast';

import { authorOf } from '../../tasks/task';
import type { Editor } from '../useEditor';
import { attach, pictureUpload, readAttachment, transcribe } from './attachments';
import type { Note } from './SheetFooter';

const NOT_LOADED = 'Attachments could not be loaded. Reopen this appointment to retry.';

const MAYBE_ATTACHED = unconfirmed('the file', 'saved', 'at the attachments here');

/** The booking sheet's recording, attachments and status line; `id` is absent on a new draft. */
export function useAttachments(
  id: Id | undefined,
  { visible, write }: Editor,
  onTranscript: (text: string) => void,
) {
  const author = authorOf(useSession().user);
  const [note, setNote] = useState<Note>();
  const { recording, start, stop, cancel } = useVoiceRecorder();
  const list = useLoad(
    () => api.attachments('appointment', String(id)),
    [id],
    ({ attachments }) => asList(attachments, readAttachment),
    { enabled: id !== undefined },
  );

  // A recording ends with its sheet, or it could be filed against the next customer.
  const isOpen = useRef(false);
  useEffect(() => {
    if (!visible) return;
    isOpen.current = true;
    return () => {
      isOpen.current = false;
      cancel();
    };
  }, [visible, cancel]);

  const begin = (text: string) => setNote({ text });
  /** Doesn't hide what another recording or upload reported in the meantime. */
  const succeed = (text: string) => setNote((last) => (last?.failed ? last : { text }));
  const [owner] = useState(identity);
  function fail(text: string) {
    if (isOpen.current) setNote({ text, failed: true });
    // The next user must not see it.
    else if (identity() === owner) showToast(text);
  }

  /** Reports a failure itself, with `problem` if the server refused it. */
  async function file(appointment: Id, upload: Parameters<typeof attach>[1], problem: string) {
    const response = await attach(appointment, upload, author);
    if (!response.success) {
      const maybe = isUnanswered(response);
      if (maybe) void list.reload();
      fail(maybe ? MAYBE_ATTACHED : problem);
      return false;
    }
    const added = readAttachment(response.attachment);
    if (added && list.data) list.setData((rest) => [added, ...rest]);
    else void list.reload();
    return true;
  }

  async function startRecording() {
    const title = 'Voice note';
    const result = await start({ title, message: 'Microphone permission denied.' });
    if (result.started || result.denied) return;
    showAlert(title, 'Could not start the microphone.');
  }

  /** Resolves to false after a failure, which it has reported. */
  async function transcribeRecording(): Promise<boolean> {
    begin('Transcribing...');
    const upload = await stop()
      .then((recorded) => recorded && transcribe(recorded))
      .catch(() => null);
    const problem = (text: string) => (fail(text), false);
    if (!upload) return problem('Recording failed.');
    const { transcript } = upload;
    if (transcript) onTranscript(transcript);
    if (id !== undefined && !(await file(id, upload, 'The voice note could not be attached.'))) {
      return false;
    }
    if (!isOpen.current && id === undefined) return problem('The voice note was not saved.');
    if (!transcript) return problem('Could not make out the audio.');
    succeed('Transcript added to notes.');
    return true;
  }

  // Another note can be recorded while the last one is being transcribed.
  const transcriptions = useRef(new Set<Promise<boolean>>());
  function finishRecording() {
    const running = transcribeRecording().finally(() => transcriptions.current.delete(running));
    transcriptions.current.add(running);
  }

  async function attachPicture(appointment: Id) {
    const picture = await pickImage({ base64: true, quality: 0.8 });
    if (picture) void deleteFile(picture.uri);
    if (!picture?.base64) return;
    begin('Uploading...');
    if (await file(appointment, pictureUpload(picture), 'Upload failed.')) succeed('Attached.');
  }

  async function remove(attachment: Id) {
    const response = await api.attachmentDelete(attachment);
    if (isUnanswered(response)) void list.reload();
    await confirmed(
      response,
      'Attachment could not be removed. It is still listed.',
      'Attachment could not be removed. Check your connection and retry.',
    );
    list.setData((all) => all.filter((one) => one.id !== attachment));
  }

  return {
    note: note ?? (list.error ? { text: NOT_LOADED, failed: true } : undefined),
    fail,
    attachments: list.data ?? [],
    recording,
    toggleRecording: () => (recording ? finishRecording() : void startRecording()),
    /** Ends a running recording and waits for all transcripts; false if one failed. */
    async settleRecordings() {
      if (recording) finishRecording();
      const settled = await Promise.all(transcriptions.current);
      return settled.every(Boolean);
    },
    attachFile() {
      if (id !== undefined) return attachPicture(id).catch(() => fail('Upload failed.'));
      showAlert('Attachment', 'Save the appointment first, then attach files to it.');
    },
    remove: (attachment: Id) => write(() => remove(attachment), fail),
  };
}
