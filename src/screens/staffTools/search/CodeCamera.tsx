/*
 * Shows a full-screen camera and hands over one code per opening. The parent owns `visible`, and
 * the live view is mounted only while that is true, so each opening starts with a fresh read flag
 * and error state. A successful read first asks the parent to close and then reports the code.
 */
import { useRef, useState } from 'react';
import { StyleSheet } from 'react-native';

import type { Barcode } from '@/platform/barcodeTypes';
import { IconButton } from '@/ui/buttons/IconButton';
import { useTopInset } from '@/ui/layout/insets';
import { CameraView } from '@/ui/media/CameraView';
import { Modal } from '@/ui/overlays/Modal';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

const BARCODE_TYPES = ['qr', 'ean13', 'code128', 'code39', 'datamatrix', 'pdf417'];

interface CodeCameraProps {
  onCode: (code: string) => void;
  onClose: () => void;
}

/** A plain full-screen camera that reports the first code it reads. */
export function CodeCamera({ visible, ...props }: CodeCameraProps & { visible: boolean }) {
  return (
    <Modal
      black
      visible={visible}
      animationType="slide"
      label="Scan a tag"
      onRequestClose={props.onClose}
    >
      <View style={styles.root}>{visible && <LiveView {...props} />}</View>
    </Modal>
  );
}

function LiveView({ onCode, onClose }: CodeCameraProps) {
  const top = useTopInset(6);
  // A ref, because the camera can report again before the next render; state would still hold the
  // old value then, and the code would be reported twice.
  const hasRead = useRef(false);
  const [hasFailed, setHasFailed] = useState(false);
  const onScanned = ({ data }: Barcode) => {
    const code = data.trim();
    // A blank code doesn't set the flag, so the camera goes on reading. " A12 " is reported as
    // "A12".
    if (hasRead.current || !code) return;
    hasRead.current = true;
    onClose();
    onCode(code);
  };
  // Later siblings are drawn on top, so the message and the close button must follow the camera,
  // which fills the whole area.
  return (
    <>
      <CameraView
        barcodeTypes={BARCODE_TYPES}
        onBarcode={onScanned}
        onError={() => setHasFailed(true)}
        style={StyleSheet.absoluteFill}
      />
      {hasFailed && (
        <Text variant="body" accessibilityRole="alert" style={styles.failure}>
          The camera could not be started. Close it and type the code.
        </Text>
      )}
      <View style={[styles.close, { top }]}>
        <IconButton icon="close" label="Close scanner" color="#FFFFFF" onPress={onClose} />
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  root: { flex: 1, justifyContent: 'center', backgroundColor: '#000000' },
  close: { position: 'absolute', right: 16, borderRadius: 24, backgroundColor: 'rgba(0,0,0,0.6)' },
  failure: { padding: 32, color: '#FFFFFF', textAlign: 'center' },
});
