import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';

import type { PieceRecord } from '@/net/piece';
import { requestCameraPermission } from '@/platform/camera';
import { GlowSpinner } from '@/ui/feedback/GlowSpinner';
import { useSafePadding } from '@/ui/layout/insets';
import { Modal } from '@/ui/overlays/Modal';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { tryOnUrl } from './url';

interface TryOnProps {
  /** Null keeps the modal closed. */
  piece: PieceRecord | null;
  image: string;
  onClose: () => void;
}

/** The firm's try-on web page, full screen. The back key or a message from the page closes it. */
export function TryOnWeb({ piece, image, onClose }: TryOnProps) {
  const frame = useFrame(piece);
  const padding = useSafePadding();
  if (!piece) return null;
  return (
    <Modal black visible animationType="slide" label="Try on" onRequestClose={onClose}>
      {/* Takes the initial focus: key events inside the frame never reach the app. */}
      <View tabIndex={0} style={[styles.root, padding]}>
        {frame === 'loading' ? (
          <GlowSpinner size="large" color="#ffffff" style={styles.center} />
        ) : frame === 'failed' ? (
          <Text style={[styles.center, styles.text]}>Try-on is not available on this device.</Text>
        ) : (
          <frame.SiteFrame
            url={tryOnUrl(piece, image)}
            title="Try on"
            onMessage={(text) => {
              if (text === 'close') onClose();
            }}
          />
        )}
      </View>
    </Modal>
  );
}

type Frame = typeof import('@/ui/media/SiteFrame') | 'loading' | 'failed';

/** Loads the web view and waits for the camera prompt; the web page handles a denial itself. */
function useFrame(piece: PieceRecord | null): Frame {
  const [frame, setFrame] = useState<Frame>('loading');
  useEffect(() => {
    if (!piece) return;
    const permission = requestCameraPermission().catch(() => false);
    import('@/ui/media/SiteFrame')
      .then(async (loaded) => {
        await permission;
        setFrame(loaded);
      })
      .catch(() => setFrame('failed'));
  }, [piece]);
  return frame;
}

const styles = StyleSheet.create({
  root: { flex: 1, backgroundColor: '#000000' },
  center: { margin: 'auto' },
  text: { padding: 24, color: '#ffffff', fontSize: 15, lineHeight: 22, textAlign: 'center' },
});
