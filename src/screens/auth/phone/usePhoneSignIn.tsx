/*
 * Imports the dialog's module on `open` and then shows it through state; closing only hides it,
 * and success finishes the sign-in at Main.
 */
import { useState, type ComponentType } from 'react';

import type { PhoneAuthModalProps } from './PhoneAuthModal';
import { useFinishSignIn } from '../useFinishSignIn';

/** The phone sign-in dialog, loaded lazily when it first opens. */
export function usePhoneSignIn() {
  const finish = useFinishSignIn();
  const [Dialog, setDialog] = useState<ComponentType<PhoneAuthModalProps> | null>(null);
  const [visible, setVisible] = useState(false);
  const open = async () => {
    const { PhoneAuthModal } = await import('./PhoneAuthModal');
    // React calls a bare function as a state updater, so the component is wrapped in one.
    setDialog(() => PhoneAuthModal);
    setVisible(true);
  };
  const dialog = Dialog && (
    <Dialog visible={visible} onClose={() => setVisible(false)} onSuccess={() => finish('Main')} />
  );
  return { open, dialog };
}
