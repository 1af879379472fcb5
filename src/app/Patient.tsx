import { useEffect, useState, type ReactNode } from 'react';

interface PatientProps {
  /** Milliseconds until the children come. */
  after?: number;
  meanwhile?: ReactNode;
  /** As a function, its code doesn't run before its time either. */
  children: ReactNode | (() => ReactNode);
}

/** Most waits are over before a person notices: what tells of one only shows when it takes longer. */
export function Patient({ after = 400, meanwhile = null, children }: PatientProps) {
  const [isLong, setLong] = useState(after === 0);
  useEffect(() => {
    const timer = setTimeout(setLong, after, true);
    return () => clearTimeout(timer);
  }, [after]);
  if (!isLong) return meanwhile;
  return typeof children === 'function' ? children() : children;
}
