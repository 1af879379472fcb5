import { useEffect, useState } from 'react';

import { useStore } from '@/lib/store';

import { createVoiceRecorder } from './voiceRecorder';

/**
 * Records a voice note. `start` asks for the permission and never rejects; `stop` returns the file.
 * A recording that is running when the component unmounts is discarded.
 */
export function useVoiceRecorder() {
  const [{ state, start, stop, cancel }] = useState(createVoiceRecorder);
  useEffect(() => cancel, [cancel]);
  return { ...useStore(state), start, stop, cancel };
}
