import { useEffect, useRef, useState, type Dispatch, type SetStateAction } from 'react';
import { StyleSheet, useWindowDimensions, type GestureResponderEvent } from 'react-native';

import { useAccent, useTheme } from '@/theme/current';
import { Icon } from '@/ui/Icon';
import { Modal } from '@/ui/overlays/Modal';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { listenToKeys } from './desktopInput';
import { Photo } from './Photo';
import { turnedFrame } from './spin';
import { viewer, ViewerBar } from './viewer';

export interface Spin360ModalProps {
  visible: boolean;
  onClose: () => void;
  /** The frames, in their order. */
  images?: readonly string[];
}

/** The piece from all sides, turned by a finger. */
export function Spin360Modal({ visible, onClose, images = [] }: Spin360ModalProps) {
  return (
    <Modal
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
  const accent = useAccent();
  const count = Math.max(1, images.length);
  const [turned, turn] = useState(0);
  const [arrived, setArrived] = useState(0);
  useOneTurn(count, arrived >= images.length, turn);
  const drag = useDrag(turned, count, turn);
  useEffect(() => listenToKeys((key) => turnByKey(key, count, turn)), [count]);
  const window = useWindowDimensions();
  const size = { width: window.width, height: Math.round(window.height * 0.6) };
  const frame = turned % count;
  return (
    <View style={viewer.page}>
      <ViewerBar onClose={onClose}>
        <View style={styles.tag}>
          <Icon set="material" name="rotate-360" size={20} color={accent.gold} />
          <Text style={viewer.title}>360° VIEW</Text>
        </View>
      </ViewerBar>
      <View style={viewer.middle}>
        <View {...drag} style={[size, styles.stage]}>
          {images.length ? null : (
            <Icon set="material" name="diamond-stone" size={90} color="rgba(255,255,255,0.4)" />
          )}
          {images.map((url, index) => (
            <View key={index} style={[styles.frame, index === frame ? null : styles.hidden]}>
              <Photo url={url} size={size} onSettled={() => setArrived((before) => before + 1)} />
            </View>
          ))}
        </View>
      </View>
      <View style={viewer.hint}>
        <Icon set="material" name="gesture-swipe-horizontal" size={17} color="#E07820" />
        <Text style={viewer.hintText}>Drag left / right to rotate</Text>
      </View>
      <View style={styles.foot}>
        {count > 1 ? (
          <>
            <View style={styles.track}>
              <View
                style={{
                  height: '100%',
                  width: `${((frame + 1) / count) * 100}%`,
                  backgroundColor: accent.gold,
                }}
              />
            </View>
            <Text translate={false} style={styles.count}>{`${frame + 1}/${count}`}</Text>
          </>
        ) : (
          <Text style={viewer.hintText}>Single view available for this design</Text>
        )}
      </View>
    </View>
  );
}

function turnByKey(key: string, count: number, turn: Dispatch<SetStateAction<number>>) {
  const by = { ArrowLeft: -1, ArrowRight: 1 }[key];
  if (by) turn((frame) => (frame + by + count) % count);
  return !!by;
}

const EACH = 85;

/** Turns it once round by itself, as soon as no frame is missing. */
function useOneTurn(count: number, isReady: boolean, turn: (frame: number) => void) {
  const { reducedEffects } = useTheme();
  const moves = isReady && count > 1 && !reducedEffects;
  useEffect(() => {
    if (!moves) return;
    let frame = 0;
    const timer = setInterval(() => {
      frame++;
      turn(frame % count);
      if (frame === count) clearInterval(timer);
    }, EACH);
    return () => clearInterval(timer);
  }, [moves, count, turn]);
}

function useDrag(frame: number, count: number, turn: (frame: number) => void) {
  const start = useRef({ x: 0, frame: 0 });
  const xOf = ({ nativeEvent }: GestureResponderEvent) => nativeEvent.pageX;
  return {
    onStartShouldSetResponder: () => true,
    onResponderGrant: (event: GestureResponderEvent) => {
      start.current = { x: xOf(event), frame };
    },
    onResponderMove: (event: GestureResponderEvent) => {
      const { x, frame: from } = start.current;
      turn(turnedFrame(from, xOf(event) - x, count));
    },
  };
}

const styles = StyleSheet.create({
  tag: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  stage: { alignItems: 'center', justifyContent: 'center', userSelect: 'none' },
  frame: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  hidden: { opacity: 0 },
  foot: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 12,
    paddingHorizontal: 32,
    paddingTop: 6,
    paddingBottom: 32,
  },
  track: {
    flex: 1,
    maxWidth: 320,
    height: 4,
    borderRadius: 2,
    overflow: 'hidden',
    backgroundColor: 'rgba(255,255,255,0.2)',
  },
  count: {
    color: '#ffffff',
    fontSize: 13,
    lineHeight: 18,
    fontVariant: ['tabular-nums'],
  },
});
