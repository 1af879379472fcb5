/*
 * Draws the full-screen notice that asks for an update, with the installed and required versions
 * and a button that opens the download link. Texts and links come from the props first or from the
 * config's settings, with built-in values as the last resort. One accent, made legible on the
 * light background, yields the shades shared by the styles, the emblem and the button. The emblem
 * runs its own animations and takes no data from the screen.
 */
import logo from '@assets/logo.png';
import { LinearGradient } from 'expo-linear-gradient';
import { ScrollView, StyleSheet } from 'react-native';

import { APP_PACKAGE_ID } from '@/config';
import { useConfig } from '@/context/app';
import type { AppTheme } from '@/theme/build';
import { alpha, darken, lighten } from '@/theme/colour';
import { useStyles, useTheme } from '@/theme/current';
import { lightCardTheme } from '@/theme/lightCardTheme';
import { legible } from '@/theme/readableOn';
import { labelShadow } from '@/theme/typography';
import { Animated } from '@/ui/Animated';
import { Icon } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { useBottomInset, useTopInset } from '@/ui/layout/insets';
import { BrandLogo } from '@/ui/media/BrandLogo';
import { between } from '@/ui/motion/useLoop';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { openUpdate } from './openUpdate';
import { useSwing } from '../start/useSwing';

/**
 * All three are optional: a missing version is replaced by a placeholder, and a missing url by the
 * settings' link or the store page.
 */
interface ForceUpdateScreenProps {
  current?: string;
  required?: string;
  url?: string;
}

/**
 * Shown when the settings hold no update_message, or an empty one.
 */
const MESSAGE =
  'A new version of the app is available. Please update to the latest version to continue — ' +
  'it brings new features, improvements and important fixes.';

/** Replaces the app while the server requires a newer version. */
export function ForceUpdateScreen({ current = '', required = '', url }: ForceUpdateScreenProps) {
  // The settings supply the message and a possible link, and branding supplies the logo, with the
  // bundled image as its fallback.
  const { settings, branding } = useConfig().config;
  const styles = useStyles(makeStyles);
  const gold = accentShades(useTheme());
  // The insets keep the content clear of the system bars. They sit on the scrolled content, not on
  // the screen, so the gradient still reaches the edges.
  const padding = { paddingTop: useTopInset(), paddingBottom: useBottomInset() + 24 };
  // An empty package id leaves this empty too, instead of building a store link that names no app.
  const storeUrl =
    APP_PACKAGE_ID && `https://play.google.com/store/apps/details?id=${APP_PACKAGE_ID}`;
  // The first non-empty value wins: the prop, then the setting, then the store page. Trimming
  // happens after that choice, and an empty result disables the button.
  const updateUrl = (url || settings.update_url || storeUrl).trim();
  const onUpdate = () => openUpdate(updateUrl);

  // The version row appears when at least one version is known, and the other side gets a
  // placeholder. With current '1.2.0' and no required version it reads "v1.2.0" and "vlatest";
  // with just the required one, the left chip reads "v—".
  return (
    <LinearGradient role="main" colors={['#fff', BACKGROUND, '#efe4cc']} style={styles.screen}>
      <ScrollView contentContainerStyle={[styles.content, padding]}>
        <BrandLogo uri={branding.logo} fallback={logo} style={styles.logo} />
        <Emblem />
        <Text role="heading" style={styles.title}>
          Update Required
        </Text>
        <HStack gap={8} style={styles.divider}>
          <View style={styles.line} />
          <Icon set="material" name="rhombus" size={7} color={gold.base} />
          <View style={styles.line} />
        </HStack>
        <Text style={styles.message}>{settings.update_message || MESSAGE}</Text>
        {current || required ? (
          <HStack gap={12} style={styles.versions}>
            <View style={styles.chip}>
              <Text style={styles.label}>INSTALLED</Text>
              <Text style={styles.version}>{`v${current || '—'}`}</Text>
            </View>
            <Icon name="arrow-forward" size={18} color={gold.deep} />
            <View style={[styles.chip, styles.requiredChip]}>
              <Text style={[styles.label, styles.requiredText]}>REQUIRED</Text>
              <Text
                style={[styles.version, styles.requiredText]}
              >{`v${required || 'latest'}`}</Text>
            </View>
          </HStack>
        ) : null}
        <Touchable
          accessibilityRole="button"
          disabled={!updateUrl}
          onPress={onUpdate}
          style={styles.button}
        >
          <LinearGradient
            colors={['#fbe7b0', gold.lite, gold.base, gold.deep]}
            locations={[0, 0.3, 0.66, 1]}
            start={{ x: 0, y: 0 }}
            end={{ x: 1, y: 1 }}
            style={StyleSheet.absoluteFill}
          />
          <Icon name="download-outline" size={20} color={BUTTON_INK} />
          <Text style={styles.buttonText}>Update Now</Text>
        </Touchable>
        <HStack gap={6} style={styles.note}>
          <Icon name="lock-closed-outline" size={13} color={SUB} />
          <Text style={styles.noteText}>Updating keeps your data secure & in sync.</Text>
        </HStack>
      </ScrollView>
    </LinearGradient>
  );
}

