/*
 * Draws the brand from whatever config is there so far, and leaves for the next screen when it
 * can. The two jobs are separate: the component handles the look, with fallbacks for missing texts
 * and images, while `useLeaveSplash` handles the timing and the route. The route is worked out
 * again on each render, so the destination may still change while the config or the session loads.
 * Navigation needs both the elapsed timer and a loaded config, in whichever order they come.
 */
import logo from '@assets/logo.png';
import { LinearGradient } from 'expo-linear-gradient';
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';

import { mediaUrl } from '@/config/media';
import { useConfig, useSession } from '@/context/app';
import { asText } from '@/net/reading';
import { darken } from '@/theme/colour';
import { useTheme } from '@/theme/current';
import { GlowSpinner } from '@/ui/feedback/GlowSpinner';
import { Icon } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { BrandLogo } from '@/ui/media/BrandLogo';
import { DriftImage } from '@/ui/motion/DriftImage';
import { Float } from '@/ui/motion/Float';
import { GlowHalo } from '@/ui/motion/GlowHalo';
import { Reveal } from '@/ui/motion/Reveal';
import { useNav } from '@/ui/navigation/nav';
import { SkipEntranceContext } from '@/ui/navigation/ScreenTransition';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import { launchRoute } from './nextRoute';
import { Delayed } from '../Delayed';
import { loadScreen } from '../routing/routes';

/**
 * Shows the brand while the session and the config load. The halo and the spinner are SVG, whose
 * code would slow down a quick start: they follow a moment later.
 */
export function SplashScreen() {
  const { config, moduleConfig, feat } = useConfig();
  const { app, settings, branding } = config;
  const options = moduleConfig('splash');
  useLeaveSplash(asText(options.duration_ms));
  const theme = useTheme();

  // The module's own theme wins over the app's mode. Anything other than exactly 'light' counts as
  // dark, including an unknown value.
  const dark = (asText(options.theme) || theme.mode) !== 'light';
  // The first colour also fills the screen behind the gradient; the second is darkened a little
  // before use.
  const background: [string, string] = dark ? theme.accentGrad : [theme.goldSoft, '#FFFFFF'];
  // From the most specific source to the most general, with `||` so that blank entries are passed
  // over. If none gives a URL, the watermark is drawn instead.
  const imageUrl = mediaUrl(
    asText(options.bg_image) ||
      settings.splash_bg_image ||
      app.splash_image ||
      settings.app_bg ||
      '',
  );
  // The dark set uses fixed whites and not theme colours, because the splash can be dark by its
  // own option while the app's theme is light.
  const textColors = dark
    ? { name: '#FFFFFF', tagline: 'rgba(255,255,255,0.72)', loader: 'rgba(255,255,255,0.85)' }
    : { name: theme.ink, tagline: theme.sub, loader: theme.sub };

  // The loader is positioned absolutely, 64 above the bottom, so switching it on or off doesn't
  // move the centred brand.
  return (
    <View style={[styles.screen, { backgroundColor: background[0] }]}>
      <LinearGradient
        colors={[background[0], darken(background[1], 0.05)]}
        style={StyleSheet.absoluteFill}
      />
      {imageUrl ? <Backdrop imageUrl={imageUrl} /> : <Watermark dark={dark} />}
      {/* The initial screen skips its entrance, but the brand fades in. */}
      <SkipEntranceContext value={null}>
        <Reveal rise={14} style={styles.brand}>
          <Float distance={8} duration={2800}>
            <Delayed>
              {() => <GlowHalo color={theme.primary} size={300} strength={dark ? 0.5 : 0.42} />}
            </Delayed>
            <BrandLogo uri={branding.logo} fallback={logo} style={styles.logo} />
          </Float>
          <HStack gap={8} style={styles.divider}>
            <View style={[styles.line, { backgroundColor: theme.primary }]} />
            <Icon set="material" name="rhombus" size={7} color={theme.primary} />
            <View style={[styles.line, { backgroundColor: theme.primary }]} />
          </HStack>
          <Text translate={false} style={[styles.name, { color: textColors.name }]}>
            {(app.app_name || app.name || 'CUSTOMER PORTAL').toUpperCase()}
          </Text>
          {feat('splash', 'tagline') && (
            <Text style={[styles.tagline, { color: textColors.tagline }]}>
              {asText(options.tagline) || app.tagline || 'Experience Trust. Experience Brilliance.'}
            </Text>
          )}
        </Reveal>
      </SkipEntranceContext>
      {feat('splash', 'loader') && (
        <View style={styles.loader}>
          <Delayed>{() => <GlowSpinner size={26} color={theme.primary} />}</Delayed>
          <Text style={[styles.loaderText, { color: textColors.loader }]}>
            {asText(options.loader_text) || 'Loading your experience…'}
          </Text>
        </View>
      )}
    </View>
  );
}

