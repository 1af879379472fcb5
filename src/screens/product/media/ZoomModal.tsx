import { useEffect, useRef, useState, type RefObject } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions } from 'react-native';

import { track } from '@/diagnostics/analytics';
import type { Id } from '@/net/reading';
import { useAccent } from '@/theme/current';
import { Icon } from '@/ui/Icon';
import { sizedImageUrl } from '@/ui/media/imageSize';
import { SafeImage } from '@/ui/media/SafeImage';
import { Modal } from '@/ui/overlays/Modal';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { Photo, TILE } from './Photo';
import { useCode } from './useCode';
import { viewer, ViewerBar } from './viewer';
import type { Left } from './zoom';

export interface ZoomModalProps {
  visible: boolean;
  images?: readonly string[];
  /** The photo that it opens with. */
  index?: number;
  onClose: () => void;
  /** The piece's id, for usage events. */
  trackId: Id;
}

/** The photos of a piece over the whole window, to be looked at closely. */
export function ZoomModal({ visible, onClose, ...photos }: ZoomModalProps) {
  const left = useRef<Left | null>(null);
  return (
    <Modal
      transparent
      animationType="fade"
      visible={visible}
      label="Photos"
      onRequestClose={onClose}
    >
      <Viewer key={photos.index} {...photos} left={left} onClose={onClose} />
    </Modal>
  );
}

interface ViewerProps extends Omit<ZoomModalProps, 'visible'> {
  left: RefObject<Left | null>;
}

/** It lives for one visit. */
function Viewer({ images = [], index = 0, onClose, trackId, left }: ViewerProps) {
  const [at, turn] = useState(index);
  const stage = useCode(() => import('./ZoomStage'));
  const window = useWindowDimensions();
  const size = { width: window.width, height: Math.round(window.height * 0.66) };
  const total = images.length;
  const tell = (what: string, props: object = {}) =>
    track(`media.image_${what}`, {
      product_id: trackId,
      module: 'media',
      props: { index: at, total, media: 'image', ...props },
    });
  useVisit(tell);

  const show = (to: number) => {
    if (to !== at) tell(to > at ? 'next' : 'prev', { index: to });
    turn(to);
  };
  return (
    <View style={viewer.page}>
      <ViewerBar onClose={onClose}>
        <Text translate={false} style={viewer.title}>
          {total ? `${at + 1} / ${total}` : ''}
        </Text>
      </ViewerBar>
      <View style={viewer.middle}>
        {!total ? (
          <Icon set="material" name="diamond-stone" size={90} color="rgba(255,255,255,0.4)" />
        ) : stage && stage !== 'missing' ? (
          <stage.ZoomStage
            images={images}
            at={at}
            size={size}
            left={left}
            onTurn={show}
            onZoom={() => tell('zoom')}
          />
        ) : (
          <Photo url={images[at]} size={size} />
        )}
      </View>
      <View style={viewer.hint}>
        <Icon name="scan-outline" size={15} color="#E07820" />
        <Text style={viewer.hintText}>Double-tap to zoom · drag to pan</Text>
      </View>
      {total > 1 ? <Thumbs images={images} at={at} onTurn={show} /> : null}
    </View>
  );
}

/** Notes when the viewer is opened and when it is left. */
function useVisit(tell: (what: string, props?: object) => void) {
  const latest = useRef(tell);
  useEffect(() => void (latest.current = tell));
  useEffect(() => {
    const since = Date.now();
    latest.current('open');
    return () => latest.current('close', { dwell_ms: Date.now() - since });
  }, []);
}

interface ThumbsProps {
  images: readonly string[];
  at: number;
  onTurn: (to: number) => void;
}

function Thumbs({ images, at, onTurn }: ThumbsProps) {
  const accent = useAccent();
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      style={viewer.strip}
      contentContainerStyle={viewer.stripContent}
    >
      {images.map((url, index) => (
        <Touchable
          key={index}
          accessibilityLabel={`Photo ${index + 1} of ${images.length}`}
          accessibilityState={{ selected: index === at }}
          onPress={() => onTurn(index)}
          style={[styles.thumb, index === at ? { borderColor: accent.gold } : styles.other]}
        >
          <SafeImage uri={sizedImageUrl(url, TILE)} label="" style={StyleSheet.absoluteFill} />
        </Touchable>
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  thumb: { width: 56, height: 56, borderWidth: 2, borderRadius: 10, overflow: 'hidden' },
  other: { borderColor: 'transparent', opacity: 0.6 },
});