/**
 * The cloud disc with a halo behind it. The halo comes first in the tree, so the disc is painted
 * over it.
 */
function Emblem() {
  const styles = useStyles(makeStyles);
  const gold = accentShades(useTheme());
  // Two separate swings, so that the halo's pulse and the disc's hovering are not tied to the same
  // rhythm.
  const pulse = useSwing(1300);
  const hover = useSwing(1600);
  // Opacity and scale follow the same value, so the halo is at its largest, 1.05, just when it is
  // at its brightest, 0.6.
  const glow = {
    opacity: between(pulse, 0.28, 0.6),
    transform: [{ scale: between(pulse, 0.97, 1.05) }],
  };
  return (
    <View style={styles.emblem}>
      <Animated.View style={[styles.glow, glow]} />
      <Animated.View style={{ transform: [{ translateY: between(hover, 4, -6) }] }}>
        <LinearGradient
          colors={[gold.lite, gold.base, gold.deep]}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 1 }}
          style={styles.disc}
        >
          <Icon set="material" name="cloud-download-outline" size={52} color="#FFFFFF" />
        </LinearGradient>
      </Animated.View>
    </View>
  );
}

/**
 * These constants stand below the components that use them. That works because they are read
 * during rendering, when the module has finished loading; using them in a top-level expression
 * further up would throw.
 */
const INK = '#17243f';
const SUB = '#5d6470';
const BUTTON_INK = '#FFFFFF';

/**
 * The middle colour of the screen's gradient, and also the colour the accent is checked against.
 * Change both uses together, or the accent may no longer be legible.
 */
const BACKGROUND = '#f6efe2';

/** The screen is light in every theme, and so is its accent. */
function accentShades(theme: AppTheme) {
  // Starts from the light card variant of the theme, so a dark theme does not bring its dark-mode
  // accent here, and then adjusts that colour for the background.
  const base = legible(lightCardTheme(theme).primary, BACKGROUND);
  // Both shades derive from the adjusted base, not from the raw theme colour, so the gradients and
  // texts stay in one family.
  return { base, lite: lighten(base, 0.55), deep: darken(base, 0.28) };
}

/**
 * Shared by the screen and the emblem through useStyles. The accent parts follow the theme, while
 * texts and chips use fixed colours that suit the light background.
 */
const makeStyles = (theme: AppTheme) => {
  const gold = accentShades(theme);
  return StyleSheet.create({
    screen: { flex: 1 },
    content: {
      flexGrow: 1,
      alignItems: 'center',
      justifyContent: 'center',
      paddingHorizontal: 32,
    },
    logo: { width: 130, height: 78 },
    emblem: {
      width: 160,
      height: 160,
      marginTop: 12,
      alignItems: 'center',
      justifyContent: 'center',
    },
    glow: {
      position: 'absolute',
      width: 150,
      height: 150,
      borderRadius: 75,
      backgroundColor: gold.lite,
    },
    disc: {
      width: 108,
      height: 108,
      borderRadius: 54,
      alignItems: 'center',
      justifyContent: 'center',
    },
    title: {
      marginTop: 12,
      fontSize: 26,
      fontWeight: '800',
      textAlign: 'center',
      color: INK,
    },
    divider: { marginVertical: 12 },
    line: { width: 30, height: 1, backgroundColor: 'rgba(207,155,62,0.45)' },
    message: { maxWidth: 340, fontSize: 14.5, lineHeight: 22, textAlign: 'center', color: SUB },
    versions: { marginTop: 20 },
    chip: {
      minWidth: 104,
      paddingVertical: 10,
      paddingHorizontal: 16,
      alignItems: 'center',
      borderRadius: 14,
      backgroundColor: '#FFFFFF',
    },
    requiredChip: { backgroundColor: '#FBF1DA' },
    label: { fontSize: 10.5, fontWeight: '700', letterSpacing: 0.8, color: SUB },
    version: { marginTop: 2, fontSize: 16, fontWeight: '800', color: INK },
    requiredText: { color: gold.deep },
    button: {
      width: '100%',
      maxWidth: 340,
      height: 56,
      marginTop: 26,
      flexDirection: 'row',
      alignItems: 'center',
      justifyContent: 'center',
      gap: 9,
      overflow: 'hidden',
      borderRadius: 18,
      boxShadow: `0 8px 20px ${alpha(gold.base, 0.35)}`,
    },
    buttonText: { fontSize: 16.5, fontWeight: '800', color: BUTTON_INK, ...labelShadow },
    note: { marginTop: 18 },
    noteText: { flexShrink: 1, fontSize: 12, color: SUB },
  });
};
