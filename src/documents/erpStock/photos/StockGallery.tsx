/*
 * Looks up the photos of one stock item and shows them in a frame and in a full-screen window.
 * Both share one index, so paging in either carries over to the other, but each asks for the photo
 * at its own pixel width. The outer component keys the inner one by stock id, which resets the
 * list, the index and the window when the item changes. While the list is loading or if it comes
 * back empty, the fallback address is shown when there is one.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { erpapi } from '@/net/erp';
import { useErpPalette } from '@/theme/erpStyles';
import { IconButton } from '@/ui/buttons/IconButton';
import { GlowSpinner } from '@/ui/feedback/GlowSpinner';
import { Icon } from '@/ui/Icon';
import { useBottomInset, useTopInset } from '@/ui/layout/insets';
import { Modal } from '@/ui/overlays/Modal';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { galleryPhotos, type PhotoSources } from './sources';
import { StockPhoto } from './StockPhoto';

/**
 * `rawUri` is left out because the gallery's lookup does not use it.
 */
interface StockGalleryProps extends Partial<Omit<PhotoSources, 'rawUri'>> {
  /** Gives the gallery its size. */
  style?: StyleProp<ViewStyle>;
  iconSize?: number;
}

/**
 * Pixels requested from the server for the full-screen photo, against 800 by default for the
 * frame.
 */
const FULL_SCREEN_WIDTH = 1600;

/** All photos of a stock item, one at a time; a tap opens them full screen. */
export const StockGallery = (props: StockGalleryProps) => (
  <Gallery key={props.stockId} {...props} />
);

function Gallery({ style, width = 800, iconSize = 44, ...rest }: StockGalleryProps) {
  const { teal } = useErpPalette();
  const top = useTopInset();
  const bottom = useBottomInset();
  // Kept from the first render, because `rest` is a new object each time and, as an effect
  // dependency, would start a lookup after every render. A changed `code` alone is therefore not
  // looked up.
  const [sources] = useState(rest);
  // Null means still loading and shows the spinner; an empty list means the lookup ended without
  // photos.
  const [photos, setPhotos] = useState<string[] | null>(null);
  const [index, setIndex] = useState(0);
  const [isOpen, setOpen] = useState(false);
  // `void` makes the effect return undefined; React would take a returned promise for a cleanup
  // function.
  useEffect(() => void galleryPhotos(sources).then(setPhotos), [sources]);

  const count = photos?.length ?? 0;
  const uriAt = (pixels: number) => erpapi.erpPhotoSrc(photos?.[index], pixels) || rest.fallbackUri;
  const uri = uriAt(width);
  // Wraps at both ends. Adding `count` keeps the sum from going negative: with 5 photos, back from
  // index 0 gives (0 - 1 + 5) % 5 = 4, and forward from 4 gives 10 % 5 = 0.
  const step = (by: number) => setIndex((index + by + count) % count);
  const close = () => setOpen(false);

  return (
    <View style={[styles.frame, style]}>
      <Touchable
        accessibilityLabel="View full screen"
        activeOpacity={0.9}
        disabled={!uri}
        onPress={() => setOpen(true)}
        style={styles.fill}
      >
        <StockPhoto uri={uri} iconSize={iconSize} style={styles.fill} />
      </Touchable>
      {photos ? null : (
        <View style={styles.loading}>
          <GlowSpinner color={teal} />
        </View>
      )}
      <Pager index={index} count={count} onStep={step} size={32} bottom={8} />
      {uri ? (
        <View style={styles.expand}>
          <Icon name="expand-outline" size={14} color="#fff" />
        </View>
      ) : null}

      <Modal
        black
        visible={isOpen}
        label="Photos"
        animationType="fade"
        statusBarTranslucent
        navigationBarTranslucent
        onRequestClose={close}
      >
        <View style={styles.fullScreen}>
          <StockPhoto uri={uriAt(FULL_SCREEN_WIDTH)} iconSize={64} style={styles.fill} />
          <Pager index={index} count={count} onStep={step} size={46} bottom={bottom + 24} />
          <IconButton
            icon="close"
            label="Close"
            size={42}
            color="#fff"
            onPress={close}
            style={[styles.button, styles.close, { top }]}
          />
        </View>
      </Modal>
    </View>
  );
}

interface PagerProps {
  /**
   * Counts from 0; the counter on screen adds 1.
   */
  index: number;
  count: number;
  /**
   * Gets -1 or 1, and the gallery does the wrapping.
   */
  onStep: (by: number) => void;
  /** The buttons' diameter; the counter scales with it. */
  size: number;
  bottom: number;
}

function Pager({ index, count, onStep, size, bottom }: PagerProps) {
  // Besides hiding needless buttons, this keeps `onStep` from being called with no photos, where
  // the remainder by 0 would make the index NaN.
  if (count < 2) return null;
  const arrow = { size, iconSize: Math.round(size * 0.58), color: '#fff' };
  // `top: '50%'` puts the button's upper edge on the middle line, and moving it up by half its
  // size, 16 for a 32-point button, centres it.
  const place = [styles.button, styles.arrow, { marginTop: -size / 2 }];
  return (
    <>
      <IconButton
        {...arrow}
        icon="chevron-back"
        label="Previous photo"
        onPress={() => onStep(-1)}
        style={[place, { left: size / 4 }]}
      />
      <IconButton
        {...arrow}
        icon="chevron-forward"
        label="Next photo"
        onPress={() => onStep(1)}
        style={[place, { right: size / 4 }]}
      />
      <View style={[styles.counter, { bottom }]}>
        <Text translate={false} style={[styles.count, { fontSize: Math.round(size / 3) }]}>
          {`${index + 1} / ${count}`}
        </Text>
      </View>
    </>
  );
}

const SCRIM = 'rgba(20,20,20,0.6)';

/**
 * The spinner, the expand icon and the counter ignore touches, so a tap on them reaches the photo
 * underneath.
 */
const styles = StyleSheet.create({
  frame: { overflow: 'hidden' },
  fill: { width: '100%', height: '100%' },
  loading: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  fullScreen: { flex: 1, backgroundColor: '#000' },
  button: { position: 'absolute', borderRadius: 99, backgroundColor: SCRIM },
  arrow: { top: '50%' },
  close: { right: 18, backgroundColor: 'rgba(70,70,70,0.7)' },
  expand: {
    position: 'absolute',
    top: 8,
    right: 8,
    padding: 6,
    borderRadius: 99,
    backgroundColor: SCRIM,
    pointerEvents: 'none',
  },
  counter: {
    position: 'absolute',
    alignSelf: 'center',
    paddingHorizontal: 10,
    paddingVertical: 3,
    borderRadius: 99,
    backgroundColor: SCRIM,
    pointerEvents: 'none',
  },
  count: { color: '#fff', fontWeight: '700' },
});
