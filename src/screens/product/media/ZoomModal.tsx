/*
 * Shows photos full screen, one at a time, with thumbnails to jump between them. Swaps from the
 * zoom stage and taps on thumbnails both go through one function, which reports the move to
 * analytics and sets the current photo. The zoom stage is loaded lazily, and a plain photo of the
 * same size stands in for it until then. Opening and closing are tracked by mounting and
 * unmounting the viewer.
 */
import { useEffect, useEffectEvent, useRef, useState, type RefObject } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions } from 'react-native';

import { track } from '@/diagnostics/analytics';
import type { Id } from '@/net/reading';
import { useTheme } from '@/theme/current';
import { useLazyModule } from '@/ui/data/useLazyModule';
import { Icon } from '@/ui/Icon';
import { useSafeWidth } from '@/ui/layout/insets';
import { sizedImageUrl } from '@/ui/media/imageSize';
import { SafeImage } from '@/ui/media/SafeImage';
import { Photo, THUMB_SIZE } from '@/ui/media/zoom/Photo';
import { viewerStyles, ViewerBar, ViewerFrame } from '@/ui/media/zoom/viewer';
import type { Zoom, ZoomState } from '@/ui/media/zoom/zoom';
import { Modal } from '@/ui/overlays/Modal';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

interface ZoomModalProps {
  visible: boolean;
  images?: readonly string[];
  /** The photo shown first. */
  index?: number;
  onClose: () => void;
  /** The piece's id, for analytics. */
  trackId: Id;
}

/** A full-screen, zoomable viewer for a piece's photos. */
export function ZoomModal({ visible, onClose, ...photos }: ZoomModalProps) {
  // Kept here and not in the viewer, so that it survives when a new index remounts the viewer.
  const savedZoom = useRef<ZoomState | null>(null);
  return (
    <Modal
      black
      transparent
      animationType="fade"
      visible={visible}
      label="Photos"
      onRequestClose={onClose}
    >
      <Viewer key={photos.index} {...photos} savedZoom={savedZoom} onClose={onClose} />
    </Modal>
  );
}

interface ViewerProps extends Omit<ZoomModalProps, 'visible'> {
  savedZoom: RefObject<ZoomState | null>;
}

/** Remounted each time the modal opens. */
function Viewer({ images = [], index = 0, onClose, trackId, savedZoom }: ViewerProps) {
  // Takes the index just once, on mounting; the key set by the modal lets a new index through.
  const [current, setCurrent] = useState(index);
  // Null while the plain photo or the empty icon is shown, so calls through it must allow for
  // that.
  const zoom = useRef<Pick<Zoom, 'reset'>>(null);
  const { module: stage } = useLazyModule(() => import('@/ui/media/zoom/ZoomStage'));
  const window = useWindowDimensions();
  // A window 800 high gives a stage of 528.
  const size = { width: useSafeWidth(), height: Math.round(window.height * 0.66) };
  const total = images.length;
  // The event's own props come last and so override the common ones; show relies on this to report
  // the new index instead of the old.
  const trackEvent = (event: string, props: object = {}) =>
    track(`media.image_${event}`, {
      product_id: trackId,
      module: 'media',
      props: { index: current, total, media: 'image', ...props },
    });
  useTrackVisit(trackEvent);

  // Going from photo 2 to photo 5 sends "next" with index 5. Choosing the photo already shown
  // sends no event and resets its zoom instead.
  const show = (to: number) => {
    if (to !== current) trackEvent(to > current ? 'next' : 'prev', { index: to });
    else zoom.current?.reset();
    setCurrent(to);
  };
  return (
    <ViewerFrame>
      <ViewerBar onClose={onClose}>
        <Text translate={false} style={viewerStyles.title}>
          {total ? `${current + 1} / ${total}` : ''}
        </Text>
      </ViewerBar>
      <View style={viewerStyles.center}>
        {!total ? (
          <Icon set="material" name="diamond-stone" size={90} color="rgba(255,255,255,0.4)" />
        ) : stage ? (
          <stage.ZoomStage
            ref={zoom}
            images={images}
            current={current}
            size={size}
            savedZoom={savedZoom}
            onIndexChange={show}
            onZoom={() => trackEvent('zoom')}
          />
        ) : (
          <Photo url={images[current]} size={size} />
        )}
      </View>
      <View style={viewerStyles.hint}>
        <Icon name="scan-outline" size={15} color="#E07820" />
        <Text style={viewerStyles.hintText}>Double-tap to zoom · drag to pan</Text>
      </View>
      {total > 1 ? <Thumbs images={images} current={current} onIndexChange={show} /> : null}
    </ViewerFrame>
  );
}

/** Tracks the opening and closing of the viewer. */
function useTrackVisit(trackEvent: (event: string, props?: object) => void) {
  // Lets the effect below run once and still call the latest trackEvent, so that the closing event
  // carries the photo shown last and not the first one.
  const onEvent = useEffectEvent(trackEvent);
  useEffect(() => {
    const openedAt = Date.now();
    onEvent('open');
    // The cleanup runs when the viewer unmounts, which makes the difference the time it was open,
    // in milliseconds.
    return () => onEvent('close', { dwell_ms: Date.now() - openedAt });
  }, []);
}

interface ThumbsProps {
  images: readonly string[];
  current: number;
  onIndexChange: (to: number) => void;
}

/**
 * Reports the tapped position even if it is the current one, since that tap is what resets the
 * zoom.
 */
function Thumbs({ images, current, onIndexChange }: ThumbsProps) {
  const { primary } = useTheme();
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      style={viewerStyles.strip}
      contentContainerStyle={viewerStyles.stripContent}
    >
      {images.map((url, index) => (
        <Touchable
          key={index}
          accessibilityLabel={`Photo ${index + 1} of ${images.length}`}
          accessibilityState={{ selected: index === current }}
          onPress={() => onIndexChange(index)}
          style={[styles.thumb, index === current ? { borderColor: primary } : styles.unselected]}
        >
          <SafeImage
            uri={sizedImageUrl(url, THUMB_SIZE)}
            label=""
            style={StyleSheet.absoluteFill}
          />
        </Touchable>
      ))}
    </ScrollView>
  );
}

/**
 * Unselected thumbnails keep a transparent border of the same width, so the image does not change
 * size when the selection moves.
 */
const styles = StyleSheet.create({
  thumb: { width: 56, height: 56, borderWidth: 2, borderRadius: 10, overflow: 'hidden' },
  unselected: { borderColor: 'transparent', opacity: 0.6 },
});
