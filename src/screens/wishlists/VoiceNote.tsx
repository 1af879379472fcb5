import { useState } from 'react';

import { mediaUrl } from '@/config/media';
import { errorText } from '@/lib/errors';
import { deleteFile } from '@/platform/files';
import { playAudio } from '@/ui/media/playback';
import { useVoiceRecorder } from '@/ui/media/useVoiceRecorder';
import { showToast } from '@/ui/overlays/Toast';

import { Act } from './Act';

interface VoiceNoteProps {
  /** '' while the line has no note. */
  url: string;
  onRecorded: (uri: string) => Promise<void>;
}

/** Records a line's voice note and, once there is one, plays it. */
export function VoiceNote({ url, onRecorded }: VoiceNoteProps) {
  const { recording, start, stop } = useVoiceRecorder();
  const [saving, setSaving] = useState(false);

  async function record() {
    const result = await start();
    if (!result.started) showToast(result.message || 'Microphone error');
  }

  async function finish() {
    const file = await stop();
    if (!file) return;
    if (file.seconds >= 1) return onRecorded(file.uri);
    // Probably a double tap. Saving it would be final: a line's note can't be recorded again.
    await deleteFile(file.uri);
    showToast('Too short: nothing was recorded.');
  }

  // Returns no promise, because the button shows "Saving…" instead of the busy overlay.
  function save() {
    setSaving(true);
    void finish()
      .catch((error: unknown) => showToast(errorText(error, 'Microphone error')))
      .finally(() => setSaving(false));
  }

  const play = () => playAudio(mediaUrl(url)).catch(() => showToast('Cannot play'));

  if (saving) return <Act busy icon="mic-outline" label="Saving…" onPress={save} />;
  if (recording) return <Act danger icon="stop" label="Stop" onPress={save} />;
  if (url) return <Act icon="play" label="Voice" onPress={play} />;
  return <Act icon="mic-outline" label="Voice Note" onPress={record} />;
}
