/*
 * Draws the main product picture in a rounded frame, with controls laid over its corners. The
 * picture, its position in the list and the load-error callback all arrive in `media`, so the card
 * keeps no image state of its own. Remote switches and the optional handlers together decide which
 * controls appear. The heart and compare buttons get only the piece's id and read their on/off
 * state from hooks, while the pills and round buttons share one raised look.
 */
import { useRef } from 'react';
import { StyleSheet, type StyleProp, type View as NativeView, type ViewStyle } from 'react-native';

import { firstText, type Id } from '@/net/reading';
import { useTheme } from '@/theme/current';
import { hitSlopFor } from '@/ui/a11y/touchTarget';
import { IconButton } from '@/ui/buttons/IconButton';
import { Icon, type IconProps } from '@/ui/Icon';
import { CountBadge } from '@/ui/layout/Badge';
import { HStack } from '@/ui/layout/HStack';
import { useContentWidth } from '@/ui/lists/Rail';
import { Image } from '@/ui/media/Image';
import { sizedImageUrl } from '@/ui/media/imageSize';
import { PHOTO_BACKGROUND } from '@/ui/media/zoom/Photo';
import { measureFlyPoint, useFly } from '@/ui/motion/Fly';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { useHeart, useSwitches } from './actions';
import type { ClassicPiece } from './piece';
import type { Media } from './useClassicPiece';
import { useCompare } from '../compare/useCompare';

// For the controls on the photo, whose background is light in both themes.
const INK = '#17243f';
/**
 * Slightly see-through, so a little of the photo shows behind each control while dark icons stay
 * readable.
 */
const GLASS = 'rgba(255,255,255,0.92)';
const PINK = '#e0457b';
/**
 * One size sets the round buttons' diameter, the pills' minimum height and the touch area. Half of
 * it, 19, is the corner radius, which makes a 38-point button a full circle.
 */
const BUTTON = 38;

interface GalleryCardProps {
  piece: ClassicPiece;
  media: Media;
  /** A button is hidden if its handler is missing. */
  onZoom?: () => void;
  onSpin?: () => void;
  onTryOn?: () => void;
}

/** The main image and the controls on it. */
export function GalleryCard({ piece, media, onZoom, onSpin, onTryOn }: GalleryCardProps) {
  // `index` counts from 0, so the counter adds 1: index 0 of 4 images reads "1 / 4". With a single
  // image the counter is left out.
  const { images, index, current } = media;
  const isOn = useSwitches();
  const { card, line } = useTheme();
  // Sets both the frame's height and the size of image requested. A width of 400 gives a frame 368
  // high.
  const width = useContentWidth();
  // The hallmark pill needs this text as well as its switch, so a piece without a karat shows no
  // pill even when the switch is on.
  const karat = firstText(piece.product, 'gold_karat');
  // The photo is fitted whole with "contain", so this colour fills the bars beside or above it.
  // The placeholder has no photo to blend with and follows the theme.
  const backgroundColor = media.hasPlaceholder ? card : PHOTO_BACKGROUND;
  // Later children draw over earlier ones, so the controls must come after the image that fills
  // the frame. Keying the image by `current` mounts a new one for each picture, so nothing of the
  // previous picture's loading state carries over. Without `onZoom` the photo stays visible but
  // its touch area is disabled.
  return (
    <View style={[styles.card, { height: width * 0.92, backgroundColor, borderColor: line }]}>
      {media.hasPlaceholder ? (
        <NoImage />
      ) : (
        <Touchable
          activeOpacity={1}
          accessibilityRole="button"
          accessibilityLabel="View product image"
          disabled={!onZoom}
          onPress={onZoom}
          style={StyleSheet.absoluteFill}
        >
          <Image
            key={current}
            source={sizedImageUrl(current, width)}
            contentFit="contain"
            priority="high"
            loading="eager"
            onError={media.onMainError}
            style={StyleSheet.absoluteFill}
          />
        </Touchable>
      )}

      {karat && isOn('hallmark_badge') ? (
        <HStack gap={6} style={[styles.pill, styles.hallmark]}>
          <Icon name="shield-checkmark" size={17} color="#a16207" />
          <View>
            <Text translate={false} style={styles.pillText}>
              {karat}
            </Text>
            <Text style={styles.hallmarkText}>HALLMARK</Text>
          </View>
        </HStack>
      ) : null}

      <View style={styles.buttons}>
        <HStack gap={10}>
          {isOn('compare') ? <CompareButton id={piece.id} /> : null}
          {isOn('add_to_wishlist') ? <Heart id={piece.id} /> : null}
        </HStack>
        {onZoom ? (
          <IconButton {...ROUND} icon="expand-outline" label="View full screen" onPress={onZoom} />
        ) : null}
      </View>

      {onSpin ? (
        <PillButton
          glyph={{ set: 'material', name: 'rotate-360' }}
          title="View in 360°"
          onPress={onSpin}
          style={styles.spin}
        />
      ) : null}
      <View style={styles.corner}>
        {images.length > 1 ? (
          <Text translate={false} style={styles.counter}>{`${index + 1} / ${images.length}`}</Text>
        ) : null}
        {onTryOn ? (
          <PillButton glyph={{ name: 'camera-outline' }} title="Try On" onPress={onTryOn} />
        ) : null}
      </View>
    </View>
  );
}

