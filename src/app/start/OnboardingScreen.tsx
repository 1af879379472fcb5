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
import { topInset } from '@/theme/insets';
import { headingFont } from '@/theme/typography';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { Icon } from '@/ui/Icon';
import { useBottomInset } from '@/ui/layout/insets';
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

/** The introduction that a device sees until it was completed once. */
export function OnboardingScreen() {
  const accent = useAccent();
  const { config, moduleConfig, feat } = useConfig();
  const { app, settings, branding } = config;
  const own = moduleConfig('onboarding');
  const shows = (part: string) => feat('onboarding', part);
  const theme = useTheme();
  const styles = useStyles(makeStyles);
  const bottom = useBottomInset(30);
  const leave = useLeave();

  const picture = mediaUrl(asText(own.bg_image) || settings.app_bg || '');
  const badges = asList(own.footer_badges).map(asText).filter(Boolean);
  const start = () => leave(app.login_required ? 'Login' : 'Main');
  const signIn = () => leave('Login');

  return (
    <View style={styles.page}>
      <DriftImage source={picture ? { uri: picture } : hero} />
      <LinearGradient
        colors={[alpha(theme.bg, 0.94), alpha(theme.bg, 0.88), theme.bg]}
        locations={[0, 0.45, 1]}
        style={StyleSheet.absoluteFill}
      />
      <ScrollView
        showsVerticalScrollIndicator={false}
        contentContainerStyle={[
          styles.content,
          { paddingTop: topInset(16), paddingBottom: bottom },
        ]}
      >
        {shows('skip_button') ? (
          <Touchable
            accessibilityRole="button"
            accessibilityLabel="Skip introduction"
            onPress={start}
            style={styles.skip}
          >
            <Text style={styles.skipText}>Skip</Text>
          </Touchable>
        ) : (
          <View style={styles.noSkip} />
        )}
        <Reveal rise={16} duration={700} style={styles.block}>
          {shows('brand_logo') && (
            <>
              <Float distance={6} duration={3000} style={styles.brand}>
                <GlowHalo color={accent.gold} size={220} strength={0.4} />
                <BrandLogo uri={branding.logo} fallback={logo} style={styles.logo} />
              </Float>
              <View style={styles.divider}>
                <View style={styles.line} />
                <Icon set="material" name="rhombus" size={8} color={accent.gold} />
                <View style={styles.line} />
              </View>
            </>
          )}
          {shows('welcome_heading') && (
            <>
              <Text style={styles.welcome}>WELCOME TO</Text>
              <Heading text={asText(own.heading) || app.app_name || app.name} />
              <Text style={styles.subheading}>
                {asText(own.subheading) ||
                  'Your trusted destination for certified diamond jewellery.'}
              </Text>
            </>
          )}
          <SlideCarousel
            slides={readSlides(own.slides)}
            withCards={shows('feature_highlights')}
            withDots={shows('slider_dots')}
          />
          <View style={styles.spacer} />
          {shows('get_started_cta') && (
            <ActionButton
              title={asText(own.cta_text) || 'Get Started'}
              icon="arrow-forward"
              color={theme.primary}
              textColor={theme.onPrimary}
              onPress={start}
            />
          )}
          {shows('signin_link') && (
            <ActionButton
              title={asText(own.secondary_text) || 'I already have an account'}
              icon="person-outline"
              variant="outline"
              color={theme.primary}
              onPress={signIn}
              style={styles.second}
            />
          )}
          {shows('trust_badges') && badges.length > 0 && (
            <View style={styles.badges}>
              {badges.map((badge) => (
                <View key={badge} style={styles.badge}>
                  <Icon set="material" name="rhombus" size={6} color={accent.gold} />
                  <Text style={styles.badgeText}>{badge}</Text>
                </View>
              ))}
            </View>
          )}
        </Reveal>
      </ScrollView>
    </View>
  );
}

/** The introduction counts as seen before it makes way; if that can't be kept, it stays. */
function useLeave() {
  const { completeOnboarding } = useSession();
  const nav = useNav();
  return async (route: RouteName) => {
    await completeOnboarding();
    nav?.replace(portalOf(APP_MODE) ?? route);
  };
}

function Heading({ text }: { text: string }) {
  const styles = useStyles(makeStyles);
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

const makeStyles = (theme: AppTheme) =>
  StyleSheet.create({
    page: { flex: 1, backgroundColor: theme.bg, overflow: 'hidden' },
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
    divider: { flexDirection: 'row', alignItems: 'center', gap: 8, marginVertical: 12 },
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
    second: { marginTop: 12 },
    badges: {
      flexDirection: 'row',
      flexWrap: 'wrap',
      justifyContent: 'center',
      gap: 16,
      marginTop: 20,
    },
    badge: { flexDirection: 'row', alignItems: 'center', gap: 6 },
    badgeText: { fontSize: 11.5, color: theme.sub },
  });
