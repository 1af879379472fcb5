import { useEffect, useState, type ReactNode } from 'react';

interface DelayedProps {
  /** Milliseconds until the children come. */
  after?: number;
  fallback?: ReactNode;
  /** As a function, its code doesn't run before its time either. */
  children: ReactNode | (() => ReactNode);
}

/** Most waits are over before a person notices: what tells of one only shows when it takes longer. */
export function Delayed({ after = 400, fallback = null, children }: DelayedProps) {
  const [isLong, setLong] = useState(after === 0);
  useEffect(() => {
    const timer = setTimeout(setLong, after, true);
    return () => clearTimeout(timer);
  }, [after]);
  if (!isLong) return fallback;
  return typeof children === 'function' ? children() : children;
}
