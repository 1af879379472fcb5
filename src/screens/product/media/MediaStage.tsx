/*
 * Lays out videos and then photos as equally wide pages of one horizontal scroller, with arrows, a
 * counter and a zoom button on top. The position lives in the gallery object: scrolling reports
 * through its handler, the arrows call its step, and the index it hands back decides which video
 * is active and which photos get a url. Loading is staged: until the parent sets firstSettled,
 * just the current photo is requested, then its neighbours too. The parent also owns zooming,
 * which is announced without saying which photo is meant.
 */
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { ACC } from '@/theme/accent';
import type { AppTheme } from '@/theme/build';
import { useStyles } from '@/theme/current';
import { hitSlopFor } from '@/ui/a11y/touchTarget';
import { Icon, type IconName } from '@/ui/Icon';
import { useSafeWidth } from '@/ui/layout/insets';
import { SCREEN_MARGIN, SCREEN_WIDTH } from '@/ui/layout/Screen';
import { Photo } from '@/ui/media/zoom/Photo';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import type { Gallery } from './useGallery';
import { Video } from './Video';

/** The content width, and a height that leaves the price visible below. */
export function useStageSize() {
  const safeWidth = useSafeWidth();
  // The floor of 240 wins over the margins on very narrow screens. SCREEN_WIDTH caps the width on
  // wide ones.
  const width = Math.max(240, Math.min(safeWidth, SCREEN_WIDTH) - 2 * SCREEN_MARGIN);
  // A width of 350 gives a height of 273; from about 539 upwards the height stays at 420.
  return { width, height: Math.round(Math.min(420, width * 0.78)) };
}

interface MediaStageProps {
  gallery: Gallery;
  /**
   * The urls serve as React keys, so they must be distinct. Photos are keyed by position and may
   * repeat.
   */
  videos: readonly string[];
  photos: readonly string[];
  /** Whether a photo has loaded or failed; only then do its neighbours load. */
  firstSettled: boolean;
  /**
   * Handed to the poster of each video and to each photo, so it may be called repeatedly and must
   * tolerate that.
   */
  onFirstSettled: () => void;
  onZoom: () => void;
  /** Overlays for the top corners. */
  children?: ReactNode;
}

/** The space around a photo. */
const INSET = 14;

/** A swipeable gallery of a piece's videos and photos. */
export function MediaStage(props: MediaStageProps) {
  const { gallery, videos, photos, firstSettled, onFirstSettled, onZoom } = props;
  const styles = useStyles(makeStyles);
  const size = useStageSize();
  // The photo plus its padding must fill exactly one page, or paging would drift. A stage of 350
  // by 273 leaves 322 by 245 for the photo.
  const photoSize = { width: size.width - 2 * INSET, height: size.height - 2 * INSET };
  const { index: current, scrollRef, onScroll, step } = gallery;
  const count = videos.length + photos.length;
  // Keep clear of the video's own controls.
  const raised = current < videos.length && styles.raised;
  // With slide 2 current, this holds for slide 2 alone at first, and for slides 1 to 3 once
  // firstSettled is true. Other photos stay mounted without a url, so their pages keep their width
  // and the scroll offsets stay valid.
  const isNear = (slide: number) => Math.abs(slide - current) <= (firstSettled ? 1 : 0);
  return (
    <View style={[styles.stage, size]}>
      <ScrollView
        ref={scrollRef}
        horizontal
        pagingEnabled
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={16}
        onScroll={onScroll}
      >
        {videos.map((url, slide) => (
          <Video
            key={url}
            url={url}
            poster={{ url: photos[0], onSettled: onFirstSettled }}
            active={slide === current}
            size={size}
          />
        ))}
        {photos.map((url, index) => {
          // Slides are numbered across both lists: with two videos, the first photo is slide 2.
          const slide = videos.length + index;
          // Photos off to the side are still mounted, so they are hidden from screen readers and
          // taken out of the keyboard's focus order.
          const isCurrent = slide === current;
          return (
            <Touchable
              key={index}
              activeOpacity={1}
              accessibilityLabel="View product image"
              aria-hidden={!isCurrent}
              focusable={isCurrent}
              onPress={onZoom}
              style={styles.photo}
            >
              <Photo
                url={isNear(slide) ? url : undefined}
                onSettled={onFirstSettled}
                size={photoSize}
              />
            </Touchable>
          );
        })}
        {count ? null : <Photo url={undefined} size={size} />}
      </ScrollView>
      <View style={styles.border} />
      {props.children}
      {count > 1 ? (
        <>
          <RoundButton
            icon="chevron-back"
            label="Previous"
            style={styles.previous}
            onPress={() => step(-1)}
          />
          <RoundButton
            icon="chevron-forward"
            label="Next"
            style={styles.next}
            onPress={() => step(1)}
          />
          <Text variant="caption" weight="600" translate={false} style={[styles.counter, raised]}>
            {`${current + 1} / ${count}`}
          </Text>
        </>
      ) : null}
      {photos.length ? (
        <RoundButton
          icon="expand-outline"
          label="View full screen"
          style={[styles.expand, raised]}
          onPress={onZoom}
        />
      ) : null}
    </View>
  );
}

interface RoundButtonProps {
  icon: IconName;
  label: string;
  style: StyleProp<ViewStyle>;
  onPress: () => void;
}

/**
 * The touch area, larger than the 32-wide disc that is drawn inside it. Half of it is the negative
 * margin that centres the arrows on their 46% line.
 */
const BUTTON_SIZE = 44;

function RoundButton({ icon, label, style, onPress }: RoundButtonProps) {
  const styles = useStyles(makeStyles);
  return (
    <Touchable
      accessibilityLabel={label}
      hitSlop={hitSlopFor(BUTTON_SIZE)}
      onPress={onPress}
      style={[styles.round, style]}
    >
      <View style={styles.disc}>
        <Icon name={icon} size={18} color="#17243f" />
      </View>
    </Touchable>
  );
}

/**
 * In style arrays, raised has to come after counter or expand, because it works by overriding
 * their bottom offset.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    stage: {
      alignSelf: 'center',
      borderRadius: 16,
      backgroundColor: t.card,
      overflow: 'hidden',
    },
    // An overlay, since a border on the stage would make the ScrollView narrower than its pages.
    border: {
      ...StyleSheet.absoluteFill,
      borderWidth: 1,
      borderRadius: 16,
      borderColor: t.line || ACC.a(0.12),
      pointerEvents: 'none',
    },
    photo: { padding: INSET },
    round: {
      position: 'absolute',
      width: BUTTON_SIZE,
      height: BUTTON_SIZE,
      alignItems: 'center',
      justifyContent: 'center',
    },
    disc: {
      width: 32,
      height: 32,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 16,
      backgroundColor: 'rgba(255,255,255,0.9)',
      boxShadow: '0 1px 4px rgba(20,16,8,0.16)',
    },
    previous: { top: '46%', left: 2, marginTop: -BUTTON_SIZE / 2 },
    next: { top: '46%', right: 2, marginTop: -BUTTON_SIZE / 2 },
    expand: { right: 2, bottom: 2 },
    raised: { bottom: 64 },
    counter: {
      position: 'absolute',
      left: 10,
      bottom: 10,
      paddingHorizontal: 9,
      paddingVertical: 2,
      borderRadius: 11,
      overflow: 'hidden',
      backgroundColor: 'rgba(255,255,255,0.9)',
      color: '#17243f',
      fontVariant: ['tabular-nums'],
    },
  });
