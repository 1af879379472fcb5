import { useEffect, useRef, useState } from 'react';

import { useSession } from '@/context/app';
import { sameUser } from '@/context/session/session';
import { asList, asText, type Id } from '@/net/reading';
import { isFailure, isUnanswered, messageOf } from '@/net/result';
import { api } from '@/net/storefront';
import { showAlert } from '@/platform/alerts';
import { deleteFile } from '@/platform/files';
import { pickImage } from '@/platform/imagePicker';
import { succeeded } from '@/ui/data/succeeded';
import { unconfirmed } from '@/ui/data/unconfirmed';
import { untilSent } from '@/ui/data/untilSent';
import { useLoad } from '@/ui/data/useLoad';
import { useVoiceRecorder } from '@/ui/media/useVoiceRecorder';
import { showToast } from '@/ui/overlays/Toast';

import { attach, pictureUpload, readAttachment, voiceUpload } from './attachments';
import type { Note } from './SheetNote';
import { authorOf } from '../../tasks/task';
import type { Editor } from '../useEditor';

const DOUBLE_TAP_MS = 400;
const NOT_LOADED = 'Attachments could not be loaded. Reopen this appointment to retry.';

const MAYBE_ATTACHED = unconfirmed('the file', 'saved', 'at the attachments here');
const NOT_ATTACHED = 'The voice note could not be attached.';
const MAYBE_SAVED = unconfirmed('the voice note', 'saved');
const SAVED_ONCE = `${MAYBE_SAVED} Trying again doesn’t save it twice.`;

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
  const [isSameUser] = useState(sameUser);
  function fail(text: string) {
    if (isOpen.current) setNote({ text, failed: true });
    // The next user must not see it.
    else if (isSameUser()) showToast(text);
  }

  /** Returns `refused` or `unanswered` after a failure, else ''. */
  async function file(
    appointment: Id,
    upload: Parameters<typeof attach>[1],
    refused: string,
    unanswered: string,
  ) {
    const response = await attach(appointment, upload, author);
    if (!response.success) {
      if (!isUnanswered(response)) return refused;
      void list.reload();
      return unanswered;
    }
    const added = readAttachment(response.attachment);
    if (added && list.data) list.setData((rest) => [added, ...rest]);
    else void list.reload();
    return '';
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
      .then((recorded) => recorded && voiceUpload(recorded))
      .catch(() => null);
    const problem = (text: string) => (fail(text), false);
    if (!upload) return problem('Recording failed.');

    const { data_url: dataUrl, filename, mime } = upload;
    let transcript = '';
    /** Unless these have loaded, the note can't be told from an earlier one, and is filed again. */
    const earlier = list.data?.map((one) => one.id);
    const unanswered = earlier ? SAVED_ONCE : MAYBE_SAVED;
    /** Whether an attempt to file it got no answer. The next one checks whether it arrived. */
    let maybeSaved = false;
    const isSent = await untilSent(async () => {
      let failure = '';
      if (id !== undefined && earlier && maybeSaved) {
        const response = await api.attachments('appointment', String(id));
        if (isFailure(response)) return { title: 'Voice note', message: unanswered };
        const isSaved = asList(response.attachments, readAttachment).some(
          (one) =>
            one.kind === 'voice' && one.transcript === transcript && !earlier.includes(one.id),
        );
        if (isSaved) {
          void list.reload();
          return null;
        }
      }
      if (!transcript) {
        const response = await api.custChatUpload({ dataUrl, filename, mime });
        // Or it would be filed as the next user.
        if (response._aborted) return null;
        transcript = asText(response.transcript).trim();
        if (transcript) onTranscript(transcript);
        else if (isFailure(response)) failure = messageOf(response, 'Upload failed.');
      }
      // Without an appointment to be filed with, only the transcript is kept.
      if (id !== undefined) {
        failure = await file(id, { ...upload, transcript }, NOT_ATTACHED, unanswered);
        maybeSaved ||= failure === unanswered;
      } else if (!isOpen.current) {
        failure = '';
      }
      return failure ? { title: 'Voice note', message: failure } : null;
    });
    if (!isSent) {
      setNote((last) => (last?.failed ? last : undefined));
      return isSameUser();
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
  // One button starts and stops, so the second tap of a double tap must not undo the first.
  const [canRecord, setCanRecord] = useState(true);
  function toggleRecording() {
    setCanRecord(false);
    setTimeout(() => setCanRecord(true), DOUBLE_TAP_MS);
    // The button ignores taps until the promise settles: starting can take longer than a double tap.
    return recording ? finishRecording() : startRecording();
  }

  async function attachPicture(appointment: Id) {
    const picture = await pickImage({ base64: true, quality: 0.8 });
    if (picture) void deleteFile(picture.uri);
    if (!picture?.base64) return;
    begin('Uploading...');
    const upload = pictureUpload(picture);
    const problem = await file(appointment, upload, 'Upload failed.', MAYBE_ATTACHED);
    if (problem) fail(problem);
    else succeed('Attached.');
  }

  async function remove(attachment: Id) {
    const response = await api.attachmentDelete(attachment);
    if (isUnanswered(response)) void list.reload();
    await succeeded(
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
    canRecord,
    toggleRecording,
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
