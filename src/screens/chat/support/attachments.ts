/*
 * Turns picked photos and recorded voice notes into uploads for the outbox. A photo passes through
 * permission, picker and conversion to a data URL; a voice note is started and stopped on one
 * recorder, whose state is exposed to the screen. Failures up to the handover are shown here as
 * alerts, and from there on the outbox deals with them.
 */
import { showAlert } from '@/platform/alerts';
import { requestCameraPermission } from '@/platform/camera';
import { deleteFile, readBase64 } from '@/platform/files';
import * as picker from '@/platform/imagePicker';
import type { PickedImage } from '@/platform/mediaTypes';
import type { PermissionAlert } from '@/platform/permissionAlert';
import { createVoiceRecorder } from '@/ui/media/voiceRecorder';

import type { Outbox } from './outbox';
import { voiceFile } from '../kit/upload';

const PHOTO = { quality: 0.7, base64: true };

/**
 * Prefers the data the picker delivered, then reads the file; a uri that already is a data URL is
 * returned as it stands. Data "AAAA" of type image/png gives "data:image/png;base64,AAAA". Empty
 * data throws, which attachPhoto turns into its alert.
 */
async function dataUrlOf({ uri, mime, base64 }: PickedImage) {
  if (!base64 && uri.startsWith('data:')) return uri;
  const data = base64 || (await readBase64(uri));
  if (!data) throw new Error('The image is empty.');
  return `data:${mime};base64,${data}`;
}

/** Takes photos and voice notes, and hands them to the outbox. */
export function createAttachments({ uploadAndSend }: Outbox) {
  const recorder = createVoiceRecorder();

  async function sendImageAsset(image: PickedImage) {
    const filename = image.name || `photo_${Date.now()}.jpg`;
    // The file is deleted whether or not it could be read, but only after the reading has ended.
    const dataUrl = await dataUrlOf(image).finally(() => deleteFile(image.uri));
    // Not awaited, so the catch in attachPhoto covers only picking and reading, and a failed
    // upload isn't reported as an unreadable image.
    void uploadAndSend({ kind: 'image', dataUrl, filename, mime: image.mime });
  }

  async function attachPhoto(
    permit: (alert: PermissionAlert) => Promise<boolean>,
    message: string,
    pick: typeof picker.pickImage,
  ) {
    try {
      if (!(await permit({ title: 'Permission', message }))) return;
      const image = await pick(PHOTO);
      if (image) await sendImageAsset(image);
    } catch {
      showAlert('Photo', 'Could not read image.');
    }
  }

  // Stops a second tap from starting another recording while the first still waits, for example
  // for the permission prompt.
  let starting = false;
  async function startRec() {
    if (starting) return;
    starting = true;
    const message = 'Allow microphone access to record a voice note.';
    const result = await recorder.start({ title: 'Permission', message });
    starting = false;
    if (result.started || result.denied) return;
    showAlert('Voice', 'Could not start recording. Allow microphone access.');
  }

  async function stopRec(cancel: boolean) {
    if (cancel) return recorder.cancel();
    // Read before stopping, because the catch below needs to know how long the recording had been
    // running.
    const { seconds } = recorder.state.get();
    try {
      const recording = await recorder.stop();
      if (!recording) return;
      // A recording of 0.6 seconds is deleted unsent; one of exactly 1 second is sent.
      if (recording.seconds < 1) return await deleteFile(recording.uri);
      const file = await voiceFile(recording);
      await uploadAndSend({ kind: 'voice', ...file, meta: { duration: recording.seconds } });
    } catch {
      // Android can't finish a recording that is stopped right after its start.
      if (seconds) showAlert('Voice', 'Could not save the voice note.');
    }
  }

  return {
    recorder: recorder.state,
    startRec,
    stopRec,
    pickPhoto: () =>
      attachPhoto(
        picker.requestPhotoPermission,
        'Allow photo access to attach images.',
        picker.pickImage,
      ),
    takePhoto: () =>
      attachPhoto(
        requestCameraPermission,
        'Allow camera access to take a photo.',
        picker.takePhoto,
      ),
  };
}
