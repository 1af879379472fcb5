/*
 * Shows a piece's photo over the live camera, to be dragged, resized and turned. Opening the modal
 * asks for the camera unless it was granted before, and the answer decides between the camera with
 * its overlay and a panel that asks again. The permission and the camera's side live in the modal
 * and outlast a closing while it stays mounted. Position, scale and rotation live in the overlay
 * and start afresh each time it is mounted.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { PanResponder, StyleSheet } from 'react-native';

import { requestCameraPermission } from '@/platform/camera';
import { useTheme } from '@/theme/current';
import { hitSlopFor } from '@/ui/a11y/touchTarget';
import { Animated } from '@/ui/Animated';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { Icon, type IconProps } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { useBottomInset, useSidePadding, useTopInset } from '@/ui/layout/insets';
import { CameraView } from '@/ui/media/CameraView';
import { Image } from '@/ui/media/Image';
import { viewerStyles } from '@/ui/media/zoom/viewer';
import { Modal } from '@/ui/overlays/Modal';
import { showToast } from '@/ui/overlays/Toast';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { baseSize, stepScale } from './overlay';

interface TryOnModalProps {
  visible: boolean;
  onClose: () => void;
  /**
   * Without an image the camera and the controls still appear, only the photo is left out.
   */
  image?: string;
  /**
   * An empty name gives the plain title, which is then the one marked for translation.
   */
  name?: string;
  /** Picks the overlay's size. */
  category?: string;
}

/** A piece's photo over the live camera. Nothing is captured. */
export function TryOnModal({ visible, onClose, image, name = '', category = '' }: TryOnModalProps) {
  const [facing, setFacing] = useState<'front' | 'back'>('front');
  // Null until the user has answered the permission request.
  const [granted, setGranted] = useState<boolean | null>(null);
  const top = useTopInset(10);
  const sides = useSidePadding();
  // A failed request counts as a refusal, so the panel appears and the person can try again.
  const request = () => requestCameraPermission().then(setGranted, () => setGranted(false));
  // Reads the latest `granted` without making it a dependency. Otherwise the change from null to
  // false would run the effect again and repeat the request right after a refusal.
  const onShown = useEffectEvent(() => void (granted || request()));
  useEffect(() => {
    if (visible) onShown();
  }, [visible]);

  // A browser asks for permission only when the camera starts, so its refusal arrives here.
  const onCameraError = (message: string) => {
    // Takes the camera view away and brings up the panel, whose button starts the same request
    // again.
    setGranted(false);
    showToast(message);
  };

  // While `granted` is null neither camera nor panel is drawn. The top bar comes last, so it lies
  // above both and Close stays within reach.
  return (
    <Modal black animationType="fade" visible={visible} label="Try On" onRequestClose={onClose}>
      <View style={styles.root}>
        {visible && granted ? (
          <>
            <CameraView facing={facing} onError={onCameraError} style={StyleSheet.absoluteFill} />
            <Overlay key={image} image={image} size={baseSize(category)} />
          </>
        ) : null}
        {granted === false ? <PermissionPanel onAllow={request} /> : null}

        <View style={[styles.top, sides, { paddingTop: top }]}>
          <HStack gap={10} style={styles.bar}>
            <Ctrl glyph={{ name: 'close' }} label="Close" onPress={onClose} />
            <View style={styles.titles}>
              <Text numberOfLines={1} translate={!name} style={viewerStyles.title}>
                {name ? `Try On · ${name}` : 'Try On'}
              </Text>
              <Text style={styles.hint}>Drag to position · use the buttons to resize / rotate</Text>
            </View>
            <Ctrl
              glyph={{ name: 'camera-reverse-outline' }}
              label="Switch camera"
              onPress={() => setFacing(facing === 'front' ? 'back' : 'front')}
            />
          </HStack>
        </View>
      </View>
    </Modal>
  );
}

/**
 * Keeps no state of its own: when onAllow leads to a grant, the parent stops rendering it.
 */
function PermissionPanel({ onAllow }: { onAllow: () => Promise<void> }) {
  const { primary } = useTheme();
  return (
    <View style={[viewerStyles.center, styles.permission]}>
      <Icon name="camera-outline" size={48} color={primary} />
      <Text style={[viewerStyles.title, styles.centered]}>
        Allow camera access to try this piece on.
      </Text>
      <ActionButton title="Allow Camera" onPress={onAllow} />
    </View>
  );
}

/**
 * Makes a drag whose distances add up over several gestures. The offset holds where earlier drags
 * ended, the value holds the current one, and the photo is drawn at their sum.
 */
