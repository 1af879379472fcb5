/*
 * Shows the feed's hero slides in a snapping horizontal rail, with a row of dots that marks the
 * current one. The rail reports its scroll offset, which is turned into a slide number and kept in
 * state for the dots. HeroPlaceholder takes up the same space while the feed loads, and both rely
 * on the two height constants below. A press anywhere on a slide calls the same onPress, whichever
 * slide it is.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { useTheme } from '@/theme/current';
import { serifFont } from '@/theme/typography';
import { Skeleton } from '@/ui/feedback/Skeleton';
import { Gradient } from '@/ui/Gradient';
import { Icon } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { SCREEN_MARGIN } from '@/ui/layout/Screen';
import { Rail, useContentWidth } from '@/ui/lists/Rail';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { Cover } from './Cover';
import { HOUSE, tint } from './house';
import type { HomeContent } from '../content';

/**
 * Shared by the slides and the placeholder's skeleton; if they differed, the content below would
 * jump when the feed arrives.
 */
const HEIGHT = 170;
/**
 * The dots' row keeps this height even for a single slide, when it has no dots, and the
 * placeholder adds it as bottom padding: 170 + 16 = 186 in both cases.
 */
const DOTS_HEIGHT = 16;

interface HeroSliderProps {
  slides: HomeContent['hero'];
  onPress: () => void;
}

export function HeroSlider({ slides, onPress }: HeroSliderProps) {
  // One slide fills the content width less a margin on either side. It is also part of the scroll
  // step, so the item width and the dots' arithmetic must use the same value.
  const width = useContentWidth() - 2 * SCREEN_MARGIN;
  // The slide nearest to the scroll offset. A step is the slide's width plus the gap: with a width
  // of 358 and a gap of 16 it is 374, so an offset of 500 gives 1.34 and rounds to slide 1. Scroll
  // events within the same slide set the same number and change nothing.
  const [current, setCurrent] = useState(0);
  return (
    <View style={styles.slider}>
      <Rail
        snap
        items={slides}
        itemWidth={width}
        gap={SCREEN_MARGIN}
        onScroll={({ nativeEvent }) =>
          setCurrent(Math.round(nativeEvent.contentOffset.x / (width + SCREEN_MARGIN)))
        }
        renderItem={(slide) => <Slide slide={slide} width={width} onPress={onPress} />}
      />
      <HStack aria-hidden gap={5} align="flex-end" justify="center" style={styles.dots}>
        {slides.length > 1
          ? slides.map((_, index) => (
              <View key={index} style={[styles.dot, index === current && styles.currentDot]} />
            ))
          : null}
      </HStack>
    </View>
  );
}

/** Keeps the slider's place while the home feed loads. */
export const HeroPlaceholder = () => (
  <View style={[styles.slider, styles.placeholder]}>
    <Skeleton height={HEIGHT} radius={18} />
  </View>
);

interface SlideProps {
  slide: HomeContent['hero'][number];
  width: number;
  onPress: () => void;
}

/**
 * Lays the texts over the lower end of the picture, where the gradient is darkest, so that white
 * stays readable. The whole slide is one touch target, and the button inside is only drawn. Line
 * limits and the cap on font scaling keep the texts within the fixed height. Without an image,
 * Cover shows the diamond icon.
 */
function Slide({ slide, width, onPress }: SlideProps) {
  const theme = useTheme();
  return (
    <Touchable activeOpacity={0.9} onPress={onPress} style={[styles.slide, { width }]}>
      <Cover
        image={slide.image}
        width={width}
        height={HEIGHT}
        icon="diamond-stone"
        iconSize={50}
        iconColor={tint(0.5)}
      />
      <Gradient colors={['rgba(0,0,0,0)', 'rgba(0,0,0,0.5)']} style={styles.overlay}>
        <Text
          numberOfLines={1}
          maxFontSizeMultiplier={1.1}
          style={[styles.title, serifFont(theme)]}
        >
          {slide.title}
        </Text>
        {slide.subtitle ? (
          <Text
            variant="caption"
            numberOfLines={2}
            maxFontSizeMultiplier={1.1}
            style={styles.subtitle}
          >
            {slide.subtitle}
          </Text>
        ) : null}
        {slide.button ? (
          <HStack gap={6} style={styles.button}>
            <Text variant="caption" weight="700" style={styles.white}>
              {slide.button}
            </Text>
            <Icon name="arrow-forward" size={13} color="#ffffff" />
          </HStack>
        ) : null}
      </Gradient>
    </Touchable>
  );
}

/**
 * The slide clips its content, which is what rounds the corners of the picture and the gradient.
 */
const styles = StyleSheet.create({
  slider: { marginTop: 14 },
  placeholder: { paddingHorizontal: SCREEN_MARGIN, paddingBottom: DOTS_HEIGHT },
  slide: { overflow: 'hidden', borderRadius: 18 },
  overlay: { ...StyleSheet.absoluteFill, justifyContent: 'flex-end', padding: 16, gap: 2 },
  title: { color: '#ffffff', fontSize: 21, lineHeight: 28 },
  subtitle: { maxWidth: '62%', color: 'rgba(255,255,255,0.9)' },
  white: { color: '#ffffff' },
  button: {
    alignSelf: 'flex-start',
    marginTop: 8,
    paddingHorizontal: 13,
    paddingVertical: 6,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: tint(0.55),
    backgroundColor: '#2a1d12',
  },
  dots: { height: DOTS_HEIGHT },
  dot: { width: 6, height: 6, borderRadius: 3, backgroundColor: tint(0.3) },
  currentDot: { width: 16, backgroundColor: HOUSE.accent },
});
