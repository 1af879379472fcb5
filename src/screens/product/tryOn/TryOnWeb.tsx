import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';

import type { Fields } from '@/net/reading';
import { askForCamera } from '@/platform/camera';
import { GlowSpinner } from '@/ui/feedback/GlowSpinner';
import { Modal } from '@/ui/overlays/Modal';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { tryOnUrl } from './address';

export interface TryOnProps {
  /** Null while nothing is tried on. */
  piece: Fields | null;
  image: string;
  onClose: () => void;
}

/** The firm's own try-on page over the whole window. It closes by the back key, or by itself. */
export function TryOnWeb({ piece, image, onClose }: TryOnProps) {
  const frame = useFrame(piece);
  if (!piece) return null;
  return (
    <Modal visible animationType="slide" label="Try on" onRequestClose={onClose}>
      {/* Has the focus first: the back key isn’t heard from inside the frame. */}
      <View tabIndex={0} style={styles.page}>
        {frame === 'awaited' ? (
          <GlowSpinner size="large" color="#ffffff" style={styles.middle} />
        ) : frame === 'missing' ? (
          <Text style={[styles.middle, styles.text]}>Try-on is not available on this device.</Text>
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

type Frame = typeof import('@/ui/media/SiteFrame') | 'awaited' | 'missing';

/** The web view, once the person has answered about the camera; a "no" is the page's affair. */
function useFrame(piece: Fields | null): Frame {
  const [frame, setFrame] = useState<Frame>('awaited');
  useEffect(() => {
    if (!piece) return;
    const asked = askForCamera().catch(() => false);
    import('@/ui/media/SiteFrame')
      .then(async (loaded) => {
        await asked;
        setFrame(loaded);
      })
      .catch(() => setFrame('missing'));
  }, [piece]);
  return frame;
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: '#000000' },
  middle: { margin: 'auto' },
  text: { padding: 24, color: '#ffffff', fontSize: 15, lineHeight: 22, textAlign: 'center' },
});
