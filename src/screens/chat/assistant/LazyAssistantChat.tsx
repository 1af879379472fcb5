import { useEffect, useEffectEvent, useState } from 'react';

import { showAlert } from '@/platform/alerts';

import type { AssistantChatProps } from './AssistantChat';

const load = () => import('./AssistantChat');

/** `AssistantChat` for a host that opens it; its code is loaded when it is first opened. */
export function LazyAssistantChat(props: AssistantChatProps & { open: boolean }) {
  const [loaded, setLoaded] = useState<Awaited<ReturnType<typeof load>>>();
  const onFailed = useEffectEvent(() => {
    props.onClose?.();
    showAlert('Assistant', 'Could not open the assistant. Check your connection and retry.');
  });
  const isNeeded = props.open && !loaded;
  useEffect(() => {
    if (isNeeded) load().then(setLoaded, () => onFailed());
  }, [isNeeded]);
  return loaded ? <loaded.AssistantChat {...props} /> : null;
}
