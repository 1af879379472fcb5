/*
 * Draws the introduction from the `onboarding` module's options and feature switches, with
 * built-in texts and images where an option is blank. The buttons never navigate by themselves:
 * they hand a route to the function from `useFinishOnboarding`, which records the completion and
 * then replaces the screen. Which route a button hands over depends on the session and, for some,
 * on whether login is required; a portal for the app mode overrides either. Slides and heading
 * words are prepared by the helpers of `./onboarding`, so this code only lays them out.
 */
import hero from '@assets/login-hero.jpg';
import logo from '@assets/logo.png';
import { LinearGradient } from 'expo-linear-gradient';
import { ScrollView, StyleSheet } from 'react-native';

import { APP_MODE } from '@/config';
import { mediaUrl } from '@/config/media';
import { useConfig, useSession } from '@/context/app';
import { asList, asText } from '@/net/reading';
import { ACC } from '@/theme/accent';
import type { AppTheme } from '@/theme/build';
import { alpha } from '@/theme/colour';
import { useAccent, useStyles, useTheme } from '@/theme/current';
import { headingFont } from '@/theme/typography';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { Icon } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { useBottomInset, useTopInset } from '@/ui/layout/insets';
import { BrandLogo } from '@/ui/media/BrandLogo';
import { DriftImage } from '@/ui/motion/DriftImage';
import { Float } from '@/ui/motion/Float';
import { GlowHalo } from '@/ui/motion/GlowHalo';
import { Reveal } from '@/ui/motion/Reveal';
import { useNav } from '@/ui/navigation/nav';
import type { RouteName } from '@/ui/navigation/routeTypes';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { portalOf } from './nextRoute';
import { headingWords, readSlides } from './onboarding';
import { SlideCarousel } from './SlideCarousel';

/** Shown on launch until it has been completed once on this device. */
export function OnboardingScreen() {
  const accent = useAccent();
  const { config, moduleConfig, feat } = useConfig();
  const { app, settings, branding } = config;
  // Every option used below is read through `asText`, `asList` or `readSlides`, so a missing value
  // ends in a fallback or an empty list instead of reaching the layout as it is.
  const options = moduleConfig('onboarding');
  const hasFeature = (feature: string) => feat('onboarding', feature);
  const theme = useTheme();
  const styles = useStyles(makeStyles);
  // Both insets go into the scroll content's padding and not onto the screen, so the image and the
  // gradient still fill the whole area behind.
  const top = useTopInset(16);
  const bottom = useBottomInset(18) + 12;
  const finish = useFinishOnboarding();

  // `||` rather than `??`, so that a blank option also passes on to the app-wide background. A
  // falsy result makes the JSX use the bundled `hero`.
  const imageUrl = mediaUrl(asText(options.bg_image) || settings.app_bg || '');
  // Entries that read as empty text are dropped here, so that `badges.length` counts what will be
  // shown and an empty row takes up no margin. The text doubles as the React key, so the entries
  // are expected to differ.
  const badges = asList(options.footer_badges).map(asText).filter(Boolean);
  // A link from the paired app may have signed the user in already.
  const { isAuthed } = useSession();
  // Used by both Skip and the main button. With login required and nobody signed in it asks for
  // 'Login'; if login is optional, or the user is signed in, it asks for 'Main'.
  const proceed = () => finish(app.login_required && !isAuthed ? 'Login' : 'Main');
  // Ignores `login_required`: whoever says they have an account gets the login screen even where
  // login is optional, unless they are signed in already.
  const haveAccount = () => finish(isAuthed ? 'Main' : 'Login');
  // Keeps the screen from becoming a dead end. If the skip button, the sign-in link and
  // `get_started_cta` are all switched off, this is false and the main button is shown regardless
  // of its own switch.
  const hasOtherExit = hasFeature('skip_button') || hasFeature('signin_link');

  // Later siblings paint over earlier ones: image, then gradient, then content. The gradient lets
  // 6% of the image through at the top and 12% at 45% of the height, and ends opaque, so the text
  // stays legible over any picture.
  return (
    <View style={styles.screen}>
      <DriftImage source={imageUrl ? { uri: imageUrl } : hero} />
      <LinearGradient
        colors={[alpha(theme.bg, 0.94), alpha(theme.bg, 0.88), theme.bg]}
        locations={[0, 0.45, 1]}
        style={StyleSheet.absoluteFill}
      />
      <ScrollView
        showsVerticalScrollIndicator={false}
        contentContainerStyle={[styles.content, { paddingTop: top, paddingBottom: bottom }]}
      >
        {hasFeature('skip_button') ? (
          <Touchable
            accessibilityRole="button"
            accessibilityLabel="Skip introduction"
            onPress={proceed}
            style={styles.skip}
          >
            <Text style={styles.skipText}>Skip</Text>
          </Touchable>
        ) : (
          <View style={styles.noSkip} />
        )}
        <Reveal rise={16} duration={700} style={styles.block}>
          {hasFeature('brand_logo') && (
            <>
              <Float distance={6} duration={3000} style={styles.brand}>
                <GlowHalo color={accent.gold} size={220} strength={0.4} />
                <BrandLogo uri={branding.logo} fallback={logo} style={styles.logo} />
              </Float>
              <HStack gap={8} style={styles.divider}>
                <View style={styles.line} />
                <Icon set="material" name="rhombus" size={8} color={accent.gold} />
                <View style={styles.line} />
              </HStack>
            </>
          )}
          {hasFeature('welcome_heading') && (
            <>
              <Text style={styles.welcome}>WELCOME TO</Text>
              <Heading text={asText(options.heading) || app.app_name || app.name} />
              <Text style={styles.subheading}>
                {asText(options.subheading) ||
                  'Your trusted destination for certified diamond jewellery.'}
              </Text>
            </>
          )}
          <SlideCarousel
            slides={readSlides(options.slides)}
            withCards={hasFeature('feature_highlights')}
            withDots={hasFeature('slider_dots')}
          />
          <View style={styles.spacer} />
          {(hasFeature('get_started_cta') || !hasOtherExit) && (
            <ActionButton
              title={asText(options.cta_text) || 'Get Started'}
              icon="arrow-forward"
              color={theme.primary}
              textColor={theme.onPrimary}
              onPress={proceed}
            />
          )}
          {hasFeature('signin_link') && (
            <ActionButton
              title={asText(options.secondary_text) || 'I already have an account'}
              icon="person-outline"
              variant="outline"
              color={theme.primary}
              onPress={haveAccount}
              style={styles.secondaryButton}
            />
          )}
          {hasFeature('trust_badges') && badges.length > 0 && (
            <HStack wrap justify="center" gap={16} style={styles.badges}>
              {badges.map((badge) => (
                <HStack key={badge} gap={6}>
                  <Icon set="material" name="rhombus" size={6} color={accent.gold} />
                  <Text style={styles.badgeText}>{badge}</Text>
                </HStack>
              ))}
            </HStack>
          )}
        </Reveal>
      </ScrollView>
    </View>
  );
}

