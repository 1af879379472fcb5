import type { Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import type { Barcode, Size } from '@/platform/barcodeTypes';

export interface CameraPicture extends Size {
  uri: string;
  /** The JPEG without a `data:` prefix, when asked for. */
  base64?: string;
}

export interface CameraHandle {
  /** A silent JPEG, never mirrored; `quality` runs from 0 to 1. Rejects when there is no image. */
  takePicture(options?: {
    quality?: number;
    base64?: boolean;
    /** Android's unprocessed image: sooner, but perhaps sideways and of unknown size. */
    skipProcessing?: boolean;
  }): Promise<CameraPicture>;
}

export interface CameraViewProps {
  facing?: 'front' | 'back';
  torch?: boolean;
  /** From 0 (none) to 1. */
  zoom?: number;
  /** Enables pinch-to-zoom. */
  onZoomChange?: (zoom: number) => void;
  /** The types that `onBarcode` reports, for every frame in which one is seen. */
  barcodeTypes?: readonly string[];
  onBarcode?: (barcode: Barcode) => void;
  /** The camera couldn't be started. */
  onError?: (message: string) => void;
  style?: StyleProp<ViewStyle>;
  ref?: Ref<CameraHandle>;
}
