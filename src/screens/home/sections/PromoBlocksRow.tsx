/*
 * Stacks the feed's promotional blocks in a column, each a picture under a veil with a title, an
 * optional subtitle and a button. A block's light flag picks one of two colour sets, and the
 * layout is the same for both. A press anywhere on a block calls onItem without saying which block
 * it was. PromoBlocksPlaceholder reuses the column style and the height, so real blocks replace it
 * without a shift when there are two.
 */
import { StyleSheet } from 'react-native';

import { useTheme } from '@/theme/current';
import { serifFont } from '@/theme/typography';
import { Skeleton } from '@/ui/feedback/Skeleton';
import { Gradient } from '@/ui/Gradient';
import { HStack } from '@/ui/layout/HStack';
import { SCREEN_MARGIN } from '@/ui/layout/Screen';
import { useContentWidth } from '@/ui/lists/Rail';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { Cover } from './Cover';
import { HOUSE } from './house';
import type { HomeContent } from '../content';

/**
 * White text on a veil that darkens from 15% to 66% towards the bottom, where the text sits. The
 * button reverses this, with dark ink on white.
 */
const DARK = {
  veil: ['rgba(10,8,4,0.15)', 'rgba(10,8,4,0.66)'],
  title: '#ffffff',
  subtitle: 'rgba(255,255,255,0.9)',
  button: '#ffffff',
  label: HOUSE.ink,
} as const;

/**
 * Needs the same fields as DARK, because the block reads them from whichever set was chosen. Here
 * the veil whitens the picture so that dark text stands out.
 */
const LIGHT = {
  veil: ['rgba(255,255,255,0.1)', 'rgba(255,255,255,0.72)'],
  title: HOUSE.ink,
  subtitle: HOUSE.sub,
  button: HOUSE.accent,
  label: '#ffffff',
} as const;

/**
 * Used for both the pictures and the skeletons: two blocks with their gap take 168 + 12 + 168 =
 * 348.
 */
const HEIGHT = 168;

interface PromoBlocksRowProps {
  items: HomeContent['promoBlocks'];
  onItem: () => void;
}

/**
 * A block without an id gets its position as its key, such as '#0', so that several blank ids
 * don't collide. The subtitle is left out when empty, but the button is drawn for every block, so
 * the feed reader has to supply its text.
 */
export function PromoBlocksRow({ items, onItem }: PromoBlocksRowProps) {
  const theme = useTheme();
  // Decides the size in which the pictures are requested; the blocks themselves stretch to the
  // padded column. The two should agree, so both take off SCREEN_MARGIN on either side.
  const width = useContentWidth() - 2 * SCREEN_MARGIN;
  return (
    <View style={styles.column}>
      {items.map(({ id, light, image, title, subtitle, button }, index) => {
        // The flag comes from the feed's theme: 'light' gives LIGHT, with a white label on the
        // accent colour, while 'Light' isn't recognised and gives DARK.
        const colors = light ? LIGHT : DARK;
        return (
          <Touchable
            key={id || `#${index}`}
            activeOpacity={0.9}
            onPress={onItem}
            style={styles.block}
          >
            <Cover image={image} width={width} height={HEIGHT} />
            <Gradient colors={colors.veil} style={styles.overlay}>
              <Text
                numberOfLines={1}
                maxFontSizeMultiplier={1.1}
                style={[styles.title, serifFont(theme), { color: colors.title }]}
              >
                {title}
              </Text>
              {subtitle ? (
                <Text
                  variant="caption"
                  numberOfLines={2}
                  maxFontSizeMultiplier={1.1}
                  style={[styles.subtitle, { color: colors.subtitle }]}
                >
                  {subtitle}
                </Text>
              ) : null}
              <HStack style={[styles.button, { backgroundColor: colors.button }]}>
                <Text variant="caption" weight="700" style={{ color: colors.label }}>
                  {`${button} →`}
                </Text>
              </HStack>
            </Gradient>
          </Touchable>
        );
      })}
    </View>
  );
}

/** Keeps the place of two blocks, the usual number, while the home feed loads. */
export const PromoBlocksPlaceholder = () => (
  <View aria-hidden style={styles.column}>
    <Skeleton height={HEIGHT} radius={18} />
    <Skeleton height={HEIGHT} radius={18} />
  </View>
);

/**
 * The overlay covers the whole picture and pushes its texts to the bottom; the block's clipping
 * rounds the corners of both.
 */
const styles = StyleSheet.create({
  column: { gap: 12, marginTop: 18, paddingHorizontal: SCREEN_MARGIN },
  block: { overflow: 'hidden', borderRadius: 18 },
  overlay: { ...StyleSheet.absoluteFill, justifyContent: 'flex-end', padding: 16, gap: 2 },
  title: { fontSize: 19, lineHeight: 26 },
  subtitle: { maxWidth: '62%' },
  button: {
    alignSelf: 'flex-start',
    marginTop: 8,
    paddingHorizontal: 13,
    paddingVertical: 7,
    borderRadius: 16,
  },
});
