/*
 * Pages through slide cards horizontally, with a row of dots below; either part can be switched
 * off. The position is kept twice: the animated value `x` drives the look of the cards without
 * rendering them again, and the state `page` marks the active dot. A swipe updates both through
 * the scroll event, while a press on a dot sets `page` and then scrolls the pager. The pager waits
 * for a measured width, because page offsets and card animations are multiples of it.
 */
import { useRef, useState } from 'react';
import { StyleSheet, type ScrollView } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { useAccent, useStyles, useTheme } from '@/theme/current';
import { Animated } from '@/ui/Animated';
import { Icon } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { GlowHalo } from '@/ui/motion/GlowHalo';
import { NATIVE_DRIVER } from '@/ui/motion/useLoop';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import type { Slide } from './onboarding';

/** Vertical only, so that neighbouring dots do not overlap. */
const DOT_HIT_SLOP = { top: 4, bottom: 4 };

interface SlideCarouselProps {
  slides: Slide[];
  /**
   * Without cards nothing is measured, so `width` stays 0 and a press on a dot only moves the
   * marker.
   */
  withCards: boolean;
  withDots: boolean;
}

/** A pager whose slides shrink and fade as they are swiped away. */
export function SlideCarousel({ slides, withCards, withDots }: SlideCarouselProps) {
  const { reducedEffects } = useTheme();
  const styles = useStyles(makeStyles);
  const pager = useRef<ScrollView>(null);
  // 0 means not measured yet. Cards must not be mounted before that, since their input range would
  // collapse to [0, 0, 0].
  const [width, setWidth] = useState(0);
  // Zero-based. The scroll listener rounds offset / width, so the marker changes halfway: at width
  // 360, an offset of 170 gives 0 and one of 200 gives 1.
  const [page, setPage] = useState(0);
  // The initializer runs once, so the scroll event and the cards share one value for the
  // component's whole life. A new value on each render would cut the cards off from the scrolling.
  const [x] = useState(() => new Animated.Value(0));

  const goPage = (index: number) => {
    setPage(index);
    // Offsets are whole pages: index 2 at width 360 scrolls to 720. With reduced effects the pager
    // jumps there at once.
    if (width) pager.current?.scrollTo({ x: index * width, animated: !reducedEffects });
  };
  return (
    <>
      {withCards && (
        <View onLayout={({ nativeEvent }) => setWidth(Math.round(nativeEvent.layout.width))}>
          {width > 0 && (
            <Animated.ScrollView
              ref={pager}
              horizontal
              // Focusable, so that the arrow keys scroll it.
              tabIndex={0}
              pagingEnabled
              showsHorizontalScrollIndicator={false}
              scrollEventThrottle={16}
              onScroll={Animated.event([{ nativeEvent: { contentOffset: { x } } }], {
                useNativeDriver: NATIVE_DRIVER,
                // Browsers emit no momentum-end event.
                listener: ({ nativeEvent }: { nativeEvent: { contentOffset: { x: number } } }) =>
                  setPage(Math.round(nativeEvent.contentOffset.x / width)),
              })}
              style={styles.pager}
            >
              {slides.map((slide, index) => (
                <SlideCard key={index} slide={slide} index={index} width={width} x={x} />
              ))}
            </Animated.ScrollView>
          )}
        </View>
      )}
      {withDots && (
        <HStack justify="center" style={styles.dots}>
          {slides.map((_, index) => (
            <Touchable
              key={index}
              accessibilityRole="button"
              accessibilityLabel={`Introduction slide ${index + 1} of ${slides.length}`}
              accessibilityState={{ selected: index === page }}
              hitSlop={DOT_HIT_SLOP}
              onPress={() => goPage(index)}
              style={styles.dotTarget}
            >
              <View style={[styles.dot, index === page && styles.activeDot]} />
            </Touchable>
          ))}
        </HStack>
      )}
    </>
  );
}

interface SlideCardProps {
  slide: Slide;
  index: number;
  width: number;
  /**
   * Owned and driven by the carousel; a card only derives values from it.
   */
  x: Animated.Value;
}

function SlideCard({ slide, index, width, x }: SlideCardProps) {
  const accent = useAccent();
  const styles = useStyles(makeStyles);
  // Maps the scroll position to a value for one page before, at and one page after this card.
  // Index 1 at width 360 has the range [0, 360, 720]. Clamping holds the outer values for cards
  // further away; without it, the opacity of that card would be -0.3 at offset 1080.
  const interpolate = (outputRange: number[]) =>
    x.interpolate({
      inputRange: [(index - 1) * width, index * width, (index + 1) * width],
      outputRange,
      extrapolate: 'clamp',
    });
  // Halfway to a neighbour the opacity is 0.675 and the scale 0.95. Only opacity and transforms
  // are animated, as the native driver doesn't support layout properties such as width.
  const card = {
    opacity: interpolate([0.35, 1, 0.35]),
    transform: [{ scale: interpolate([0.9, 1, 0.9]) }],
  };
  // Shifts the disc in addition to its card, so it seems to travel faster: at width 360 it starts
  // 162 to the right, is centred when the page is, and leaves 162 to the left.
  const disc = { transform: [{ translateX: interpolate([0.45 * width, 0, -0.45 * width]) }] };
  return (
    <View style={[styles.slide, { width }]}>
      <Animated.View style={[styles.card, card]}>
        <Animated.View style={[styles.disc, disc]}>
          <GlowHalo color={accent.gold} size={110} strength={0.35} />
          <Icon set="material" name={slide.icon} size={26} color={accent.gold} />
        </Animated.View>
        <Text style={styles.title}>{slide.title}</Text>
        <Text style={styles.subtitle}>{slide.subtitle}</Text>
      </Animated.View>
    </View>
  );
}

/**
 * The height of `dotTarget` and the vertical hit slop add up to a touch area of 40 + 4 + 4 = 48.
 */
const makeStyles = (theme: AppTheme) =>
  StyleSheet.create({
    pager: { marginTop: 22 },
    slide: { alignItems: 'center' },
    card: {
      width: '84%',
      paddingVertical: 20,
      paddingHorizontal: 16,
      alignItems: 'center',
      borderWidth: 1,
      borderRadius: 20,
      borderColor: theme.line,
      backgroundColor: theme.card,
    },
    disc: {
      width: 58,
      height: 58,
      marginBottom: 12,
      alignItems: 'center',
      justifyContent: 'center',
      borderWidth: 1,
      borderRadius: 29,
      borderColor: theme.line,
      backgroundColor: theme.surface,
    },
    title: { fontSize: 16, fontWeight: '800', textAlign: 'center', color: theme.ink },
    subtitle: { marginTop: 4, fontSize: 12.5, textAlign: 'center', color: theme.sub },
    dots: { marginBottom: -16 },
    dotTarget: { height: 40, paddingHorizontal: 3.5, justifyContent: 'center' },
    dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: theme.line },
    activeDot: { width: 22, backgroundColor: theme.primary },
  });
