/*
 * Shows a single photo over the whole screen, with zooming once that module has loaded. The URL
 * doubles as the open flag: a value makes the modal visible and mounts the viewer, and closing is
 * left to the owner, who sets it back to empty.
 */
import { useRef } from 'react';
import { StyleSheet, useWindowDimensions } from 'react-native';

import { useLazyModule } from '@/ui/data/useLazyModule';
import { useSafeWidth } from '@/ui/layout/insets';
import { Photo } from '@/ui/media/zoom/Photo';
import { ViewerBar, ViewerFrame, viewerStyles } from '@/ui/media/zoom/viewer';
import { Modal } from '@/ui/overlays/Modal';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

interface PhotoViewerProps {
  /** '' while it is closed. */
  url: string;
  onClose: () => void;
}

export function PhotoViewer({ url, onClose }: PhotoViewerProps) {
  // Without a URL the viewer is unmounted, so each opening starts with a fresh zoom.
  return (
    <Modal
      black
      transparent
      animationType="fade"
      visible={!!url}
      label="Photo"
      onRequestClose={onClose}
    >
      {url ? <Viewer url={url} onClose={onClose} /> : null}
    </Modal>
  );
}

/**
 * Imported on demand, so the zoom module isn't requested until a photo is opened.
 */
const loadStage = () => import('@/ui/media/zoom/ZoomStage');
const ignore = () => {};

function Viewer({ url, onClose }: PhotoViewerProps) {
  const { module: stage } = useLazyModule(loadStage);
  const savedZoom = useRef(null);
  // Uses 82% of the window's height, so a window of 800 gives 656. The plain photo shown during
  // loading gets the same size, which keeps the swap from resizing it.
  const size = { width: useSafeWidth(), height: Math.round(useWindowDimensions().height * 0.82) };
  return (
    <ViewerFrame>
      <View style={[StyleSheet.absoluteFill, viewerStyles.center]}>
        {stage ? (
          <stage.ZoomStage
            images={[url]}
            current={0}
            size={size}
            savedZoom={savedZoom}
            onIndexChange={ignore}
            onZoom={ignore}
          />
        ) : (
          <Photo url={url} size={size} />
        )}
      </View>
      <ViewerBar onClose={onClose}>
        <View />
      </ViewerBar>
      <View style={[viewerStyles.hint, styles.hint]}>
        <Text style={viewerStyles.hintText}>Pinch to zoom</Text>
      </View>
    </ViewerFrame>
  );
}

const styles = StyleSheet.create({ hint: { marginTop: 'auto' } });
