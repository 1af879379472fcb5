import type { ReactNode } from 'react';
import {
  ScrollView,
  StyleSheet,
  useWindowDimensions,
  type StyleProp,
  type ViewStyle,
} from 'react-native';

import { ACC } from '@/theme/accent';
import type { AppTheme } from '@/theme/build';
import { useStyles } from '@/theme/current';
import { hitSlopFor } from '@/ui/a11y/touchTarget';
import { Icon, type IconName } from '@/ui/Icon';
import { SCREEN_MARGIN, SCREEN_WIDTH } from '@/ui/layout/Screen';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { LIGHT_TABLE, Photo } from './Photo';
import type { Gallery } from './useGallery';
import { Video } from './Video';

/** As wide as the page allows, and low enough that the price stands below it. */
export function useStageSize() {
  const window = useWindowDimensions();
  const width = Math.max(240, Math.min(window.width, SCREEN_WIDTH) - 2 * SCREEN_MARGIN);
  return { width, height: Math.round(Math.min(420, width * 0.78)) };
}

export interface MediaStageProps {
  gallery: Gallery;
  films: readonly string[];
  photos: readonly string[];
  /** The picture on the card that led here. */
  standIn?: string;
  /** The first photo is there, or won't come: now the others may be asked for. */
  isFirstIn: boolean;
  onFirstIn: () => void;
  onZoom: () => void;
  /** What stands in the upper corners. */
  children?: ReactNode;
}

/** The films and photos of a piece, to be swiped through. */
export function MediaStage(props: MediaStageProps) {
  const { gallery, films, photos, standIn, isFirstIn, onFirstIn, onZoom } = props;
  const styles = useStyles(makeStyles);
  const size = useStageSize();
  const { at: shown, hold, onScroll, step } = gallery;
  const count = films.length + photos.length;
  // A film has its own controls along the lower edge.
  const raised = shown < films.length && styles.raised;
  const isNear = (at: number) => Math.abs(at - shown) <= (isFirstIn ? 1 : 0);
  return (
    <View style={[styles.stage, size, count > 0 && styles.table]}>
      <ScrollView
        ref={hold}
        horizontal
        pagingEnabled
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={16}
        onScroll={onScroll}
      >
        {films.map((url, at) => (
          <Video
            key={url}
            url={url}
            poster={{ url: photos[0], standIn, onSettled: onFirstIn }}
            active={at === shown}
            size={size}
          />
        ))}
        {photos.map((url, index) => {
          const at = films.length + index;
          const isShown = at === shown;
          return (
            <Touchable
              key={index}
              activeOpacity={1}
              accessibilityLabel="View product image"
              aria-hidden={!isShown}
              focusable={isShown}
              onPress={onZoom}
            >
              <Photo
                spread
                url={isNear(at) ? url : undefined}
                standIn={index ? undefined : standIn}
                onSettled={index ? undefined : onFirstIn}
                size={size}
              />
            </Touchable>
          );
        })}
        {count ? null : <Photo url={undefined} size={size} />}
      </ScrollView>
      {props.children}
      {count > 1 ? (
        <>
          <Round
            icon="chevron-back"
            label="Previous"
            style={styles.back}
            onPress={() => step(-1)}
          />
          <Round icon="chevron-forward" label="Next" style={styles.on} onPress={() => step(1)} />
          <Text translate={false} style={[styles.counter, raised]}>
            {`${shown + 1} / ${count}`}
          </Text>
        </>
      ) : null}
      {photos.length ? (
        <Round
          icon="expand-outline"
          label="View full screen"
          style={[styles.expand, raised]}
          onPress={onZoom}
        />
      ) : null}
    </View>
  );
}

interface RoundProps {
  icon: IconName;
  label: string;
  style: StyleProp<ViewStyle>;
  onPress: () => void;
}

const ROUND = 44;

/** A small disc with room for a finger around it. */
function Round({ icon, label, style, onPress }: RoundProps) {
  const styles = useStyles(makeStyles);
  return (
    <Touchable
      accessibilityLabel={label}
      hitSlop={hitSlopFor(ROUND)}
      onPress={onPress}
      style={[styles.round, style]}
    >
      <View style={styles.disc}>
        <Icon name={icon} size={18} color="#17243f" />
      </View>
    </Touchable>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    stage: {
      alignSelf: 'center',
      borderWidth: 1,
      borderRadius: 16,
      borderColor: t.line || ACC.a(0.12),
      backgroundColor: t.card,
      overflow: 'hidden',
    },
    table: { backgroundColor: LIGHT_TABLE },
    round: {
      position: 'absolute',
      width: ROUND,
      height: ROUND,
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
    back: { top: '50%', left: 2, marginTop: -ROUND / 2 },
    on: { top: '50%', right: 2, marginTop: -ROUND / 2 },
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
      fontSize: 12,
      lineHeight: 18,
      fontWeight: '600',
      fontVariant: ['tabular-nums'],
    },
  });