/** Navigates on once loading is done and the minimum duration has passed. */
function useLeaveSplash(duration: string) {
  const config = useConfig();
  const session = useSession();
  const { reducedEffects } = useTheme();
  const nav = useNav();
  // Turns true once, when the timer fires, and never goes back.
  const [ready, setReady] = useState(false);
  // Fixed at mount: a duration that arrives later does not extend the splash.
  const [minDuration] = useState(() =>
    reducedEffects ? 0 : Math.max(0, parseInt(duration, 10) || 0),
  );

  // `setTimeout` passes its third argument on, so this calls `setReady(true)`. The duration is
  // parsed leniently: "1500" and "1500ms" wait 1500 ms, while a negative number or text without
  // leading digits gives 0. Even 0 goes through the timer, so `ready` is still false on the first
  // render.
  useEffect(() => {
    const timer = setTimeout(setReady, minDuration, true);
    // Cancels the timer if the splash is unmounted before it fires.
    return () => clearTimeout(timer);
  }, [minDuration]);

  // May start as 'Onboarding' and turn into another route once the session knows that the
  // introduction was seen; the effect below then runs again with the new one.
  const route = launchRoute(config, session);
  // Taken out of `nav` so that the effect depends on this function alone, and not on the identity
  // of the object around it.
  const replace = nav?.replace;
  useEffect(() => {
    // Prefetch the next screen. Until the device has been read, every launch looks like the first.
    if (route !== 'Onboarding' || !config.loading) void loadScreen(route).catch(() => undefined);
    // Whichever condition is met last triggers this, as both are dependencies. With a duration of
    // 1500 ms, a config loaded after 900 ms leaves at 1500, and one loaded after 2300 ms leaves at
    // 2300. The prefetch above isn't awaited, so its failure doesn't hold this up.
    if (ready && !config.loading) replace?.(route);
  }, [ready, config.loading, route, replace]);
}

/**
 * The overlay is darker at the top (0.34) and the bottom (0.46) than at 45% of the height (0.12),
 * so the image shows most around the middle.
 */
function Backdrop({ imageUrl }: { imageUrl: string }) {
  return (
    <>
      <DriftImage source={{ uri: imageUrl }} />
      <LinearGradient
        colors={['rgba(7,15,12,0.34)', 'rgba(7,15,12,0.12)', 'rgba(7,15,12,0.46)']}
        locations={[0, 0.45, 1]}
        style={StyleSheet.absoluteFill}
      />
    </>
  );
}

/**
 * Stands in when there is no image. It is positioned absolutely, which keeps it out of the
 * centring of the brand.
 */
function Watermark({ dark }: { dark: boolean }) {
  const { primary } = useTheme();
  return (
    <Float
      distance={14}
      duration={5200}
      style={[styles.watermark, { opacity: dark ? 0.06 : 0.08 }]}
    >
      <Icon set="material" name="diamond-outline" size={300} color={primary} />
    </Float>
  );
}

/**
 * A constant, unlike the themed styles of the other screens: the colours depend on the options and
 * are added inline.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  watermark: { position: 'absolute', top: '12%' },
  brand: { alignItems: 'center', paddingHorizontal: 28 },
  logo: { width: 200, height: 146 },
  divider: { marginTop: 14, marginBottom: 12 },
  line: { width: 30, height: 1, opacity: 0.5 },
  name: { fontSize: 11.5, fontWeight: '600', letterSpacing: 4, textAlign: 'center' },
  tagline: { marginTop: 8, fontSize: 11, textAlign: 'center' },
  loader: { position: 'absolute', bottom: 64, alignItems: 'center', gap: 10 },
  loaderText: { fontSize: 10.5 },
});
