/*
 * Shows the webcam in a video element and takes barcodes and still pictures from it. Focus drives
 * the work: gaining it starts the webcam and the scan, and losing it runs their cleanups. Scanned
 * and simulated barcodes leave through the same handler, and a picture is either a queued
 * simulated one or the frame now showing.
 */
import { useEffect, useEffectEvent, useImperativeHandle, useRef } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Barcode } from '@/platform/barcodeTypes';
import { startWebBarcodeScan } from '@/platform/browser/barcodeScan';
import { grabFrame, magnification, playWebcam, setTorch } from '@/platform/browser/webcam';
import { on, recordCall } from '@/platform/device';
import { keepAwake } from '@/platform/keepAwake';

import type { CameraPicture, CameraViewProps } from './cameraProps';
import { usePinchZoom } from './usePinchZoom';
import { useIsFocused } from '../navigation/nav';

/**
 * To simulate: `__device.emit('camera', 'barcode', { data, type })` is one frame with a barcode,
 * and `__device.answer('camera', 'picture', { uri, width, height })` the next picture.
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
  const video = useRef<HTMLVideoElement>(null);
  const isFocused = useIsFocused();
  const pinch = usePinchZoom(zoom, onZoomChange);
  useEffect(() => (isFocused ? keepAwake() : undefined), [isFocused]);
  // Effect events read the latest props when called, so a new callback or zoom level reaches the
  // running webcam and scan without restarting them.
  const emitError = useEffectEvent((message: string) => onError?.(message));
  const emitBarcode = useEffectEvent((barcode: Barcode) => onBarcode?.(barcode));
  const getZoom = useEffectEvent(() => zoom);

  useEffect(() => {
    // The returned function becomes the effect's cleanup, so a change of `facing` ends the old
    // stream before the next one is asked for.
    if (isFocused && video.current) return playWebcam(video.current, facing, emitError);
  }, [isFocused, facing]);

  useEffect(() => {
    // Held in a local because React has already cleared the ref when this cleanup runs on unmount.
    const element = video.current;
    if (!torch || !element) return;
    setTorch(element, true);
    return () => setTorch(element, false);
  }, [torch]);

  // Joined into a string because effects compare dependencies by identity: a caller's new array
  // with the same types would otherwise restart the scan at each render. ['a', 'b'] becomes 'a,b'
  // and is split again below; an empty list becomes '', which starts no scan.
  const types = isFocused && onBarcode ? barcodeTypes?.join() : undefined;
  useEffect(() => {
    if (!types) return;
    const unsubscribe = on<Barcode>('camera', 'barcode', emitBarcode);
    const stop = startWebBarcodeScan({
      getVideo: () => video.current,
      getZoom,
      types: types.split(','),
      onDetected: emitBarcode,
    });
    return () => {
      unsubscribe();
      stop();
    };
  }, [types]);

  useImperativeHandle(ref, () => ({
    async takePicture({ quality = 1, base64 = false } = {}) {
      const queued = recordCall<CameraPicture | null>('camera', 'picture', { quality }, null);
      // A queued picture is returned as it is, without needing a webcam; null falls through to the
      // video.
      if (queued) return queued;
      const frame = grabFrame(video.current, zoom);
      if (!frame) throw new Error('The camera is not ready.');
      const uri = frame.toDataURL('image/jpeg', quality);
      const { width, height } = frame;
      // The data URL has its header before the comma and the base64 text after it, and base64
      // itself contains no comma.
      return { uri, width, height, base64: base64 ? uri.split(',')[1] : undefined };
    },
  }));

  const scale = magnification(zoom);
  // The front camera is mirrored by a negative horizontal scale: a magnification of 2 gives
  // `scale(-2, 2)`.
  const transform = `scale(${facing === 'front' ? -scale : scale}, ${scale})`;
  return (
    <View style={[styles.box, style]} {...pinch}>
      <video
        ref={video}
        aria-hidden
        autoPlay
        muted
        playsInline
        style={{
          position: 'absolute',
          width: '100%',
          height: '100%',
          objectFit: 'cover',
          transform,
        }}
      />
    </View>
  );
}

const styles = StyleSheet.create({ box: { overflow: 'hidden', backgroundColor: '#000000' } });