/**
 * Takes the place of the touchable photo too, so tapping the placeholder does nothing.
 */
function NoImage() {
  const { primary, line } = useTheme();
  return (
    <View style={styles.placeholder}>
      <View style={[styles.placeholderIcon, { borderColor: line }]}>
        <Icon name="image-outline" size={30} color={primary} />
      </View>
      <Text variant="overline">No Image</Text>
      <Text variant="caption" tone="sub">
        Image not synced yet
      </Text>
    </View>
  );
}

/**
 * The heart's state lives in useHeart; this component adds only the flying animation and the
 * colours.
 */
function Heart({ id }: { id: Id }) {
  const { fly } = useFly();
  // Points at the wrapping View, which gives the animation a native view to measure.
  // `collapsable={false}` is needed there because Android may otherwise flatten a View that only
  // wraps others, leaving nothing to measure.
  const button = useRef<NativeView>(null);
  // The callback runs when a save begins, before the server is asked, so the heart flies at once.
  // It doesn't run for a signed-out user or when the heart is turned off.
  const { isOn, toggleWish } = useHeart(id, () =>
    measureFlyPoint(button.current, (point) => fly(point, 'wishlist', { color: PINK })),
  );
  return (
    <View ref={button} collapsable={false}>
      <IconButton
        {...ROUND}
        icon={isOn ? 'heart' : 'heart-outline'}
        color={isOn ? PINK : INK}
        label="Save this piece"
        selected={isOn}
        onPress={toggleWish}
      />
    </View>
  );
}

/**
 * The badge overhangs the button's corner by 4 points and ignores touches, so a tap on the badge
 * still reaches the button.
 */
function CompareButton({ id }: { id: Id }) {
  const { isOn, count, toggle } = useCompare(id);
  return (
    <View>
      <IconButton
        {...ROUND}
        icon={isOn ? 'checkmark-circle' : 'git-compare-outline'}
        color={isOn ? '#16a34a' : INK}
        label="Compare"
        selected={isOn}
        onPress={toggle}
      />
      <CountBadge count={count} style={styles.count} />
    </View>
  );
}

interface PillButtonProps {
  glyph: IconProps;
  title: string;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
}

/**
 * `glyph` is spread before `size` and `color`, so a size or colour inside it is overridden and the
 * pills stay alike. The caller's `style` comes after the pill's own, which lets the spin button
 * place itself absolutely.
 */
function PillButton({ glyph, title, onPress, style }: PillButtonProps) {
  return (
    <Touchable hitSlop={hitSlopFor(BUTTON)} onPress={onPress} style={[styles.pill, style]}>
      <Icon {...glyph} size={17} color={INK} />
      <Text style={styles.pillText}>{title}</Text>
    </Touchable>
  );
}

/**
 * Must be declared above ROUND and `styles`, since both read it while the module loads.
 */
const raised = {
  borderRadius: BUTTON / 2,
  backgroundColor: GLASS,
  boxShadow: '0 1px 4px rgba(20,16,8,0.16)',
};
/**
 * Spread first in each round button, so the props after it win. Moving the spread to the end would
 * reset the heart's and compare button's "on" colours to INK.
 */
const ROUND = { size: BUTTON, iconSize: 19, color: INK, style: raised };

/**
 * The absolutely placed groups take one corner each, 12 points in: hallmark top left, buttons top
 * right, spin bottom left, counter and try-on bottom right. The hallmark ignores touches, so a tap
 * on it still zooms the photo. The counter's hidden overflow clips its background to the rounded
 * corners.
 */
const styles = StyleSheet.create({
  card: { overflow: 'hidden', borderWidth: 1, borderRadius: 20 },
  placeholder: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 4 },
  placeholderIcon: { marginBottom: 8, padding: 18, borderWidth: 1, borderRadius: 34 },
  pill: {
    ...raised,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    minHeight: BUTTON,
    paddingHorizontal: 12,
  },
  pillText: { color: INK, fontSize: 12, lineHeight: 16, fontWeight: '700' },
  hallmark: { position: 'absolute', top: 12, left: 12, pointerEvents: 'none' },
  hallmarkText: { color: INK, fontSize: 9, lineHeight: 11, letterSpacing: 0.8 },
  buttons: { position: 'absolute', top: 12, right: 12, alignItems: 'flex-end', gap: 10 },
  count: { position: 'absolute', top: -4, right: -4, pointerEvents: 'none' },
  spin: { position: 'absolute', left: 12, bottom: 12 },
  corner: { position: 'absolute', right: 12, bottom: 12, alignItems: 'flex-end', gap: 8 },
  counter: {
    overflow: 'hidden',
    paddingHorizontal: 9,
    paddingVertical: 2,
    borderRadius: 11,
    backgroundColor: GLASS,
    color: INK,
    fontSize: 12,
    lineHeight: 17,
    fontWeight: '600',
  },
});
