import { useRef, useState } from 'react';

import { consumeAuthNotice } from '@/net/authNotice';

/** The busy state and the message that all ways to sign in share. */
export function useAttempt() {
  const [busy, setBusy] = useState(false);
  // Initially the reason why the previous session ended, if any.
  const [message, setMessage] = useState(() => consumeAuthNotice());
  const isRunning = useRef(false);

  /** Runs one sign-in at a time; `signIn` returns the message to show, if any. */
  const run = async (signIn: () => Promise<string | void>) => {
    if (isRunning.current) return;
    setMessage('');
    setBusy((isRunning.current = true));
    const failure = await signIn().finally(() => setBusy((isRunning.current = false)));
    setMessage(failure || '');
  };

  return { busy, message, setMessage, run };
}

export type Attempt = ReturnType<typeof useAttempt>;
