import { StatusBar } from 'expo-status-bar';
import { useEffect, useEffectEvent, useState } from 'react';
import { Modal as NativeModal, type ModalProps as NativeModalProps } from 'react-native';

import { onBackKey } from '@/platform/backKey';

import { ToastHost } from './Toast';
import { useFocusReturn } from '../a11y/screenFocus';
import { useReducedEffects } from '../motion/useLoop';
import { useIsFocused } from '../navigation/nav';

interface ModalProps extends Omit<NativeModalProps, 'onRequestClose'> {
  /** Called by the back key. */
  onRequestClose?: () => void;
  /** Accessibility label. */
  label?: string;
  /** The content is black in every theme, so the status bar needs light icons. */
  black?: boolean;
  ref?: React.Ref<React.ComponentRef<typeof NativeModal>>;
}

/** A `Modal` that shows only while its screen is focused, and mounts on first open. */
export function Modal({ visible = true, label, black = false, children, ...props }: ModalProps) {
  const isVisible = useIsFocused() && visible;
  const animationType = useReducedEffects() ? 'none' : props.animationType;
  const [hasOpened, setHasOpened] = useState(isVisible);
  if (isVisible && !hasOpened) setHasOpened(true);
  useFocusReturn(visible);
  // In the browser, the native modal takes the back key only after its entrance animation.
  const onEarlyBack = useEffectEvent(() => {
    props.onRequestClose?.();
    return true;
  });
  useEffect(() => (isVisible ? onBackKey(() => onEarlyBack()) : undefined), [isVisible]);
  if (!hasOpened) return null;
  return (
    <NativeModal aria-label={label} {...props} animationType={animationType} visible={isVisible}>
      {black && <StatusBar style="light" />}
      {children}
      <ToastHost />
    </NativeModal>
  );
}
