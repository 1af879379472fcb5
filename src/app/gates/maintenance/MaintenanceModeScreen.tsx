/*
 * Builds the scrolling page shown while the app can't be used: brand mark, artwork, two-line
 * title, message, status card, notice button and social links over a full-screen backdrop. The
 * caller provides the title and message; images and social links are read from the config's
 * settings by the parts that need them. The screen owns one pulse value and hands it down, so the
 * glows behind the card, the button and the icons swell together. The artwork and the button's
 * sheen run their own animations.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { ScrollView, StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { mediaUrl } from '@/config/media';
import { useConfig } from '@/context/app';
import { showAlert } from '@/platform/alerts';
import { openLink } from '@/platform/links';
import { useAccent, useStyles, useTheme } from '@/theme/current';
import { readableOn } from '@/theme/readableOn';
import { Animated } from '@/ui/Animated';
import { Icon, type IconName } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { useBottomInset, useTopInset } from '@/ui/layout/insets';
import { Image } from '@/ui/media/Image';
import { between } from '@/ui/motion/useLoop';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { Artwork } from './Artwork';
import { BgDeco, Blob } from './drawings';
import { makeStyles, palette } from './styles';
import { useRotation } from './useRotation';
import { useSwing } from '../../start/useSwing';

/**
 * The defaults apply to undefined only. An empty string would leave a blank line, which is why
 * Gate turns empty settings into undefined before passing them.
 */
interface MaintenanceModeScreenProps {
  title1?: string;
  title2?: string;
  message?: string;
}

/** Replaces the app while it is in maintenance mode or disabled. */
export function MaintenanceModeScreen({
  title1 = "We'll be",
  title2 = 'right back',
  message = "The app is under maintenance. We're polishing things to give you a better experience.",
}: MaintenanceModeScreenProps) {
  const accent = useAccent();
  const { settings } = useConfig().config;
  // Added to the scrolled content, so the backdrop still fills the area behind the system bars.
  const padding = { paddingTop: useTopInset(28), paddingBottom: useBottomInset() + 40 };
  // Created once here and shared, because a swing per glow would mean seven separate animations
  // with nothing to keep them in step.
  const pulse = useSwing(1600);
  const styles = useStyles(makeStyles);
  return (
    <View role="main" style={styles.screen}>
      <Backdrop />
      <ScrollView
        contentContainerStyle={[styles.content, padding]}
        showsVerticalScrollIndicator={false}
      >
        <BrandMark />
        <Artwork gearImage={settings.maintenance_gear_image} />
        <View role="heading">
          <Text style={styles.title}>{title1}</Text>
          <Text style={[styles.title, styles.gold]}>{title2}</Text>
        </View>
        <HStack gap={9} style={styles.divider}>
          <View style={styles.dividerLine} />
          <Icon name="diamond" size={9} color={accent.gold} />
          <View style={styles.dividerLine} />
        </HStack>
        <Text style={styles.message}>{message}</Text>
        <StatusCard pulse={pulse} />
        <HStack gap={6} style={styles.dots}>
          <View style={[styles.dot, styles.activeDot]} />
          <View style={styles.dot} />
          <View style={styles.dot} />
        </HStack>
        <NotifyButton pulse={pulse} />
        <Text style={styles.follow}>Follow us for updates</Text>
        <Socials pulse={pulse} />
      </ScrollView>
    </View>
  );
}

/**
 * Layers from back to front: the base gradient, then either the configured image or the drawn band
 * and decoration, then two blobs. It takes no touches and is hidden from screen readers.
 */
function Backdrop() {
  const { settings } = useConfig().config;
  const theme = useTheme();
  const colors = palette(theme);
  // Each theme has its own setting, and neither stands in for the other: with only the light image
  // set, the dark theme gets the drawn decoration.
  const image = theme.dark ? settings.maintenance_bg_dark : settings.maintenance_bg_light;
  // The palette gives two strengths, the first for the top left blob and the second for the bottom
  // right one.
  const [first, second] = colors.blobs;
  // The gradient is drawn even when there is an image, so there is a background until the image
  // has loaded. The blobs lie over both variants.
  return (
    <View style={[StyleSheet.absoluteFill, { pointerEvents: 'none' }]} aria-hidden>
      <LinearGradient colors={colors.background} style={StyleSheet.absoluteFill} />
      {image ? (
        <Image source={{ uri: mediaUrl(image) }} style={StyleSheet.absoluteFill} />
      ) : (
        <>
          <LinearGradient
            colors={['transparent', colors.band, 'transparent']}
            locations={[0.24, 0.41, 0.58]}
            start={{ x: 0.2, y: 0 }}
            end={{ x: 0, y: 1 }}
            style={StyleSheet.absoluteFill}
          />
          <BgDeco dark={theme.dark} />
        </>
      )}
      <Blob position={{ top: -70, left: -80 }} size={210} strength={first} />
      <Blob position={{ bottom: -80, right: -90 }} size={250} strength={second} />
    </View>
  );
}

/**
 * The brand's icon, name and tagline. The tagline is excluded from translation, so it reads the
 * same in each language.
 */
function BrandMark() {
  const accent = useAccent();
  const styles = useStyles(makeStyles);
  return (
    <>
      <Icon set="material" name="diamond-outline" size={38} color={accent.gold} />
      <Text style={styles.brand}>Q&V</Text>
      <HStack gap={7}>
        <View style={styles.brandLine} />
        <Icon name="diamond" size={6} color={accent.gold} />
        <Text translate={false} style={styles.subline}>
          DIAMOND JEWELLERY
        </Text>
        <Icon name="diamond" size={6} color={accent.gold} />
        <View style={styles.brandLine} />
      </HStack>
    </>
  );
}

