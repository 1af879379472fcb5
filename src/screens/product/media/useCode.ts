import { useEffect, useState } from 'react';

/** A module that is loaded when it is first needed; 'missing' when it doesn't come. */
export function useCode<Module extends object>(
  load: () => Promise<Module>,
  when = true,
): Module | null | 'missing' {
  const [code, setCode] = useState<Module | null | 'missing'>(null);
  const isWanted = when && code === null;
  useEffect(() => {
    if (!isWanted) return;
    load().then(setCode, () => setCode('missing'));
    // eslint-disable-next-line react-hooks/exhaustive-deps -- it names the same module every time
  }, [isWanted]);
  return code;
}
