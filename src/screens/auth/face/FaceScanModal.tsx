/*
 * Asks for the camera on opening, then shows either the live picture with a scan button or a
 * request for access. A press takes one picture through `captureFace` and hands it to `onCapture`;
 * the caller then decides what happens and signals its own work through `busy`. The header with
 * the close button is there in every state, so the user can leave before answering the permission
 * request.
 */
import { useEffect, useRef, useState } from 'react';
import { Easing, StyleSheet, useWindowDimensions } from 'react-native';

import { requestCameraPermission } from '@/platform/camera';
import { Animated } from '@/ui/Animated';
import { IconButton } from '@/ui/buttons/IconButton';
import { useActionPress } from '@/ui/buttons/useActionPress';
import { GlowSpinner } from '@/ui/feedback/GlowSpinner';
import { Icon } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { useBottomInset, useSidePadding, useTopInset } from '@/ui/layout/insets';
import type { CameraHandle } from '@/ui/media/cameraProps';
import { CameraView } from '@/ui/media/CameraView';
import { useLoop } from '@/ui/motion/useLoop';
import { Modal } from '@/ui/overlays/Modal';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { captureFace } from './capture';

const ORANGE = '#E07820';
const INK = '#1B1206';
const GOLD = '#E0B454';

interface FaceScanModalProps {
  visible: boolean;
  onClose: () => void;
  /** Gets an empty string when no picture could be taken. */
  onCapture: (image: string) => unknown;
  title?: string;
  subtitle?: string;
  cta?: string;
  busy?: boolean;
}

/** The front camera, a circle to place the face in, and one still picture. */
export const FaceScanModal = ({ visible, ...props }: FaceScanModalProps) =>
  visible && <ScanSheet {...props} />;

/**
 * Mounted only while the modal is visible, so each opening starts with fresh state and asks for
 * the permission again.
 */
function ScanSheet({
  onClose,
  onCapture,
  title = 'Face Authentication',
  subtitle = 'Position your face within the circle',
  cta = 'Scan Face',
  busy = false,
}: Omit<FaceScanModalProps, 'visible'>) {
  // React clears this ref when the camera view unmounts, which is how `capture` notices, after its
  // wait, that the sheet was closed.
  const camera = useRef<CameraHandle>(null);
  // Null until the request is answered, and then only the header shows on black. False brings up
  // the explanation and the button to ask again.
  const [isGranted, setGranted] = useState<boolean | null>(null);
  // `void` keeps the promise from being returned, since React would take a returned value for the
  // effect's cleanup function.
  useEffect(() => void askForCamera(setGranted), []);

  const capture = useActionPress(async () => {
    const image = await captureFace(camera.current);
    // Closing the sheet during the capture cancels it.
    if (camera.current) await onCapture(image);
  }, busy);
  // Covers the capture itself and the caller's work, which may outlast it, so a second press can't
  // start in between.
  const isWorking = busy || capture.busy;

  const top = useTopInset(10);
  const bottom = useBottomInset(24) + 24;
  const sides = useSidePadding();
  const { width, height } = useWindowDimensions();
  // In landscape the circle and a 260-wide column of texts stand side by side. In portrait the
  // button is pinned to the bottom instead, out of the column's flow.
  const isWide = width > height;
  // Shared by both layouts; only the wrapper around it and the button's position differ.
  const texts = (
    <>
      <Text variant="body" weight="600" style={styles.hint}>
        {subtitle}
      </Text>
      <Touchable
        accessibilityLabel={cta}
        noPressLoading
        disabled={isWorking}
        onPress={capture.press}
        style={[styles.button, !isWide && { position: 'absolute', bottom }]}
      >
        {isWorking ? (
          <GlowSpinner color={INK} />
        ) : (
          <>
            <Icon name="scan" size={20} color={INK} />
            <Text style={styles.buttonText}>{cta}</Text>
          </>
        )}
      </Touchable>
    </>
  );

  return (
    <Modal black animationType="fade" label={title} onRequestClose={onClose}>
      <View style={styles.screen}>
        {isGranted && (
          <>
            <CameraView ref={camera} facing="front" style={StyleSheet.absoluteFill} />
            <View style={[styles.scan, isWide && styles.wide]}>
              <View style={styles.circle}>
                <SweepLine />
              </View>
              {isWide ? <View style={styles.side}>{texts}</View> : texts}
            </View>
          </>
        )}
        {isGranted === false && (
          <>
            <Icon name="scan-circle-outline" size={72} color={ORANGE} />
            <Text variant="body" style={styles.hint}>
              Allow camera access for Face Authentication.
            </Text>
            <Touchable onPress={() => askForCamera(setGranted)} style={styles.button}>
              <Text style={styles.buttonText}>Allow Camera</Text>
            </Touchable>
          </>
        )}
        <HStack gap={12} style={[styles.header, sides, { top }]}>
          <Text role="heading" variant="heading" numberOfLines={1} style={styles.title}>
            {title}
          </Text>
          <IconButton
            icon="close"
            label="Close"
            color="#fff"
            size={42}
            onPress={onClose}
            style={styles.close}
          />
        </HStack>
      </View>
    </Modal>
  );
}

