/*
 * Joins the camera, the scanner store and the overlay into one modal. Barcodes, captures, photos
 * and typed codes go to the store; its `phase` comes back through `useStore` and decides whether
 * the controls or a result card is shown. Torch, zoom, log visibility and camera failure are
 * local, because they concern only this view. The store must be configured before it is opened,
 * and the order of the effects sees to that.
 */
import { useEffect, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';

import { useStore } from '@/lib/store';
import { legible } from '@/theme/readableOn';
import { KeyboardAvoidingView } from '@/ui/KeyboardAvoidingView';
import { HStack } from '@/ui/layout/HStack';
import { useBottomInset, useSidePadding, useTopInset } from '@/ui/layout/insets';
import type { CameraHandle } from '@/ui/media/cameraProps';
import { CameraView } from '@/ui/media/CameraView';
import { Modal } from '@/ui/overlays/Modal';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { DecoderLog } from './DecoderLog';
import { frameIn, TAG_BARCODE_TYPES } from './liveReads';
import { OverlayButton } from './OverlayButton';
import { FailedCard, FoundCard, MissCard } from './ResultCards';
import { OPENING_ZOOM, ScanControls, TypingBar } from './ScanControls';
import { ScanFrame } from './ScanFrame';
import { createScanner } from './scannerStore';
import { ScanStatus, TypingHint } from './ScanStatus';
import type { ScanCard, ScanOptions } from './types';

interface TagScannerProps<Card extends ScanCard> extends ScanOptions<Card> {
  /** Ask with `allowScanning` before setting it. */
  visible: boolean;
  /**
   * Called for the close button and the modal's own close request. The scanner stays up until the
   * caller sets `visible` to false.
   */
  onClose: () => void;
  title?: string;
  confirmLabel?: string;
  accent?: string;
  /** Lets the not-found card offer a search for the code. */
  onUseCode?: (code: string) => void;
}

/** The full-screen scanner: live barcodes, the shutter, a photo or a typed code. */
export function TagScanner<Card extends ScanCard>({
  visible,
  onClose,
  title = 'Scan jewellery tag / QR',
  confirmLabel = 'Add to list',
  accent = '#C9A227',
  onUseCode,
  ...options
}: TagScannerProps<Card>) {
  // Filled only while the scanner is visible, because the camera view is mounted only then.
  const camera = useRef<CameraHandle>(null);
  // Zero by zero until the first layout arrives, then the size of the modal's content.
  const [view, setView] = useState({ width: 0, height: 0 });
  // The lazy initialiser creates one store for the component's lifetime; building it on each
  // render would throw away the scan in progress.
  const [scanner] = useState(() => createScanner({ ...options, view }));
  // Has no dependency list on purpose: it runs after each render, so the store works with the
  // current callbacks and view size. It stands above the opening effect because React runs effects
  // in order, and `open` needs the new options.
  useEffect(() => scanner.configure({ ...options, camera, view }));
  // What `open` returns serves as the effect's cleanup, which runs when `visible` turns false or
  // the component unmounts.
  useEffect(() => (visible ? scanner.open() : undefined), [visible, scanner]);
  const state = useStore(scanner.state);

  const [torch, setTorch] = useState(false);
  const [zoom, setZoom] = useState(OPENING_ZOOM);
  const [hasCameraFailed, setHasCameraFailed] = useState(false);
  // Not reset with the others below, so a log left open is open again next time.
  const [isLogOpen, setIsLogOpen] = useState(false);
  const [wasVisible, setWasVisible] = useState(visible);
  // Setting state during render makes React render again before anything is painted, so the
  // scanner never appears with the last session's torch or zoom. Updating `wasVisible` ends the
  // loop: the next pass finds both values equal.
  if (visible !== wasVisible) {
    setWasVisible(visible);
    setTorch(false);
    setZoom(OPENING_ZOOM);
    setHasCameraFailed(false);
  }

  const padding = {
    ...useSidePadding(),
    paddingTop: useTopInset(8),
    paddingBottom: useBottomInset() + 16,
  };
  // A light theme's accent can be too dark to see over the camera.
  const glow = legible(accent, '#1F1F1F');
  // The found card needs both the phase and a non-null `found`, so each is checked below.
  const { phase, found, code, type } = state;
  // A view of 800 by 400 is wide; a square one, or one not yet measured, is not.
  const isWide = view.width > view.height;

  // Live reads are passed on only in the "scan" phase, so a barcode still in view can't replace
  // the result on display. The frame's children move up for the found, miss and failed phases but
  // not for "detected", where the controls remain. Pressing the typing button turns null into ""
  // to open the bar, and any text back into null, so closing the bar discards what was typed.
  return (
    <Modal black visible={visible} animationType="slide" label={title} onRequestClose={onClose}>
      <View style={styles.root} onLayout={({ nativeEvent }) => setView(nativeEvent.layout)}>
        {visible && (
          <CameraView
            ref={camera}
            torch={torch}
            zoom={zoom}
            onZoomChange={setZoom}
            barcodeTypes={options.strict?.formats ?? TAG_BARCODE_TYPES}
            onBarcode={phase === 'scan' ? scanner.onBarcode : undefined}
            onError={() => setHasCameraFailed(true)}
            style={StyleSheet.absoluteFill}
          />
        )}
        <ScanFrame
          frame={frameIn(view)}
          color={glow}
          isScanning={phase === 'scan'}
          hasCard={phase !== 'scan' && phase !== 'detected'}
        >
          <ScanStatus state={state} color={glow} hasCameraFailed={hasCameraFailed} />
        </ScanFrame>

        <KeyboardAvoidingView behavior="padding" style={styles.overlay}>
          <View style={[styles.overlay, padding]}>
            <HStack gap={10} style={styles.topBar}>
              <Text variant="heading" accessibilityRole="header" style={styles.title}>
                {title}
              </Text>
              <OverlayButton
                icon={torch ? 'flashlight' : 'flashlight-outline'}
                label="Toggle flashlight"
                accent={glow}
                selected={torch}
                onPress={() => setTorch(!torch)}
              />
              <OverlayButton icon="close" label="Close scanner" onPress={onClose} />
            </HStack>

            <View style={[styles.bottom, isWide && phase === 'scan' && styles.wide]}>
              {phase === 'found' && found ? (
                <FoundCard
                  found={found}
                  code={code}
                  type={type}
                  accent={accent}
                  confirmLabel={confirmLabel}
                  onConfirm={scanner.confirm}
                  onScanAgain={scanner.reset}
                />
              ) : phase === 'failed' ? (
                <FailedCard
                  message={state.error}
                  accent={accent}
                  onRetry={scanner.retry}
                  onScanAgain={scanner.reset}
                />
              ) : phase === 'miss' ? (
                <MissCard
                  code={code}
                  type={type}
                  accent={accent}
                  profile={options.strict}
                  onUseCode={onUseCode}
                  onType={() => {
                    // The typing bar is part of the controls, which the miss card replaces, so the
                    // scanner leaves the miss first. The empty string then opens the bar; null
                    // would keep it closed.
                    scanner.reset();
                    scanner.setTyped('');
                  }}
                  onScanAgain={scanner.reset}
                />
              ) : (
                <ScanControls
                  state={state}
                  accent={glow}
                  isWide={isWide}
                  zoom={zoom}
                  isLogOpen={isLogOpen}
                  onZoom={setZoom}
                  onToggleLog={() => setIsLogOpen(!isLogOpen)}
                  onToggleTyping={() => scanner.setTyped(state.typed === null ? '' : null)}
                  onCapture={scanner.capture}
                  onPhoto={scanner.fromPhoto}
                >
                  {isLogOpen && <DecoderLog entries={state.log} />}
                  {state.typed !== null && state.showsPhotoHint && <TypingHint />}
                  {state.typed !== null && (
                    <TypingBar
                      text={state.typed}
                      accent={glow}
                      onChange={scanner.setTyped}
                      onSubmit={scanner.submitTyped}
                    />
                  )}
                </ScanControls>
              )}
            </View>
          </View>
        </KeyboardAvoidingView>
      </View>
    </Modal>
  );
}

/**
 * `box-none` lets touches between the controls through to the camera, while the controls still
 * receive their own. The bottom area is limited to 480 so that cards stay readable on a large
 * screen; `wide` lifts that limit only while scanning, when the controls spread out beside the
 * frame.
 */
const styles = StyleSheet.create({
  root: { flex: 1, overflow: 'hidden', backgroundColor: '#000000' },
  overlay: { flex: 1, justifyContent: 'space-between', pointerEvents: 'box-none' },
  topBar: { paddingHorizontal: 16, paddingBottom: 8 },
  title: { flex: 1, color: '#FFFFFF' },
  bottom: {
    flexShrink: 1,
    alignSelf: 'center',
    gap: 12,
    width: '100%',
    maxWidth: 480,
    paddingHorizontal: 16,
  },
  wide: { maxWidth: '100%' },
});
