import { useEffect, useEffectEvent } from 'react';

import { connectCustomerLive } from '@/net/live';

/** Reloads on each live event about the signed-in customer, while `active`. */
export function useCustomerLive(reload: () => unknown, active = true) {
  const onChange = useEffectEvent(reload);
  useEffect(() => {
    if (!active) return;
    const connection = connectCustomerLive((event) => {
      if (event !== 'live:ready') onChange();
    });
    return () => void connection.then((disconnect) => disconnect());
  }, [active]);
}
