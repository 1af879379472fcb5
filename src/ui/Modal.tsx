import { Modal as NativeModal, type ModalProps as NativeModalProps } from 'react-native';

import { useIsFocused } from './nav';

export type ModalProps = NativeModalProps;

/** A dialog over the whole window; it shows only while its page is the one on top. */
export function Modal({ visible = true, ...props }: ModalProps) {
  const focused = useIsFocused();
  return <NativeModal {...props} visible={visible && focused} />;
}
