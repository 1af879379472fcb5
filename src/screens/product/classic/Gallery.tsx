/*
 * Shows the piece's main image with chips, thumbnails and four full-screen viewers. The selected
 * index and the image list live in the media object, which the card, thumbnails and viewers share,
 * so a selection in one shows in the others. Feature switches decide which actions exist: a
 * disabled one is passed on as undefined. The gallery's own state is just which viewer is open.
 */
import { useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet } from 'react-native';

import { track } from '@/diagnostics/analytics';
import { firstText } from '@/net/reading';
import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { hitSlopFor } from '@/ui/a11y/touchTarget';
import { IconButton } from '@/ui/buttons/IconButton';
import { Icon, type IconName } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { Image } from '@/ui/media/Image';
import { sizedImageUrl } from '@/ui/media/imageSize';
import { PHOTO_BACKGROUND } from '@/ui/media/zoom/Photo';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { useSwitches } from './actions';
import { GalleryCard } from './GalleryCard';
import type { ClassicPiece } from './piece';
import type { Media } from './useClassicPiece';
import { Spin360Modal } from '../media/Spin360Modal';
import { VideoModal } from '../media/VideoModal';
import { ZoomModal } from '../media/ZoomModal';
import { TryOnModal } from '../tryOn/TryOnModal';

/**
 * Also used to request an image of the right size and to work out the scroll position.
 */
const THUMB = 60;
/**
 * The strip's spacing must equal this value, or the scroll offset below drifts with each
 * thumbnail.
 */
const GAP = 8;

/** The main image, its chips and thumbnails, and the full-screen viewers. */
export function Gallery({ piece, media }: { piece: ClassicPiece; media: Media }) {
  const { images, videos, index, current } = media;
  const isOn = useSwitches();
  const styles = useStyles(makeStyles);
  // One value rather than four flags, so at most one viewer is visible at a time.
  const [viewer, setViewer] = useState<'zoom' | 'spin' | 'video' | 'tryOn' | null>(null);
  const close = () => setViewer(null);
  const hasImage = images.length > 0;
  // A single image needs no strip. This also governs the Photos chip, so the image_gallery switch
  // hides both.
  const hasStrip = images.length > 1 && isOn('image_gallery');
  // When undefined, the Photos chip still shows its count but can't be pressed.
  const zoom = hasImage && isOn('image_zoom') ? () => setViewer('zoom') : undefined;
  // Records the opening of the try-on before showing it.
  const tryOn = () => {
    track('product.tryon', { product_id: piece.id, props: { step: 'open' } });
    setViewer('tryOn');
  };
  return (
    <View style={styles.gallery}>
      <GalleryCard
        piece={piece}
        media={media}
        onZoom={zoom}
        onSpin={isOn('view_360') ? () => setViewer('spin') : undefined}
        onTryOn={hasImage && isOn('ar_view') ? tryOn : undefined}
      />
      {hasStrip || videos.length ? (
        <HStack gap={GAP}>
          {hasStrip ? (
            <CountChip icon="images-outline" label="Photos" count={images.length} onPress={zoom} />
          ) : null}
          {videos.length ? (
            <CountChip
              icon="videocam-outline"
              label="Videos"
              count={videos.length}
              onPress={() => setViewer('video')}
            />
          ) : null}
        </HStack>
      ) : null}
      {hasStrip ? <Thumbnails media={media} /> : null}

      <ZoomModal
        visible={viewer === 'zoom'}
        images={images}
        index={index}
        trackId={piece.id}
        onClose={close}
      />
      <Spin360Modal visible={viewer === 'spin'} images={images} onClose={close} />
      <VideoModal visible={viewer === 'video'} videos={videos} trackId={piece.id} onClose={close} />
      <TryOnModal
        visible={viewer === 'tryOn'}
        image={current}
        name={piece.name}
        category={firstText(piece.product, 'category_name')}
        onClose={close}
      />
    </View>
  );
}

interface CountChipProps {
  icon: IconName;
  label: string;
  count: number;
  onPress?: () => void;
}

/**
 * A chip without onPress is disabled and serves as a plain count. The hit slop is based on 34, the
 * chip's minimum height, and must change along with it.
 */
function CountChip({ icon, label, count, onPress }: CountChipProps) {
  const { primary } = useTheme();
  const styles = useStyles(makeStyles);
  return (
    <Touchable
      accessibilityRole="button"
      accessibilityLabel={`${label}, ${count}`}
      disabled={!onPress}
      hitSlop={hitSlopFor(34)}
      onPress={onPress}
      style={styles.chip}
    >
      <Icon name={icon} size={16} color={primary} />
      <Text variant="label" weight="700">
        {count}
      </Text>
    </Touchable>
  );
}

/**
 * Rendered only for two or more images, so the next button's remainder has a nonzero divisor. With
 * five images, next goes from index 4 back to 0. Addresses serve as keys, so they need to be
 * distinct. A thumbnail that fails to load is reported through dropImage.
 */
function Thumbnails({ media: { images, index, select, dropImage } }: { media: Media }) {
  const styles = useStyles(makeStyles);
  const strip = useRef<ScrollView>(null);
  // Follows selections made elsewhere too, such as on the main card, because it depends on the
  // index and not on a press.
  useEffect(() => {
    // Puts the thumbnail before the selected one at the left edge, so the user can step back.
    // Index 3 scrolls to 2 × 68 = 136, while indexes 0 and 1 both scroll to 0.
    strip.current?.scrollTo({ x: Math.max(0, index - 1) * (THUMB + GAP) });
  }, [index]);
  return (
    <HStack gap={GAP}>
      <ScrollView
        ref={strip}
        horizontal
        showsHorizontalScrollIndicator={false}
        style={styles.scroller}
        contentContainerStyle={styles.strip}
      >
        {images.map((url, position) => (
          <Touchable
            key={url}
            accessibilityLabel={`Photo ${position + 1} of ${images.length}`}
            accessibilityState={{ selected: position === index }}
            onPress={() => select(position)}
            style={[styles.thumb, position === index && styles.selected]}
          >
            <Image
              source={sizedImageUrl(url, THUMB)}
              onError={() => dropImage(url)}
              style={StyleSheet.absoluteFill}
            />
          </Touchable>
        ))}
      </ScrollView>
      <IconButton
        icon="chevron-forward"
        label="Next photo"
        variant="round"
        size={40}
        iconSize={18}
        onPress={() => select((index + 1) % images.length)}
      />
    </HStack>
  );
}

/**
 * Each thumbnail has a 2 point border in the photo background's colour, and selecting it changes
 * just the colour, so the strip doesn't shift. The scroller may shrink but not grow, which keeps
 * the next button beside a short strip and on screen with a long one.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    gallery: { gap: 10 },
    chip: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 6,
      minHeight: 34,
      paddingHorizontal: 12,
      borderWidth: 1,
      borderRadius: 17,
      borderColor: t.line,
      backgroundColor: t.card,
    },
    scroller: { flexGrow: 0, flexShrink: 1 },
    strip: { gap: GAP },
    thumb: {
      width: THUMB,
      height: THUMB,
      overflow: 'hidden',
      borderWidth: 2,
      borderRadius: 12,
      borderColor: PHOTO_BACKGROUND,
      backgroundColor: PHOTO_BACKGROUND,
    },
    selected: { borderColor: t.primary },
  });
