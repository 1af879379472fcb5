import { StatusBar } from 'expo-status-bar';
import { useState } from 'react';
import { Modal as NativeModal, type ModalProps as NativeModalProps } from 'react-native';

import { ToastHost } from './Toast';
import { useFocusReturn } from '../a11y/screenFocus';
import { useIsFocused } from '../navigation/nav';

interface ModalProps extends NativeModalProps {
  /** Accessibility label. */
  label?: string;
  /** It covers the screen in black, in every theme: the status bar gets light icons. */
  black?: boolean;
  ref?: React.Ref<React.ComponentRef<typeof NativeModal>>;
}

/** A `Modal` that shows only while its screen is focused, and mounts on first open. */
export function Modal({ visible = true, label, black = false, children, ...props }: ModalProps) {
  const isVisible = useIsFocused() && visible;
  const [hasOpened, setHasOpened] = useState(isVisible);
  if (isVisible && !hasOpened) setHasOpened(true);
  useFocusReturn(visible);
  if (!hasOpened) return null;
  return (
    <NativeModal aria-label={label} {...props} visible={isVisible}>
      {black && <StatusBar style="light" />}
      {children}
      <ToastHost />
    </NativeModal>
  );
}
