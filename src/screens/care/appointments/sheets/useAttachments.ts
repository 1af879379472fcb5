import { useEffect, useRef, useState } from 'react';

import { useSession } from '@/context/app';
import { asList, type Id } from '@/net/reading';
import { api } from '@/net/storefront';
import { showAlert } from '@/platform/alerts';
import { pickImage } from '@/platform/imagePicker';
import { useLoad } from '@/ui/data/useLoad';
import { useVoiceRecorder } from '@/ui/media/useVoiceRecorder';
import { showToast } from '@/ui/overlays/Toast';

import { confirmed } from '../../confirmed';
import { authorOf } from '../../tasks/task';
import type { Editor } from '../useEditor';
import { attach, pictureUpload, readAttachment, transcribe } from './attachments';
import type { Note } from './SheetFooter';

const NOT_LOADED = 'Attachments could not be loaded. Reopen this appointment to retry.';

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
    () => confirmed(api.attachments('appointment', String(id)), NOT_LOADED),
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

  const tell = (text: string) => setNote({ text });
  const fail = (text: string) =>
    isOpen.current ? setNote({ text, failed: true }) : showToast(text);

  async function file(appointment: Id, upload: Parameters<typeof attach>[1]) {
    const { success, attachment } = await attach(appointment, upload, author);
    if (!success) return false;
    const added = readAttachment(attachment);
    if (added && list.data) list.setData((rest) => [added, ...rest]);
    else void list.reload();
    return true;
  }

  async function startRecording() {
    const result = await start();
    if (result.started) return;
    const { denied } = result;
    showAlert(
      'Voice note',
      denied ? 'Microphone permission denied.' : 'Could not start the microphone.',
    );
  }

  async function finishRecording() {
    tell('Transcribing...');
    const upload = await stop()
      .then((recorded) => recorded && transcribe(recorded))
      .catch(() => null);
    if (!upload) return fail('Recording failed.');
    const { transcript } = upload;
    if (transcript) onTranscript(transcript);
    if (id !== undefined && !(await file(id, upload))) {
      return fail('The voice note could not be attached.');
    }
    if (!isOpen.current && id === undefined) return fail('The voice note was not saved.');
    if (transcript) tell('Transcript added to notes.');
    else fail('Could not make out the audio.');
  }

  async function attachPicture(appointment: Id) {
    const picture = await pickImage({ base64: true, quality: 0.8 });
    if (!picture?.base64) return;
    tell('Uploading...');
    if (await file(appointment, pictureUpload(picture))) tell('Attached.');
    else fail('Upload failed.');
  }

  async function remove(attachment: Id) {
    await confirmed(
      api.attachmentDelete(attachment),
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
    toggleRecording: () => void (recording ? finishRecording() : startRecording()),
    attachFile() {
      if (id !== undefined) return attachPicture(id).catch(() => fail('Upload failed.'));
      showAlert('Attachment', 'Save the appointment first, then attach files to it.');
    },
    remove: (attachment: Id) => write(() => remove(attachment), fail),
  };
}
