import { useDeferredValue, type ReactElement, type ReactNode } from 'react';

/** False in the first frame. React then renders again, in slices that let touches through. */
const useIsPainted = () => useDeferredValue(true, false);

/** Mounts the lower part of a long page after its top has been painted. */
export function BelowFold({ children }: { children: ReactNode }) {
  return useIsPainted() ? children : null;
}

/** The rows of a list that isn't virtualised: the first `count` at once, the rest after them. */
export function FirstRows({ count, children }: { count: number; children: ReactElement[] }) {
  return useIsPainted() ? children : children.slice(0, count);
}
