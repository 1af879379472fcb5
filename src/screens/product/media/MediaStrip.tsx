/*
 * Shows a row of tiles in the order videos, 360° button, photos, and keeps the selected one in
 * view. A tap asks the shared gallery to go to a slide, and the index that comes back moves both
 * the outline and the strip's own scroll position. The 360° button is a tile but not a slide, so
 * tile numbers and slide numbers differ from the first photo onwards.
 */
import { useEffect, useRef, type ReactNode } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { Icon } from '@/ui/Icon';
import { sizedImageUrl } from '@/ui/media/imageSize';
import { SafeImage } from '@/ui/media/SafeImage';
import { THUMB_SIZE } from '@/ui/media/zoom/Photo';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import type { Gallery } from './useGallery';

/**
 * Used both for the layout and for the scroll offset below, which must agree on the distance
 * between tiles.
 */
const GAP = 8;

interface MediaStripProps {
  gallery: Gallery;
  videos: readonly string[];
  photos: readonly string[];
  /** Thumbnails load only after a large photo has loaded or failed. */
  firstSettled: boolean;
  onSpin: () => void;
}

/** Thumbnails of all videos and photos, and the 360° button. */
export function MediaStrip({ gallery, videos, photos, firstSettled, onSpin }: MediaStripProps) {
  const { ink, primary } = useTheme();
  const styles = useStyles(makeStyles);
  const strip = useRef<ScrollView>(null);
  const { index: current } = gallery;
  // Photos sit one tile further on because of the 360° button. With two videos, slide 1 is tile 1,
  // but slide 2, the first photo, is tile 3.
  const position = current < videos.length ? current : current + 1;
  // Remembers the tile last scrolled to, so that mounting does not set off an animation; a later
  // change of position does.
  const lastPosition = useRef(position);
  useEffect(() => {
    if (lastPosition.current === position) return;
    lastPosition.current = position;
    // Leaves two tiles visible before the selected one: tile 5 scrolls by three tile widths with
    // their gaps, tile 2 to the very start.
    strip.current?.scrollTo({ x: (position - 2) * (THUMB_SIZE + GAP), animated: true });
  }, [position]);

  // A lone video leaves nothing to choose, while a lone photo still needs the 360° button. This
  // return has to stay below the hooks, which must run on every render.
  if (!photos.length && videos.length < 2) return null;
  return (
    <ScrollView
      ref={strip}
      horizontal
      showsHorizontalScrollIndicator={false}
      contentContainerStyle={styles.strip}
    >
      {videos.map((url, index) => (
        <Tile key={url} selected={current === index} onPress={() => gallery.goTo(index)}>
          <Icon name="play-circle" size={24} color={primary} />
          <Text style={styles.tileLabel}>Video</Text>
        </Tile>
      ))}
      {photos.length ? (
        <Tile onPress={onSpin}>
          <Icon set="material" name="rotate-3d-variant" size={24} color={ink} />
          <Text style={styles.tileLabel}>360°</Text>
        </Tile>
      ) : null}
      {photos.map((url, index) => (
        <Tile
          key={index}
          label={`Photo ${index + 1} of ${photos.length}`}
          selected={current === videos.length + index}
          onPress={() => gallery.goTo(videos.length + index)}
        >
          {firstSettled ? (
            <SafeImage
              uri={sizedImageUrl(url, THUMB_SIZE)}
              iconName="image-outline"
              iconColor={primary}
              label=""
              style={StyleSheet.absoluteFill}
            />
          ) : null}
        </Tile>
      ))}
    </ScrollView>
  );
}

interface TileProps {
  label?: string;
  selected?: boolean;
  onPress: () => void;
  children: ReactNode;
}

/**
 * The outline is laid over the tile instead of being its border, so selecting a tile does not
 * shrink its content. The 360° tile passes no selected value and thus gets no outline.
 */
function Tile({ label, selected, onPress, children }: TileProps) {
  const styles = useStyles(makeStyles);
  return (
    <Touchable accessibilityLabel={label} accessibilityState={{ selected }} onPress={onPress}>
      <View style={styles.tile}>{children}</View>
      {selected ? <View style={styles.selected} /> : null}
    </Touchable>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    strip: { gap: GAP },
    tile: {
      width: THUMB_SIZE,
      height: THUMB_SIZE,
      alignItems: 'center',
      justifyContent: 'center',
      gap: 2,
      borderRadius: 12,
      backgroundColor: t.card,
      overflow: 'hidden',
    },
    selected: {
      ...StyleSheet.absoluteFill,
      borderWidth: 2,
      borderRadius: 12,
      borderColor: t.primary,
      pointerEvents: 'none',
    },
    tileLabel: { color: t.ink, fontSize: 11, lineHeight: 15, fontWeight: '600' },
  });
