/*
 * Plays one video of a list in a full-screen modal, with a row of chips below to switch between
 * them. The chosen position is local state that starts from the given index; it selects the video,
 * highlights its chip and labels the analytics events. The player module is loaded on demand, and
 * its callbacks report the start and the end of playback, at most once per video while the viewer
 * stays mounted.
 */
import { useRef, useState } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions } from 'react-native';

import { track } from '@/diagnostics/analytics';
import type { Id } from '@/net/reading';
import { useTheme } from '@/theme/current';
import { IconButton } from '@/ui/buttons/IconButton';
import { useLazyModule } from '@/ui/data/useLazyModule';
import { Icon } from '@/ui/Icon';
import { useSafePadding, useSafeWidth, useTopInset } from '@/ui/layout/insets';
import { viewerStyles } from '@/ui/media/zoom/viewer';
import { Modal } from '@/ui/overlays/Modal';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

interface VideoModalProps {
  visible: boolean;
  onClose: () => void;
  /**
   * The is360 flag changes just the icon and the label of a chip, not how the video is played.
   */
  videos?: readonly { url: string; is360?: boolean }[];
  /** The video shown first. */
  index?: number;
  /** The piece's id, for analytics. */
  trackId: Id;
}

/**
 * The strip's maximum height of 74 plus its top margin of 18; change them together.
 */
const STRIP_HEIGHT = 92;

/** A full-screen player for a piece's videos. */
export function VideoModal({ visible, onClose, ...props }: VideoModalProps) {
  // The viewer copies the index into its state on mounting, so the key is needed to make a
  // different index take effect.
  return (
    <Modal
      black
      transparent
      animationType="fade"
      visible={visible}
      label="Videos"
      onRequestClose={onClose}
    >
      <VideoViewer key={props.index} {...props} onClose={onClose} />
    </Modal>
  );
}

/** Remounted each time the modal opens. */
function VideoViewer({
  videos = [],
  index = 0,
  trackId,
  onClose,
}: Omit<VideoModalProps, 'visible'>) {
  const { primary } = useTheme();
  const [current, setCurrent] = useState(index);
  const { module: player, failed } = useLazyModule(() => import('@/ui/media/VideoPlayer'), {
    enabled: videos.length > 0,
  });
  const padding = useSafePadding();
  const top = useTopInset(10);
  const width = useSafeWidth();
  const window = useWindowDimensions();
  // A single video gets no chips, so no room is set aside for them.
  const strip = videos.length > 1 ? STRIP_HEIGHT : 0;
  // At most a square. A window 800 high with 60 of padding and a strip leaves 648, so a width of
  // 390 gives 390 by 390. In a low, wide window the remaining height decides instead.
  const height = Math.min(
    width,
    window.height - padding.paddingTop - padding.paddingBottom - strip,
  );
  // Holds names such as "play 0" and "complete 0". A ref keeps them across renders without causing
  // one.
  const tracked = useRef(new Set<string>());
  // Going back to a video already played sends nothing new. Names use the position and not the
  // url, so the same film listed twice is counted twice.
  const trackOnce = (event: string, props: object) => {
    const name = `${event} ${current}`;
    if (tracked.current.has(name)) return;
    tracked.current.add(name);
    const common = { index: current, total: videos.length, media: 'video' };
    track(`media.video_${event}`, {
      product_id: trackId,
      module: 'media',
      props: { ...common, ...props },
    });
  };
  // Undefined for an empty list or an index past its end, which shows "No video yet." While the
  // player module is loading the space stays blank, and if loading fails a message says so.
  const video = videos[current];
  return (
    <View style={[styles.root, padding]}>
      <View style={{ width, height }}>
        {video && player ? (
          <player.VideoPlayer
            key={video.url}
            url={video.url}
            onPlaying={(position) => trackOnce('play', { position_s: Math.round(position) })}
            onEnded={(duration) => trackOnce('complete', { duration_s: Math.round(duration) })}
          />
        ) : video && !failed ? null : (
          <View style={viewerStyles.center}>
            <Icon name="videocam-off-outline" size={44} color="rgba(255,255,255,0.5)" />
            <Text style={viewerStyles.hintText}>
              {video ? 'This video cannot be played here.' : 'No video yet.'}
            </Text>
          </View>
        )}
      </View>
      {videos.length > 1 ? (
        <ScrollView
          horizontal
          showsHorizontalScrollIndicator={false}
          style={styles.strip}
          contentContainerStyle={viewerStyles.stripContent}
        >
          {videos.map(({ is360 }, position) => {
            // Dark on the highlighted chip, white on the dark backdrop.
            const color = position === current ? '#1B1206' : '#ffffff';
            return (
              <Touchable
                key={position}
                accessibilityState={{ selected: position === current }}
                onPress={() => setCurrent(position)}
                style={[styles.chip, position === current && { backgroundColor: primary }]}
              >
                <Icon set="material" name={is360 ? 'rotate-360' : 'play'} size={17} color={color} />
                <Text variant="label" weight="700" style={{ color }}>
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
        style={[styles.close, { top, right: padding.paddingRight + 16 }]}
      />
    </View>
  );
}

/**
 * The close button is positioned absolutely, so it takes no part in the height worked out for the
 * player.
 */
const styles = StyleSheet.create({
  root: {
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
  close: {
    position: 'absolute',
    borderRadius: 19,
    backgroundColor: 'rgba(255,255,255,0.14)',
  },
});
