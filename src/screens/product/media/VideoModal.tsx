import { useRef, useState } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions } from 'react-native';

import { track } from '@/diagnostics/analytics';
import type { Id } from '@/net/reading';
import { useAccent } from '@/theme/current';
import { topInset } from '@/theme/insets';
import { IconButton } from '@/ui/buttons/IconButton';
import { Icon } from '@/ui/Icon';
import { Modal } from '@/ui/overlays/Modal';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { useCode } from './useCode';
import { viewer } from './viewer';

export interface VideoModalProps {
  visible: boolean;
  onClose: () => void;
  videos?: readonly { url: string; is360?: boolean }[];
  /** The one that it opens with. */
  index?: number;
  /** The piece's id, for usage events. */
  trackId: Id;
}

/** The films of a piece over the whole window. */
export function VideoModal({ visible, onClose, ...films }: VideoModalProps) {
  return (
    <Modal
      transparent
      animationType="fade"
      visible={visible}
      label="Videos"
      onRequestClose={onClose}
    >
      <Cinema key={films.index} {...films} onClose={onClose} />
    </Modal>
  );
}

/** It lives for one visit. */
function Cinema({ videos = [], index = 0, trackId, onClose }: Omit<VideoModalProps, 'visible'>) {
  const accent = useAccent();
  const [at, turn] = useState(index);
  const code = useCode(() => import('./VideoPlayer'), videos.length > 0);
  const { width } = useWindowDimensions();
  const told = useRef(new Set<string>());
  const tellOnce = (what: string, props: object) => {
    const name = `${what} ${at}`;
    if (told.current.has(name)) return;
    told.current.add(name);
    const about = { index: at, total: videos.length, media: 'video' };
    track(`media.video_${what}`, {
      product_id: trackId,
      module: 'media',
      props: { ...about, ...props },
    });
  };
  const film = videos[at];
  return (
    <View style={styles.page}>
      <View style={{ width, height: width }}>
        {film && code && code !== 'missing' ? (
          <code.VideoPlayer
            key={film.url}
            url={film.url}
            onPlaying={(position) => tellOnce('play', { position_s: Math.round(position) })}
            onEnded={(duration) => tellOnce('complete', { duration_s: Math.round(duration) })}
          />
        ) : film && !code ? null : (
          <View style={viewer.middle}>
            <Icon name="videocam-off-outline" size={44} color="rgba(255,255,255,0.5)" />
            <Text style={viewer.hintText}>
              {film ? 'This video cannot be played here.' : 'No video yet.'}
            </Text>
          </View>
        )}
      </View>
      {videos.length > 1 ? (
        <ScrollView
          horizontal
          showsHorizontalScrollIndicator={false}
          style={styles.strip}
          contentContainerStyle={viewer.stripContent}
        >
          {videos.map(({ is360 }, position) => {
            const color = position === at ? '#1B1206' : '#ffffff';
            return (
              <Touchable
                key={position}
                accessibilityState={{ selected: position === at }}
                onPress={() => turn(position)}
                style={[styles.chip, position === at && { backgroundColor: accent.gold }]}
              >
                <Icon set="material" name={is360 ? 'rotate-360' : 'play'} size={17} color={color} />
                <Text style={[styles.word, { color }]}>
                  {is360 ? '360°' : `Video ${position + 1}`}
                </Text>
              </Touchable>
            );
          })}
        </ScrollView>
      ) : null}
      <IconButton
        icon="close"
        label="Close"
        color="#ffffff"
        size={38}
        onPress={onClose}
        style={[styles.close, { top: topInset(10) }]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  page: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0,0,0,0.94)',
  },
  strip: { flexGrow: 0, maxHeight: 74, marginTop: 18 },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    height: 44,
    paddingHorizontal: 16,
    borderRadius: 22,
  },
  word: { fontSize: 13, lineHeight: 18, fontWeight: '700' },
  close: {
    position: 'absolute',
    right: 16,
    borderRadius: 19,
    backgroundColor: 'rgba(255,255,255,0.14)',
  },
});