/** Persists the completion before navigating; if that fails, the screen stays. */
function useFinishOnboarding() {
  const { completeOnboarding } = useSession();
  const nav = useNav();
  return async (route: RouteName) => {
    await completeOnboarding();
    // The app mode wins over the button's choice: in mode `rider`, 'Login' and 'Main' both become
    // 'RiderPortal', while a mode that `PORTALS` lacks gives undefined and keeps `route`.
    // `nextRoute` applies the same precedence at launch.
    nav?.replace(portalOf(APP_MODE) ?? route);
  };
}

function Heading({ text }: { text: string }) {
  const styles = useStyles(makeStyles);
  // `first` already ends in a space, so the two parts are joined without a separator: "Welcome to
  // Velmora Trade" gives "Velmora " and "Trade". A single word leaves `first` empty and is
  // highlighted whole.
  const { first, last } = headingWords(text);
  return (
    <Text role="heading" translate={false} style={styles.heading}>
      {first}
      <Text translate={false} style={styles.lastWord}>
        {last}
      </Text>
    </Text>
  );
}

/**
 * `content`, `block` and `spacer` form a chain of `flexGrow`: on a tall screen the spacer takes
 * the spare height and pushes the buttons down, and on a short one it shrinks to 18 and the
 * content scrolls. Breaking one link leaves the buttons directly under the slides.
 */
const makeStyles = (theme: AppTheme) =>
  StyleSheet.create({
    screen: { flex: 1, backgroundColor: theme.bg, overflow: 'hidden' },
    content: {
      flexGrow: 1,
      width: '100%',
      maxWidth: 560,
      alignSelf: 'center',
      paddingHorizontal: 26,
    },
    skip: { minHeight: 48, minWidth: 48, alignSelf: 'flex-end', justifyContent: 'center' },
    skipText: { fontSize: 13, fontWeight: '700', textAlign: 'right', color: theme.ink },
    noSkip: { height: 6 },
    block: { flexGrow: 1 },
    brand: { width: 150 },
    logo: { width: 150, height: 110 },
    divider: { marginVertical: 12 },
    line: { width: 32, height: 1.3, backgroundColor: theme.surface },
    welcome: { marginTop: 6, fontSize: 14, fontWeight: '700', letterSpacing: 3, color: theme.ink },
    heading: {
      ...headingFont(theme),
      marginTop: 4,
      fontSize: 30,
      lineHeight: 37,
      color: theme.ink,
    },
    lastWord: { color: ACC.gold },
    subheading: { maxWidth: 320, marginTop: 8, fontSize: 14.5, lineHeight: 22, color: theme.sub },
    spacer: { flexGrow: 1, minHeight: 18 },
    secondaryButton: { marginTop: 12 },
    badges: { marginTop: 20 },
    badgeText: { fontSize: 11.5, color: theme.sub },
  });
