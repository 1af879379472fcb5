import type { ReactNode } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { alpha } from '@/theme/colour';
import { useStyles, useTheme } from '@/theme/current';
import { headingFont } from '@/theme/typography';

import { GlowSpinner } from './GlowSpinner';
import { a11yStateProps } from '../a11y/aria';
import { ActionButton } from '../buttons/ActionButton';
import type { Action } from '../buttons/useActionPress';
import type { LoadState } from '../data/useLoad';
import { useOnReconnect } from '../data/useOnReconnect';
import { Icon, type IconName } from '../Icon';
import { IconTile } from '../layout/IconTile';
import { Text } from '../Text';
import { View } from '../View';

export interface FeedbackStateProps {
  /** The `state` from `useLoad` or `usePages`. */
  state?: LoadState | null;
  loading?: boolean;
  error?: boolean;
  title?: string;
  /** False for a title that quotes what the user wrote. */
  translateTitle?: boolean;
  message?: string;
  /** Shows a "Retry" button. */
  onRetry?: Action;
  /** Replaces the button's "Retry". */
  retryTitle?: string;
  /** The button's accessibility label. */
  retryLabel?: string;
  /** Framed, with the icon on a disc and a filled button, for a screen that is made of cards. */
  card?: boolean;
  /** Replaces the default icon. */
  icon?: IconName;
  /** The empty state's call to action, such as a button to the shop. */
  children?: ReactNode;
  color?: string;
  ink?: string;
  muted?: string;
  style?: StyleProp<ViewStyle>;
}

/**
 * The loading, error and empty states of a screen or list:
 * `<FeedbackState state={orders.state} onRetry={orders.reload} title="No orders yet" />`.
 * When `state` is passed, `title`, `message`, `icon` and `children` describe the empty state only.
 */
export function FeedbackState({ state, onRetry, style, ...props }: FeedbackStateProps) {
  const theme = useTheme();
  const styles = useStyles(makeStyles);
  const { card, retryTitle = 'Retry', retryLabel } = props;
  const { color = theme.primary, ink = theme.ink, muted = theme.sub } = props;
  // The empty state's text must never show while loading or after an error.
  const content: Omit<FeedbackStateProps, 'state'> = state ?? props;
  const { loading, error, title, translateTitle, message, icon, children } = content;
  const headline = title || (loading ? 'Loading' : error ? 'Unable to load' : 'Nothing here yet');
  const glyph = icon ?? (error ? 'alert-circle-outline' : 'file-tray-outline');
  const canRetry = error || state === undefined;
  useOnReconnect(error && onRetry);

  return (
    <View
      // An error's message is announced by itself.
      aria-live={error && message ? 'off' : 'polite'}
      {...a11yStateProps({}, { busy: loading })}
      testID={loading ? 'loading' : undefined}
      style={[styles.container, card && styles.card, style]}
    >
      {loading ? (
        <GlowSpinner aria-hidden size="large" color={color} style={styles.spinner} />
      ) : card ? (
        <IconTile round name={glyph} size={58} iconSize={26} color={color} />
      ) : (
        <Icon name={glyph} size={32} color={color} />
      )}
      <Text
        translate={translateTitle}
        accessibilityRole="header"
        style={[styles.title, headingFont(theme), { color: ink }]}
      >
        {headline}
      </Text>
      {message ? (
        <Text
          role={error ? 'alert' : undefined}
          style={[styles.message, card && styles.cardMessage, { color: muted }]}
        >
          {message}
        </Text>
      ) : null}
      {onRetry && canRetry ? (
        <ActionButton
          title={retryTitle}
          accessibilityLabel={retryLabel}
          variant={card ? 'primary' : 'outline'}
          color={color}
          onPress={onRetry}
          style={styles.action}
        />
      ) : null}
      {children ? <View style={styles.action}>{children}</View> : null}
    </View>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    container: { alignItems: 'center', justifyContent: 'center', padding: 24, gap: 8 },
    card: {
      padding: 22,
      borderWidth: 1,
      borderRadius: 18,
      borderColor: alpha(t.primary, 0.2),
      backgroundColor: t.card,
    },
    spinner: { marginBottom: 8 },
    title: { fontSize: 16, lineHeight: 23, textAlign: 'center' },
    message: { fontSize: 14, lineHeight: 21, textAlign: 'center', maxWidth: 420 },
    cardMessage: { fontSize: 13, lineHeight: 18 },
    action: { marginTop: 8, minWidth: 140 },
  });
