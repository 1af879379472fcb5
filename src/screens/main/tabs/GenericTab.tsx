/*
 * Renders a centred icon, title and text for a tab key that has no screen of its own. Some keys
 * have fixed wording; for the others the title comes from the configuration and a button can lead
 * back home. The theme supplies the colours.
 */
import { StyleSheet } from 'react-native';

import { useConfig } from '@/context/app';
import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { Icon, type IconName } from '@/ui/Icon';
import { Screen } from '@/ui/layout/Screen';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

interface Placeholder {
  icon: IconName;
  title: string;
  text: string;
}

/**
 * A `Map` finds only the keys listed here, whereas a plain object would also answer to inherited
 * names such as "constructor".
 */
const PLACEHOLDERS = new Map<string, Placeholder>([
  [
    'offers',
    {
      icon: 'pricetag-outline',
      title: 'Offers & Rewards',
      text: 'Exclusive deals coming your way.',
    },
  ],
  [
    'notifications',
    {
      icon: 'notifications-outline',
      title: 'Notifications',
      text: 'You are all caught up.',
    },
  ],
]);

interface GenericTabProps {
  tabKey: string;
  /**
   * Without it there is no button back to the home tab.
   */
  onHome?: () => void;
}

/** The placeholder for a configured tab that has no screen. */
export function GenericTab({ tabKey, onHome }: GenericTabProps) {
  const { modules } = useConfig().config;
  const theme = useTheme();
  const styles = useStyles(makeStyles);
  // Also decides about the button: a tab with its own wording, such as "offers", doesn't get one
  // even if `onHome` is passed.
  const specific = PLACEHOLDERS.get(tabKey);
  // The module's label is used if there is one; a missing module and an empty label both give
  // "Coming soon".
  const { icon, title, text }: Placeholder = specific ?? {
    icon: 'sparkles-outline',
    title: modules[tabKey]?.label || 'Coming soon',
    text: 'We are polishing this section. Please check back shortly.',
  };
  return (
    <Screen header={null} style={styles.content}>
      <View style={styles.disc}>
        <Icon name={icon} size={40} color={theme.primary} />
      </View>
      <Text accessibilityRole="header" style={styles.title}>
        {title}
      </Text>
      <Text variant="body" tone="sub" style={styles.text}>
        {text}
      </Text>
      {onHome && !specific ? (
        <ActionButton
          title="Back to Home"
          color={theme.primary}
          textColor={theme.onPrimary}
          onPress={onHome}
          style={styles.button}
        />
      ) : null}
    </Screen>
  );
}

/**
 * The disc is round because its radius of 44 is half its side of 88.
 */
const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    content: { alignItems: 'center', justifyContent: 'center', gap: 10 },
    disc: {
      width: 88,
      height: 88,
      alignItems: 'center',
      justifyContent: 'center',
      marginBottom: 8,
      borderWidth: StyleSheet.hairlineWidth,
      borderRadius: 44,
      borderColor: t.line,
      backgroundColor: t.card,
    },
    title: { color: t.ink, fontSize: 17, lineHeight: 23, fontWeight: '800', textAlign: 'center' },
    text: { maxWidth: 320, textAlign: 'center' },
    button: { marginTop: 10, minWidth: 160 },
  });
