import { useEffect, useState, type ReactNode } from 'react';

interface PatientProps {
  /** Milliseconds until the children come. */
  after?: number;
  meanwhile?: ReactNode;
  children: ReactNode;
}

/** Most waits are over before a person notices: what tells of one only shows when it takes longer. */
export function Patient({ after = 400, meanwhile = null, children }: PatientProps) {
  const [isLong, setLong] = useState(after === 0);
  useEffect(() => {
    const timer = setTimeout(setLong, after, true);
    return () => clearTimeout(timer);
  }, [after]);
  return isLong ? children : meanwhile;
}
