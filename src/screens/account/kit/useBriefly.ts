import { useEffect, useState } from 'react';

/** A message that clears itself `ms` after it was last shown. */
export function useBriefly<T>(ms: number) {
  const [shown, setShown] = useState<{ message: T } | null>(null);
  useEffect(() => {
    if (!shown) return;
    const timer = setTimeout(() => setShown(null), ms);
    return () => clearTimeout(timer);
  }, [shown, ms]);
  return [shown?.message, (message: T) => setShown({ message })] as const;
}
