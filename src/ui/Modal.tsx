import { useEffect, useRef } from 'react';
import { Modal as NativeModal, Platform, type ModalProps as NativeModalProps } from 'react-native';

import { onBackKey } from '@/platform/backKey';

import { useIsFocused } from './nav';
import { useFocusReturn } from './pageFocus';
import { ToastHost } from './Toast';

export interface ModalProps extends NativeModalProps {
  /** What the dialog is about, for those who can't see it. */
  label?: string;
  ref?: React.Ref<React.ComponentRef<typeof NativeModal>>;
}

/** A dialog over the whole window; it shows only while its page is the one on top. */
export function Modal({ visible = true, label, onRequestClose, children, ...props }: ModalProps) {
  const shown = useIsFocused() && visible;
  useBrowserBackKey(shown, onRequestClose);
  useFocusReturn(shown);
  return (
    <NativeModal
      aria-label={label}
      {...props}
      visible={shown}
      onRequestClose={Platform.OS === 'web' ? undefined : onRequestClose}
    >
      {children}
      <ToastHost />
    </NativeModal>
  );
}

/** A phone's dialogs hear the back key before the app does; in the browser they have to ask for it. */
function useBrowserBackKey(shown: boolean, onRequestClose: NativeModalProps['onRequestClose']) {
  const close = useRef(onRequestClose);
  useEffect(() => void (close.current = onRequestClose));
  useEffect(() => {
    if (!shown || Platform.OS !== 'web') return;
    return onBackKey(() => {
      (close.current as (() => void) | undefined)?.();
      return true;
    });
  }, [shown]);
}
