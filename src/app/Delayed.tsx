import { useEffect, useState, type ReactNode } from 'react';

interface DelayedProps {
  /** Milliseconds until the children render. */
  after?: number;
  fallback?: ReactNode;
  /** A function also defers evaluating the modules that it uses. */
  children: ReactNode | (() => ReactNode);
}

/** Renders its children after a delay, so that a short wait never flashes a loading indicator. */
export function Delayed({ after = 400, fallback = null, children }: DelayedProps) {
  const [elapsed, setElapsed] = useState(after === 0);
  useEffect(() => {
    const timer = setTimeout(setElapsed, after, true);
    return () => clearTimeout(timer);
  }, [after]);
  if (!elapsed) return fallback;
  return typeof children === 'function' ? children() : children;
}
