/*
 * Draws a centred error page from its props alone: icon, title, message, a button with a refresh
 * icon, and an optional link. It reads no theme context and holds no state, so it still works when
 * the providers themselves have failed. The caller supplies the wording and the recovery.
 */
import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { Icon, type IconName } from '@/ui/Icon';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

interface ErrorScreenProps {
  /** A prop, because the error boundary renders outside the providers. */
  theme: AppTheme;
  icon: IconName;
  /**
   * Falls back to the theme's sub colour.
   */
  iconColor?: string;
  title: string;
  message: string;
  /**
   * Serves as both the visible button text and its accessibility label, so the two can't drift
   * apart.
   */
  action: string;
  onAction: () => unknown;
  /** A plain link below the button. */
  link?: string;
}

/** A full-screen error with a recovery action. */
export function ErrorScreen(props: ErrorScreenProps) {
  // The theme colours are applied inline during render, because the static styles below are
  // created once and can't follow a theme that arrives as a prop.
  const { theme, icon, iconColor, title, message, action, onAction, link } = props;
  return (
    <View role="main" style={[styles.screen, { backgroundColor: theme.bg }]}>
      <Icon name={icon} size={46} color={iconColor ?? theme.sub} />
      <Text role="heading" style={[styles.title, { color: theme.ink }]}>
        {title}
      </Text>
      <Text variant="body" style={[styles.message, { color: theme.sub }]}>
        {message}
      </Text>
      <Touchable
        accessibilityRole="button"
        accessibilityLabel={action}
        onPress={onAction}
        style={[styles.button, { borderColor: theme.primary }]}
      >
        <Icon name="refresh" size={18} color={theme.primary} />
        <Text variant="subheading" style={{ color: theme.primary }}>
          {action}
        </Text>
      </Touchable>
      {link ? (
        <Touchable accessibilityRole="button" onPress={onAction} style={styles.link}>
          <Text variant="body" style={{ color: theme.sub }}>
            {link}
          </Text>
        </Touchable>
      ) : null}
    </View>
  );
}

/**
 * Heights are minimums, so the button and the link can grow with larger text.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, padding: 28, gap: 12, alignItems: 'center', justifyContent: 'center' },
  title: { fontSize: 20, fontWeight: '800', textAlign: 'center' },
  message: { maxWidth: 340, textAlign: 'center' },
  button: {
    minHeight: 48,
    marginTop: 8,
    paddingHorizontal: 24,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    borderWidth: 1.5,
    borderRadius: 14,
  },
  link: { minHeight: 48, paddingHorizontal: 16, justifyContent: 'center' },
});
