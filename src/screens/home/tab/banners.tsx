/*
 * Draws the two tappable banners, a campaign card on a gradient and a one-line promo strip, plus
 * an empty strip that holds the place of the second. They load nothing and keep no state: the
 * content and the press handler come from the caller. All of them share one style sheet, and the
 * placeholder uses the very entry the real strip uses, so the two can't drift apart.
 */
import { StyleSheet } from 'react-native';

import type { Campaign } from '@/context/config/types';
import type { AppTheme } from '@/theme/build';
import { alpha } from '@/theme/colour';
import { useStyles, useTheme } from '@/theme/current';
import { lightCardTheme } from '@/theme/lightCardTheme';
import { serifFont } from '@/theme/typography';
import { Gradient } from '@/ui/Gradient';
import { Icon } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { SCREEN_MARGIN } from '@/ui/layout/Screen';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { colorOr, HOUSE } from '../sections/house';

/**
 * The whole card is one touch target. The pill that looks like a button is a plain view, so
 * pressing it is the same as pressing anywhere else on the card.
 */
export function CampaignBanner({ campaign, onPress }: { campaign: Campaign; onPress: () => void }) {
  // The text is white, which would vanish on a dark theme's pale accent.
  const { primary } = lightCardTheme(useTheme());
  // Built from the current theme, not the light card theme, from which only `primary` is taken.
  // Text on the gradient therefore has fixed colours in the styles.
  const styles = useStyles(makeStyles);
  // An empty subheadline or offer leaves out its element, but the button is there in any case: an
  // empty `cta` reads "Shop Now →", and "Buy" reads "Buy →".
  const { headline, subheadline, offer_text, cta, banner_from, banner_to } = campaign;
  // The gradient runs from the top left corner to the bottom right. With both pills in the row,
  // `space-between` puts the offer at the left and the button at the right; a button without an
  // offer sits at the left.
  return (
    <Touchable activeOpacity={0.9} onPress={onPress} style={styles.campaign}>
      <Gradient
        colors={[colorOr(banner_from, primary), colorOr(banner_to, '#9a3412')]}
        start={{ x: 0, y: 0 }}
        end={{ x: 1, y: 1 }}
        style={styles.gradient}
      >
        <Text numberOfLines={2} style={styles.headline}>
          {headline}
        </Text>
        {subheadline ? (
          <Text variant="small" numberOfLines={1} style={styles.subheadline}>
            {subheadline}
          </Text>
        ) : null}
        <HStack wrap gap={8} justify="space-between" style={styles.actions}>
          {offer_text ? (
            <View style={[styles.pill, styles.offer]}>
              <Text variant="caption" weight="600" style={styles.offerText}>
                {offer_text}
              </Text>
            </View>
          ) : null}
          <View style={[styles.pill, styles.button]}>
            <Text variant="caption" weight="700" style={styles.buttonText}>
              {`${cta || 'Shop Now'} →`}
            </Text>
          </View>
        </HStack>
      </Gradient>
    </Touchable>
  );
}

/**
 * The strip is at least 38 high, and the hit slop of 5 above and below brings the touch area to
 * 48. Longer text is cut off after one line, which keeps the height equal to the placeholder's.
 */
export function PromoStrip({ text, onPress }: { text: string; onPress: () => void }) {
  // The accent is used as it is, unlike in the campaign card, because here it colours the icon on
  // a faint tint of itself and has no white text on it.
  const { primary } = useTheme();
  const styles = useStyles(makeStyles);
  return (
    <Touchable hitSlop={{ top: 5, bottom: 5 }} onPress={onPress} style={styles.strip}>
      <Icon set="material" name="bullhorn-outline" size={16} color={primary} />
      <Text variant="caption" weight="600" numberOfLines={1} style={styles.stripText}>
        {text}
      </Text>
    </Touchable>
  );
}

/** Keeps the strip's place while the home feed loads. */
export const PromoStripPlaceholder = () => <View style={useStyles(makeStyles).strip} />;

/**
 * `serifFont` is spread first, so the colour, size and line height after it win over any it sets.
 * `pill` holds the shape, while `offer` and `button` add only a background. `strip` must keep its
 * height in `minHeight`: the placeholder has no content to give it one.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    campaign: { marginTop: 14, marginHorizontal: SCREEN_MARGIN },
    gradient: { padding: 16, borderRadius: 18 },
    headline: { ...serifFont(t), color: '#ffffff', fontSize: 19, lineHeight: 26 },
    subheadline: { color: 'rgba(255,255,255,0.88)' },
    actions: { marginTop: 12 },
    pill: { flexShrink: 1, paddingHorizontal: 12, paddingVertical: 7, borderRadius: 16 },
    offer: { backgroundColor: 'rgba(255,255,255,0.16)' },
    offerText: { color: '#ffffff' },
    button: { backgroundColor: '#ffffff' },
    buttonText: { color: HOUSE.ink },
    strip: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: 8,
      minHeight: 38,
      marginTop: 12,
      marginHorizontal: SCREEN_MARGIN,
      paddingHorizontal: 12,
      borderRadius: 12,
      backgroundColor: alpha(t.primary, 0.1),
    },
    stripText: { flex: 1 },
  });
