import { CameraView as NativeCamera, type BarcodeType } from 'expo-camera';
import { useEffect, useImperativeHandle, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import { withDeadline } from '@/net/deadline';
import { barcodeTypeName } from '@/platform/barcodeTypes';
import { keepAwake } from '@/platform/keepAwake';

import type { CameraViewProps } from './cameraProps';
import { usePinchZoom } from './usePinchZoom';
import { useIsFocused } from '../navigation/nav';

const PICTURE_TIMEOUT_MS = 10_000;

/**
 * The live camera, cropped to fill its box; off while its screen is covered. Call
 * `requestCameraPermission` before showing it.
 */
export function CameraView({
  facing = 'back',
  torch = false,
  zoom = 0,
  onZoomChange,
  barcodeTypes,
  onBarcode,
  onError,
  style,
  ref,
}: CameraViewProps) {
  const camera = useRef<NativeCamera>(null);
  const isFocused = useIsFocused();
  const pinch = usePinchZoom(zoom, onZoomChange);
  useEffect(() => (isFocused ? keepAwake() : undefined), [isFocused]);
  useImperativeHandle(ref, () => ({
    async takePicture({ quality = 1, base64 = false, skipProcessing = false } = {}) {
      const options = { quality, base64, skipProcessing, shutterSound: false };
      // The call never settles if the camera hasn't started, or is closed before it has saved.
      const picture = await withDeadline(
        () => camera.current?.takePictureAsync(options),
        PICTURE_TIMEOUT_MS,
      );
      if (!picture) throw new Error('The camera is not ready.');
      return picture;
    },
  }));
  return (
    <View style={[styles.box, style]} {...pinch}>
      {isFocused && (
        // Its default focus is continuous; `autofocus="on"` would focus once and then lock.
        <NativeCamera
          ref={camera}
          facing={facing}
          enableTorch={torch}
          zoom={zoom}
          animateShutter={false}
          barcodeScannerSettings={
            barcodeTypes && { barcodeTypes: [...barcodeTypes] as BarcodeType[] }
          }
          // Stays set while `onBarcode` comes and goes: changing it restarts the camera.
          onBarcodeScanned={
            barcodeTypes && ((read) => onBarcode?.({ ...read, type: barcodeTypeName(read.type) }))
          }
          onMountError={({ message }) => onError?.(message)}
          style={StyleSheet.absoluteFill}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ box: { overflow: 'hidden', backgroundColor: '#000000' } });
