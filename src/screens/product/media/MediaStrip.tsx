import { useEffect, useRef, type ReactNode } from 'react';
import { ScrollView, StyleSheet, type ScrollView as Strip } from 'react-native';

import { ACC } from '@/theme/accent';
import type { AppTheme } from '@/theme/build';
import { useAccent, useStyles, useTheme } from '@/theme/current';
import { Icon } from '@/ui/Icon';
import { sizedImageUrl } from '@/ui/media/imageSize';
import { SafeImage } from '@/ui/media/SafeImage';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { TILE } from './Photo';
import type { Gallery } from './useGallery';

const GAP = 8;

interface MediaStripProps {
  gallery: Gallery;
  films: readonly string[];
  photos: readonly string[];
  /** Small pictures wait until the large one is there. */
  isFirstIn: boolean;
  onSpin: () => void;
}

/** All films and photos in small, and the way into the view from all sides. */
export function MediaStrip({ gallery, films, photos, isFirstIn, onSpin }: MediaStripProps) {
  const accent = useAccent();
  const styles = useStyles(makeStyles);
  const { ink } = useTheme();
  const strip = useRef<Strip>(null);
  const { at } = gallery;
  const place = at < films.length ? at : at + 1;
  const seen = useRef(place);
  useEffect(() => {
    if (seen.current === place) return;
    seen.current = place;
    strip.current?.scrollTo({ x: (place - 2) * (TILE + GAP), animated: true });
  }, [place]);

  if (films.length + photos.length < 2 && !photos.length) return null;
  return (
    <ScrollView
      ref={strip}
      horizontal
      showsHorizontalScrollIndicator={false}
      contentContainerStyle={styles.strip}
    >
      {films.map((url, index) => (
        <Tile key={url} selected={at === index} onPress={() => gallery.go(index)}>
          <Icon name="play-circle" size={24} color={accent.gold} />
          <Text style={styles.word}>Video</Text>
        </Tile>
      ))}
      {photos.length ? (
        <Tile onPress={onSpin}>
          <Icon set="material" name="rotate-3d-variant" size={24} color={ink} />
          <Text style={styles.word}>360°</Text>
        </Tile>
      ) : null}
      {photos.map((url, index) => (
        <Tile
          key={index}
          label={`Photo ${index + 1} of ${photos.length}`}
          selected={at === films.length + index}
          onPress={() => gallery.go(films.length + index)}
        >
          {isFirstIn ? (
            <SafeImage
              uri={sizedImageUrl(url, TILE)}
              iconName="image-outline"
              iconColor={accent.gold}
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
      width: TILE,
      height: TILE,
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
      borderColor: ACC.gold,
      pointerEvents: 'none',
    },
    word: { color: t.ink, fontSize: 11, lineHeight: 15, fontWeight: '600' },
  });
