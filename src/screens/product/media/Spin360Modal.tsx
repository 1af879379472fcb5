/*
 * Shows a list of images as the frames of a turning object, one visible at a time. Three inputs
 * write the same frame number: an opening spin on a timer, the arrow keys, and horizontal
 * dragging. The number is wrapped to the length of the list before it picks the visible image and
 * fills the progress bar.
 */
import { useEffect, useRef, useState, type Dispatch, type SetStateAction } from 'react';
import { StyleSheet, useWindowDimensions, type GestureResponderEvent } from 'react-native';

import { useTheme } from '@/theme/current';
import { Icon } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { useSafeWidth } from '@/ui/layout/insets';
import { listenToKeys } from '@/ui/media/zoom/desktopInput';
import { Photo } from '@/ui/media/zoom/Photo';
import { viewerStyles, ViewerBar, ViewerFrame } from '@/ui/media/zoom/viewer';
import { Modal } from '@/ui/overlays/Modal';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { frameAfterDrag } from './spin';

interface Spin360ModalProps {
  visible: boolean;
  onClose: () => void;
  images?: readonly string[];
}

/** A 360° view, rotated by dragging. */
export function Spin360Modal({ visible, onClose, images = [] }: Spin360ModalProps) {
  return (
    <Modal
      black
      transparent
      animationType="fade"
      visible={visible}
      label="360° view"
      onRequestClose={onClose}
    >
      <Turntable images={images} onClose={onClose} />
    </Modal>
  );
}

function Turntable({ images, onClose }: Required<Omit<Spin360ModalProps, 'visible'>>) {
  const { primary } = useTheme();
  // At least 1, so that the remainders and the division for the progress bar also work with an
  // empty list. The effects depend on this number and not on the array, so a new array of the same
  // length does not restart them.
  const count = Math.max(1, images.length);
  const [rawFrame, setFrame] = useState(0);
  useIntroSpin(count, setFrame);
  const drag = useDrag(rawFrame, count, setFrame);
  // What listenToKeys returns is handed to React as the effect's cleanup.
  useEffect(() => listenToKeys((key) => rotateByKey(key, count, setFrame)), [count]);
  const window = useWindowDimensions();
  const size = { width: useSafeWidth(), height: Math.round(window.height * 0.6) };
  // Wraps again in case the list has become shorter: a stored frame 11 with 8 images shows frame
  // 3. The images are stacked and mounted together, and the others are merely made transparent, so
  // turning does not have to mount a photo.
  const frame = rawFrame % count;
  return (
    <ViewerFrame>
      <ViewerBar onClose={onClose}>
        <HStack gap={8}>
          <Icon set="material" name="rotate-360" size={20} color={primary} />
          <Text style={viewerStyles.title}>360° VIEW</Text>
        </HStack>
      </ViewerBar>
      <View style={viewerStyles.center}>
        <View {...drag} style={[size, styles.stage]}>
          {images.length ? null : (
            <Icon set="material" name="diamond-stone" size={90} color="rgba(255,255,255,0.4)" />
          )}
          {images.map((url, index) => (
            <View key={index} style={[styles.frame, index === frame ? null : styles.hidden]}>
              <Photo url={url} size={size} />
            </View>
          ))}
        </View>
      </View>
      <View style={viewerStyles.hint}>
        <Icon set="material" name="gesture-swipe-horizontal" size={17} color="#E07820" />
        <Text style={viewerStyles.hintText}>Drag left / right to rotate</Text>
      </View>
      <HStack gap={12} justify="center" style={styles.footer}>
        {count > 1 ? (
          <>
            <View style={styles.track}>
              <View
                style={{
                  height: '100%',
                  width: `${((frame + 1) / count) * 100}%`,
                  backgroundColor: primary,
                }}
              />
            </View>
            <Text
              variant="small"
              translate={false}
              style={styles.count}
            >{`${frame + 1}/${count}`}</Text>
          </>
        ) : (
          <Text style={viewerStyles.hintText}>Single view available for this design</Text>
        )}
      </HStack>
    </ViewerFrame>
  );
}

/**
 * Returns whether the key was one of the two arrows, even if a single image leaves nothing to
 * turn.
 */
function rotateByKey(key: string, count: number, setFrame: Dispatch<SetStateAction<number>>) {
  const step = { ArrowLeft: -1, ArrowRight: 1 }[key];
  // Adding count keeps the result from going negative: with 8 images, left from frame 0 gives (0 -
  // 1 + 8) % 8 = 7. The updater form reads the latest frame, since the key listener is not renewed
  // when the frame changes.
  if (step) setFrame((frame) => (frame + step + count) % count);
  return !!step;
}

const FRAME_MS = 85;

/** Plays one full rotation. */
function useIntroSpin(count: number, setFrame: (frame: number) => void) {
  const { reducedEffects } = useTheme();
  // Skipped for a single image and when the theme asks for reduced effects.
  const shouldSpin = count > 1 && !reducedEffects;
  useEffect(() => {
    if (!shouldSpin) return;
    let frame = 0;
    const timer = setInterval(() => {
      frame++;
      setFrame(frame % count);
      // The last tick has frame equal to count, which wraps to 0, so the spin ends where it began.
      // With 24 images it takes about two seconds.
      if (frame === count) clearInterval(timer);
    }, FRAME_MS);
    // Stops a spin that is still running when the viewer goes away or the number of images
    // changes.
    return () => clearInterval(timer);
  }, [shouldSpin, count, setFrame]);
}

function useDrag(frame: number, count: number, setFrame: (frame: number) => void) {
  // Where the finger and the frame were when the drag began. Kept in a ref, as changing it needs
  // no new render.
  const start = useRef({ x: 0, frame: 0 });
  const xOf = ({ nativeEvent }: GestureResponderEvent) => nativeEvent.pageX;
  return {
    onStartShouldSetResponder: () => true,
    onResponderGrant: (event: GestureResponderEvent) => {
      start.current = { x: xOf(event), frame };
    },
    onResponderMove: (event: GestureResponderEvent) => {
      const { x, frame: from } = start.current;
      // Works from the whole distance since the start of the drag, not from the last move, so
      // rounding errors cannot add up.
      setFrame(frameAfterDrag(from, xOf(event) - x, count));
    },
  };
}

/**
 * Frames ignore pointer events so that touches land on the stage, which holds the drag handlers.
 */
const styles = StyleSheet.create({
  stage: { alignItems: 'center', justifyContent: 'center', userSelect: 'none' },
  frame: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  hidden: { opacity: 0 },
  footer: { paddingHorizontal: 32, paddingTop: 6, paddingBottom: 32 },
  track: {
    flex: 1,
    maxWidth: 320,
    height: 4,
    borderRadius: 2,
    overflow: 'hidden',
    backgroundColor: 'rgba(255,255,255,0.2)',
  },
  count: { color: '#ffffff', fontVariant: ['tabular-nums'] },
});
