/*
 * Covers the camera picture with four dimmed areas that leave a clear window for the barcode. The
 * areas above and below share the spare height and those at the sides the spare width, so the
 * window is centred by layout alone. While scanning it has a pale border and a laser line;
 * afterwards the border takes the given colour and the line goes.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { View } from '@/ui/View';

import type { Rect } from '../tagText/readTagText';

interface ScanFrameProps {
  /**
   * Only its width and height are used. The drawn window therefore agrees with this rectangle only
   * if the rectangle is centred in the view.
   */
  frame: Rect;
  color: string;
  isScanning: boolean;
  /** A result card covers the space under the frame, so the children move above it. */
  hasCard: boolean;
  children: ReactNode;
}

/**
 * Each corner is a square with borders on its two outer edges; the colour is added when it is
 * drawn.
 */
const CORNERS = [
  { top: 0, left: 0, borderTopWidth: 3, borderLeftWidth: 3 },
  { top: 0, right: 0, borderTopWidth: 3, borderRightWidth: 3 },
  { bottom: 0, left: 0, borderBottomWidth: 3, borderLeftWidth: 3 },
  { bottom: 0, right: 0, borderBottomWidth: 3, borderRightWidth: 3 },
];

/** Dims the camera around the frame in which the barcode belongs. */
export function ScanFrame({ frame, color, isScanning, hasCard, children }: ScanFrameProps) {
  const { width, height } = frame;
  // In a view 400 wide, a frame of 300 leaves 50 for each side area.
  return (
    <View style={styles.root}>
      <View style={styles.dimmed}>
        {hasCard && <View style={[styles.status, styles.above]}>{children}</View>}
      </View>
      <View style={styles.row}>
        <View style={styles.dimmed} />
        <View style={[styles.frame, { width, height }]}>
          <View style={[styles.border, !isScanning && { borderColor: color }]} />
          {CORNERS.map((corner, index) => (
            <View key={index} style={[styles.corner, corner, { borderColor: color }]} />
          ))}
          {isScanning && <View style={[styles.laser, { backgroundColor: color }]} />}
        </View>
        <View style={styles.dimmed} />
      </View>
      <View style={styles.dimmed}>
        {!hasCard && <View style={[styles.status, styles.below]}>{children}</View>}
      </View>
    </View>
  );
}

/**
 * The root ignores touches, so they reach the camera and the controls. The status block is
 * positioned absolutely, so long text can't shift the window; its offset of 16 is measured from
 * the edge of the dimmed area that faces the frame.
 */
const styles = StyleSheet.create({
  root: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  row: { flexDirection: 'row' },
  dimmed: { flex: 1, backgroundColor: 'rgba(0,0,0,0.62)' },
  frame: { justifyContent: 'center' },
  border: { ...StyleSheet.absoluteFill, borderWidth: 1, borderColor: 'rgba(255,255,255,0.35)' },
  corner: { position: 'absolute', width: 28, height: 28 },
  laser: { height: 2, marginHorizontal: 16, opacity: 0.9 },
  above: { bottom: 16 },
  below: { top: 16 },
  status: { position: 'absolute', right: 24, left: 24, alignItems: 'center', gap: 10 },
});
