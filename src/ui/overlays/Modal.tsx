import { useState } from 'react';
import { Modal as NativeModal, type ModalProps as NativeModalProps } from 'react-native';

import { ToastHost } from './Toast';
import { useFocusReturn } from '../a11y/screenFocus';
import { useIsFocused } from '../navigation/nav';

export interface ModalProps extends NativeModalProps {
  /** What the dialog is about, for those who can't see it. */
  label?: string;
  ref?: React.Ref<React.ComponentRef<typeof NativeModal>>;
}

/** A dialog over the whole window; it shows only while its page is the one on top. */
export function Modal({ visible = true, label, children, ...props }: ModalProps) {
  const shown = useIsFocused() && visible;
  const [needed, setNeeded] = useState(shown);
  if (shown && !needed) setNeeded(true);
  useFocusReturn(visible);
  if (!needed) return null;
  return (
    <NativeModal aria-label={label} {...props} visible={shown}>
      {children}
      <ToastHost />
    </NativeModal>
  );
}
