import { useEffect, useRef } from 'react';

import { connectCustomerLive } from '@/net/live';

/** Loads again whenever something about the signed-in customer has changed, while `active`. */
export function useCustomerLive(reload: () => unknown, active = true) {
  const latest = useRef(reload);
  useEffect(() => void (latest.current = reload));
  useEffect(() => {
    if (!active) return;
    const connected = connectCustomerLive((event) => {
      if (event !== 'live:ready') latest.current();
    });
    return () => void connected.then((stop) => stop());
  }, [active]);
}
