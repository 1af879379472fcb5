import type { ReactNode } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { useTheme } from '@/theme/current';
import { headingFont } from '@/theme/typography';

import { GlowSpinner } from './GlowSpinner';
import { ActionButton } from '../buttons/ActionButton';
import type { Action } from '../buttons/useActionPress';
import type { LoadState } from '../data/useLoad';
import { useOnReconnect } from '../data/useOnReconnect';
import { Icon, type IconName } from '../Icon';
import { Text } from '../Text';
import { View } from '../View';

export interface FeedbackStateProps {
  /** What `useLoad` and `usePages` say while there is nothing to show. */
  state?: LoadState | null;
  loading?: boolean;
  error?: boolean;
  title?: string;
  message?: string;
  /** Offers "Retry". */
  onRetry?: Action;
  /** In place of the tray, for a page that holds nothing yet. */
  icon?: IconName;
  /** What a person can do about an empty page, such as a button to the shop. */
  children?: ReactNode;
  color?: string;
  ink?: string;
  muted?: string;
  style?: StyleProp<ViewStyle>;
}

/**
 * Stands where a page or a list has nothing to show: it loads, it failed, or there is nothing.
 * `<FeedbackState state={orders.state} onRetry={orders.reload} title="No orders yet" />` does for
 * all three: the title, the message and the children are those of an answer that held nothing.
 */
export function FeedbackState({ state, onRetry, style, ...own }: FeedbackStateProps) {
  const theme = useTheme();
  const { color = theme.primary, ink = theme.ink, muted = theme.sub } = own;
  // What a page says of an empty answer never stands over one that is awaited or failed.
  const said: Omit<FeedbackStateProps, 'state'> = state ?? own;
  const { loading, error, title, message, icon, children } = said;
  const headline = title || (loading ? 'Loading' : error ? 'Unable to load' : 'Nothing here yet');
  const canRetry = error || state === undefined;
  useOnReconnect(error && onRetry);

  return (
    <View aria-live="polite" aria-busy={!!loading} style={[styles.block, style]}>
      {loading ? (
        <GlowSpinner aria-hidden size="large" color={color} style={styles.spinner} />
      ) : (
        <Icon
          name={error ? 'alert-circle-outline' : (icon ?? 'file-tray-outline')}
          size={32}
          color={color}
        />
      )}
      <Text accessibilityRole="header" style={[styles.title, headingFont(theme), { color: ink }]}>
        {headline}
      </Text>
      {message ? <Text style={[styles.message, { color: muted }]}>{message}</Text> : null}
      {onRetry && canRetry ? (
        <ActionButton
          title="Retry"
          variant="outline"
          color={color}
          onPress={onRetry}
          style={styles.action}
        />
      ) : null}
      {children ? <View style={styles.action}>{children}</View> : null}
    </View>
  );
}

const styles = StyleSheet.create({
  block: { alignItems: 'center', justifyContent: 'center', padding: 24, gap: 8 },
  spinner: { marginBottom: 8 },
  title: { fontSize: 16, lineHeight: 23, textAlign: 'center' },
  message: { fontSize: 14, lineHeight: 21, textAlign: 'center', maxWidth: 420 },
  action: { marginTop: 8, minWidth: 140 },
});
