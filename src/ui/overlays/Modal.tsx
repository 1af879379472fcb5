import { useState } from 'react';
import { Modal as NativeModal, type ModalProps as NativeModalProps } from 'react-native';

import { ToastHost } from './Toast';
import { useFocusReturn } from '../a11y/screenFocus';
import { useIsFocused } from '../navigation/nav';

interface ModalProps extends NativeModalProps {
  /** Accessibility label. */
  label?: string;
  ref?: React.Ref<React.ComponentRef<typeof NativeModal>>;
}

/** A `Modal` that shows only while its screen is focused, and mounts on first open. */
export function Modal({ visible = true, label, children, ...props }: ModalProps) {
  const isVisible = useIsFocused() && visible;
  const [hasOpened, setHasOpened] = useState(isVisible);
  if (isVisible && !hasOpened) setHasOpened(true);
  useFocusReturn(visible);
  if (!hasOpened) return null;
  return (
    <NativeModal aria-label={label} {...props} visible={isVisible}>
      {children}
      <ToastHost />
    </NativeModal>
  );
}
