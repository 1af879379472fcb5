import { createContext, use, type ReactNode } from 'react';

const LockContext = createContext(false);

/** Whether the form around this control is busy, so that the control must not change. */
export const useFormLock = () => use(LockContext);

interface FormLockProps {
  busy: boolean;
  children?: ReactNode;
}

/**
 * Holds a form's controls. While it is busy they take no changes, so that what is sent is what the
 * form shows. A button that may still be pressed, such as "Cancel", goes outside.
 */
export function FormLock({ busy, children }: FormLockProps) {
  const isInsideBusyForm = useFormLock();
  return <LockContext value={busy || isInsideBusyForm}>{children}</LockContext>;
}