/**
 * A failed request counts as a refusal. Otherwise the state would stay null and the user would see
 * neither the camera nor the button.
 */
const askForCamera = (onAnswer: (isGranted: boolean) => void) =>
  requestCameraPermission().then(onAnswer, () => onAnswer(false));

// The native driver takes no easing in an interpolation, so the curve is sampled.
const STEPS = Array.from({ length: 21 }, (_, step) => step / 20);
/**
 * Offsets from the circle's middle, eased at both ends: step 0 gives -96, step 0.25 gives 192 *
 * (0.125 - 0.5) = -72, step 0.5 gives 0 and step 1 gives 96. The line therefore starts slowly, is
 * fastest in the middle and stays within the 240-high circle.
 */
const SWEEP = {
  inputRange: STEPS,
  outputRange: STEPS.map((step) => 192 * (Easing.inOut(Easing.quad)(step) - 0.5)),
};

/**
 * The circle centres its content vertically, so an offset of 0 is the middle. `SWEEP` relies on
 * that.
 */
function SweepLine() {
  const translateY = useLoop(1800, { yoyo: false }).interpolate(SWEEP);
  return <Animated.View style={[styles.sweep, { transform: [{ translateY }] }]} />;
}

/**
 * The live picture can be bright or dark, so white text gets a dark shadow to remain readable.
 */
const overCamera = {
  color: '#fff',
  textShadowColor: 'rgba(0,0,0,0.7)',
  textShadowRadius: 6,
};

/**
 * The circle's radius of 120 is half its side. Its `overflow: 'hidden'` cuts the full-width sweep
 * line to the round edge; near the top and bottom the line would otherwise stick out.
 */
const styles = StyleSheet.create({
  screen: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 22,
    backgroundColor: '#000',
  },
  scan: { flex: 1, alignSelf: 'stretch', alignItems: 'center', justifyContent: 'center', gap: 22 },
  wide: { flexDirection: 'row-reverse' },
  side: { width: 260, alignItems: 'center', gap: 22 },
  header: { position: 'absolute', left: 20, right: 16 },
  title: { ...overCamera, flex: 1 },
  close: { borderRadius: 21, backgroundColor: 'rgba(0,0,0,0.45)' },
  circle: {
    width: 240,
    height: 240,
    justifyContent: 'center',
    overflow: 'hidden',
    borderWidth: 3,
    borderRadius: 120,
    borderColor: GOLD,
  },
  sweep: { height: 3, opacity: 0.85, backgroundColor: GOLD },
  hint: { ...overCamera, paddingHorizontal: 32, textAlign: 'center' },
  button: {
    minWidth: 200,
    minHeight: 54,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 10,
    paddingHorizontal: 28,
    borderRadius: 27,
    backgroundColor: ORANGE,
  },
  buttonText: { color: INK, fontSize: 16, fontWeight: '800' },
});