function createFreeDrag() {
  const offset = new Animated.ValueXY();
  // Claims a touch from its start and refuses to hand it over, so a drag isn't cut short when
  // another view asks for it.
  const { panHandlers } = PanResponder.create({
    onStartShouldSetPanResponder: () => true,
    onMoveShouldSetPanResponder: () => true,
    onPanResponderTerminationRequest: () => false,
    // dx and dy start from 0 with each gesture, so the value reached is first moved into the
    // offset. A photo left at 40 and dragged by 15 then stands at 55; without this step it would
    // jump back to 15.
    onPanResponderGrant: () => offset.extractOffset(),
    onPanResponderMove: (_event, { dx, dy }) => offset.setValue({ x: dx, y: dy }),
  });
  // Setting the value alone would leave the offset in place. Flattening folds it into the value
  // first, so the zeros really bring the photo back to its start.
  const reset = () => {
    offset.flattenOffset();
    offset.setValue({ x: 0, y: 0 });
  };
  return { offset, panHandlers, reset };
}

/** The movable photo and its controls. */
function Overlay({ image, size }: { image: string | undefined; size: number }) {
  // Created once, so renders caused by scaling or turning keep the position and the running
  // gesture. The parent's key on the image gives a new photo a new drag.
  const [drag] = useState(createFreeDrag);
  const [scale, setScale] = useState(1);
  const [rotation, setRotation] = useState(0);
  const bottom = useBottomInset() + 28;
  // Works from the current state, so quick presses add up; stepScale keeps the result between 0.3
  // and 4.
  const resize = (direction: 1 | -1) => setScale((current) => stepScale(current, direction));
  // The angle isn't wrapped: 37 presses to the right give 370deg, which looks the same as 10deg.
  const turn = (degrees: number) => setRotation((current) => current + degrees);
  const reset = () => {
    drag.reset();
    setScale(1);
    setRotation(0);
  };
  // The style pins the box's corner at 50% and 40% of the screen; margins of minus half the size
  // put its centre there instead. A size of 210 gives margins of -105.
  const box = { width: size, height: size, marginLeft: -size / 2, marginTop: -size / 2 };
  // The translation has to come first. After the scale it would be scaled too: at scale 2, a drag
  // of 10 points would move the photo by 20.
  const transform = [
    ...drag.offset.getTranslateTransform(),
    { scale },
    { rotate: `${rotation}deg` },
  ];
  return (
    <>
      {image ? (
        <Animated.View {...drag.panHandlers} style={[styles.overlay, box, { transform }]}>
          {/* A browser would start dragging the image itself. */}
          <View style={styles.photo}>
            <Image
              source={image}
              contentFit="contain"
              label="Piece to try on"
              style={StyleSheet.absoluteFill}
            />
          </View>
        </Animated.View>
      ) : null}
      <HStack gap={10} style={[styles.controls, { bottom }]}>
        <Ctrl glyph={{ name: 'remove' }} label="Smaller" onPress={() => resize(-1)} />
        <Ctrl glyph={{ name: 'add' }} label="Larger" onPress={() => resize(1)} />
        <Ctrl
          glyph={{ set: 'material', name: 'rotate-left' }}
          label="Rotate left"
          onPress={() => turn(-10)}
        />
        <Ctrl
          glyph={{ set: 'material', name: 'rotate-right' }}
          label="Rotate right"
          onPress={() => turn(10)}
        />
        <Ctrl glyph={{ name: 'refresh' }} label="Reset" onPress={reset} />
      </HStack>
    </>
  );
}

function Ctrl({ glyph, label, onPress }: { glyph: IconProps; label: string; onPress: () => void }) {
  return (
    <Touchable
      accessibilityLabel={label}
      hitSlop={hitSlopFor(44)}
      onPress={onPress}
      style={styles.control}
    >
      <Icon {...glyph} size={22} color="#ffffff" />
    </Touchable>
  );
}

const SCRIM = 'rgba(0,0,0,0.6)';

/**
 * The photo lets touches through with pointerEvents, so they land on the animated box around it,
 * which holds the drag handlers.
 */
const styles = StyleSheet.create({
  root: { flex: 1, overflow: 'hidden', backgroundColor: '#000000' },
  top: { position: 'absolute', top: 0, left: 0, right: 0, backgroundColor: SCRIM },
  bar: { paddingHorizontal: 12, paddingBottom: 10 },
  titles: { flex: 1, minWidth: 0, alignItems: 'center' },
  hint: { color: 'rgba(255,255,255,0.85)', fontSize: 11, lineHeight: 15, textAlign: 'center' },
  centered: { textAlign: 'center' },
  permission: { gap: 16, padding: 32 },
  overlay: { position: 'absolute', left: '50%', top: '40%' },
  photo: { flex: 1, pointerEvents: 'none' },
  controls: {
    position: 'absolute',
    alignSelf: 'center',
    padding: 8,
    borderRadius: 30,
    backgroundColor: SCRIM,
  },
  control: {
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 22,
    backgroundColor: 'rgba(255,255,255,0.16)',
  },
});
