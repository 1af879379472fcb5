/*
 * Offers other sign-in methods beside a login or signup form, as up to three equal buttons under a
 * titled divider. A method shows only if two settings agree on it. The Google and Apple buttons
 * raise an alert worded by the caller, whereas the phone button opens the dialog from
 * usePhoneSignIn, which is rendered below the row. One theme is passed down to the buttons, so a
 * caller can set the colours of the whole group.
 */
import { StyleSheet } from 'react-native';

import { useConfig } from '@/context/app';
import { onOff } from '@/lib/onOff';
import { showAlert } from '@/platform/alerts';
import type { AppTheme } from '@/theme/build';
import { stylesFor, useTheme } from '@/theme/current';
import { useActionPress, type Action } from '@/ui/buttons/useActionPress';
import { Icon, type IconName } from '@/ui/Icon';
import { HStack } from '@/ui/layout/HStack';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import { usePhoneSignIn } from './phone/usePhoneSignIn';

interface AltSignInMethodsProps {
  /** The configuration's module, whose switches say which methods show. */
  module: 'login' | 'signup';
  title: string;
  /**
   * The caller supplies the key, which is checked like the two social ones, so login and signup
   * can name their phone switch differently.
   */
  phone: { feature: string; label: string };
  /** For Google and Apple, which aren't set up: the alert that says what to use instead. */
  notConfigured: (provider: string) => [title: string, message: string];
  /**
   * Takes the place of the current theme, for a form on a card that keeps light colours in dark
   * mode.
   */
  theme?: AppTheme;
}

/** Google, Apple and the phone code, below a divider; renders nothing when all are disabled. */
export function AltSignInMethods({
  module,
  title,
  phone,
  notConfigured,
  theme,
}: AltSignInMethodsProps) {
  const { feat, moduleConfig } = useConfig();
  // Called even when a theme is passed in, because hooks must run in the same order on every
  // render.
  const currentTheme = useTheme();
  const t = theme ?? currentTheme;
  const styles = stylesFor(t, makeStyles);
  const phoneSignIn = usePhoneSignIn();
  const options = moduleConfig(module);
  // Both have to be on: the feature in feat, and the option of the same name in the module's
  // configuration.
  const hasFeature = (feature: string) => feat(module, feature) && onOff(options[feature]);
  const hasGoogle = hasFeature('social_google');
  const hasApple = hasFeature('social_apple');
  const hasPhone = hasFeature(phone.feature);
  // Has to stay below the hooks. The switches can change between renders, and a hook after this
  // return would then be skipped.
  if (!hasGoogle && !hasApple && !hasPhone) return null;

  // The label is both the button's text and the provider name given to notConfigured, whose title
  // and message are spread into showAlert.
  const provider = (label: string, icon: IconName) => (
    <MethodButton
      icon={icon}
      label={label}
      onPress={() => showAlert(...notConfigured(label))}
      theme={t}
    />
  );
  return (
    <>
      <HStack gap={12}>
        <View style={styles.line} />
        <Text variant="caption" style={styles.title}>
          {title}
        </Text>
        <View style={styles.line} />
      </HStack>
      <HStack gap={10} align="stretch">
        {hasGoogle && provider('Google', 'logo-google')}
        {hasApple && provider('Apple', 'logo-apple')}
        {hasPhone && (
          <MethodButton
            firstParty
            icon="phone-portrait-outline"
            label={phone.label}
            onPress={phoneSignIn.open}
            theme={t}
          />
        )}
      </HStack>
      {phoneSignIn.dialog}
    </>
  );
}

interface MethodButtonProps {
  icon: IconName;
  label: string;
  onPress: Action;
  /** The app's own method: accent icon and translated label, unlike a provider's brand name. */
  firstParty?: boolean;
  theme: AppTheme;
}

/**
 * A component and not a plain helper, because useActionPress is a hook and each button needs its
 * own. The styles use the theme passed in, so the button matches the divider above it.
 */
function MethodButton({ icon, label, firstParty = false, onPress, theme }: MethodButtonProps) {
  const styles = stylesFor(theme, makeStyles);
  const { press } = useActionPress(onPress);
  return (
    <Touchable onPress={press} style={styles.method}>
      <Icon name={icon} size={20} color={firstParty ? theme.primary : theme.ink} />
      <Text variant="caption" weight="600" translate={firstParty} style={styles.label}>
        {label}
      </Text>
    </Touchable>
  );
}

/**
 * The shown methods share the row evenly, whether there is one or three. A minimum height, not a
 * fixed one, lets a button grow with large text.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    line: { flex: 1, height: 1, backgroundColor: t.line },
    title: { color: t.sub },
    method: {
      flex: 1,
      minWidth: 0,
      minHeight: 62,
      alignItems: 'center',
      gap: 4,
      paddingHorizontal: 4,
      paddingVertical: 10,
      borderWidth: t.borderWidth,
      borderRadius: 13,
      borderColor: t.line,
      backgroundColor: t.card,
    },
    label: { color: t.ink, textAlign: 'center' },
  });