/**
 * The value is owned by the screen; these components only derive styles from it and neither start
 * nor stop it.
 */
interface PulseProps {
  pulse: Animated.Value;
}

/** A pulsing glow behind its sibling. */
function Glow({ pulse, from, to, grows = true, style }: GlowProps) {
  const styles = useStyles(makeStyles);
  // Without growth the list is empty and only the opacity changes. The status card uses this, so
  // its glow keeps its size while the smaller glows swell from 0.98 to 1.06.
  const transform = grows ? [{ scale: between(pulse, 0.98, 1.06) }] : [];
  return (
    <Animated.View
      aria-hidden
      style={[styles.glow, style, { opacity: between(pulse, from, to), transform }]}
    />
  );
}
/**
 * from and to are the opacities at the two ends of the pulse. The style is applied after the
 * shared glow style and so overrides it, but the animated opacity and transform come last and win
 * over both.
 */
interface GlowProps extends PulseProps {
  from: number;
  to: number;
  grows?: boolean;
  style?: StyleProp<ViewStyle>;
}

/**
 * The glow precedes the card in the tree, which puts it behind the card.
 */
function StatusCard({ pulse }: PulseProps) {
  const accent = useAccent();
  const styles = useStyles(makeStyles);
  return (
    <View style={[styles.wide, styles.status]}>
      <Glow pulse={pulse} from={0.08} to={0.24} grows={false} />
      <View style={styles.card}>
        <View style={styles.clock}>
          <Icon name="time-outline" size={22} color={accent.gold} />
        </View>
        <View style={{ flex: 1 }}>
          <Text style={styles.cardTitle}>Please check again shortly</Text>
          <Text style={styles.cardText}>Thank you for your patience!</Text>
        </View>
      </View>
    </View>
  );
}

const notify = () =>
  showAlert("We'll notify you", "Thanks! We'll let you know the moment we're back.");

/**
 * Two glows with the same pulse but different styles lie behind the button. Inside it the order
 * matters as well: gradient, then sheen, then icon and text, so the sheen never covers the label.
 */
function NotifyButton({ pulse }: PulseProps) {
  const accent = useAccent();
  const styles = useStyles(makeStyles);
  // Used as a plain progress value and not as an angle: it moves the sheen sideways from -280 to
  // 480, so halfway through it stands at 100.
  const sheen = useRotation(2400);
  // The label's colour depends on the accent: where black reads better on it, a very dark brown is
  // used instead of pure black, otherwise white. The comparison relies on readableOn returning
  // exactly '#000'.
  const ink = readableOn(accent.gold) === '#000' ? '#1b1206' : '#fff';
  return (
    <View style={styles.wide}>
      <Glow pulse={pulse} from={0.22} to={0.55} style={styles.filled} />
      <Glow pulse={pulse} from={0.22} to={0.55} style={styles.inner} />
      <Touchable accessibilityRole="button" onPress={notify} style={styles.notify}>
        <LinearGradient
          colors={[accent.lite, accent.gold, accent.deep]}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 1 }}
          style={StyleSheet.absoluteFill}
        />
        <Animated.View
          style={[
            styles.sheen,
            { transform: [{ translateX: between(sheen, -280, 480) }, { skewX: '-18deg' }] },
          ]}
        />
        <Icon name="notifications-outline" size={20} color={ink} />
        <Text style={[styles.notifyText, { color: ink }]}>Notify me when it&apos;s back</Text>
      </Touchable>
    </View>
  );
}

/**
 * The key picks the setting as well as the React key: 'x' reads social_x. A new entry therefore
 * needs a setting of the matching name, and its label is what a screen reader announces.
 */
const SOCIALS: { key: string; label: string; icon: IconName }[] = [
  { key: 'instagram', label: 'Instagram', icon: 'logo-instagram' },
  { key: 'facebook', label: 'Facebook', icon: 'logo-facebook' },
  { key: 'whatsapp', label: 'WhatsApp', icon: 'logo-whatsapp' },
  { key: 'x', label: 'X', icon: 'logo-twitter' },
  { key: 'youtube', label: 'YouTube', icon: 'logo-youtube' },
];

/**
 * Shows an icon for each entry, whether or not its link is set; the link is looked up when the
 * icon is pressed.
 */
function Socials({ pulse }: PulseProps) {
  const accent = useAccent();
  const { settings } = useConfig().config;
  const styles = useStyles(makeStyles);
  const openSocial = (key: string) => {
    // A missing setting and a blank one both end as '', and pressing the icon then does nothing.
    const link = (settings[`social_${key}`] ?? '').trim();
    if (link) void openLink(/^http/i.test(link) ? link : `https://${link}`);
  };
  return (
    <HStack gap={14}>
      {SOCIALS.map(({ key, label, icon }) => (
        <View key={key}>
          <Glow pulse={pulse} from={0.08} to={0.24} />
          <Touchable
            accessibilityRole="link"
            accessibilityLabel={label}
            hitSlop={4}
            onPress={() => openSocial(key)}
            style={styles.social}
          >
            <Icon name={icon} size={18} color={accent.gold} />
          </Touchable>
        </View>
      ))}
    </HStack>
  );
}
