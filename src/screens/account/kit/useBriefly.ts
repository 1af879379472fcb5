import { useState } from 'react';

/** A message that clears itself after `ms`. Showing it again meanwhile doesn't prolong it. */
export function useBriefly<T>(ms: number) {
  const [message, setMessage] = useState<T>();
  const show = (next: T) => {
    setMessage(next);
    setTimeout(() => setMessage(undefined), ms);
  };
  return [message, show] as const;
}
