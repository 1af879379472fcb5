import { useState, type ComponentType } from 'react';

import { useNav } from '@/ui/navigation/nav';

import type { PhoneAuthModalProps } from './PhoneAuthModal';

/** The phone sign-in dialog, loaded lazily when it first opens. */
export function usePhoneSignIn() {
  const nav = useNav();
  const [Dialog, setDialog] = useState<ComponentType<PhoneAuthModalProps> | null>(null);
  const [visible, setVisible] = useState(false);
  const open = async () => {
    const { PhoneAuthModal } = await import('./PhoneAuthModal');
    setDialog(() => PhoneAuthModal);
    setVisible(true);
  };
  const dialog = Dialog && (
    <Dialog
      visible={visible}
      onClose={() => setVisible(false)}
      onSuccess={() => nav?.reset('Main')}
    />
  );
  return { open, dialog };
}
