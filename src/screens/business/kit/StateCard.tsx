import { StyleSheet } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { alpha } from '@/theme/colour';
import { useStyles, useTheme } from '@/theme/current';
import { headingFont } from '@/theme/typography';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { useOnReconnect } from '@/ui/data/useOnReconnect';
import { Icon, type IconName } from '@/ui/Icon';
import { Reveal } from '@/ui/motion/Reveal';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import type { PageState } from './state';

interface StateCardProps {
  state: PageState;
  /** Offers "Ask us to link it". */
  onRequest?: () => unknown;
  /** Offers "Try again". */
  onRetry?: () => unknown;
}

const CARDS: Record<PageState['kind'], { icon: IconName; title: string; message?: string }> = {
  disabled: {
    icon: 'lock-closed-outline',
    title: 'Not available on your account',
    message: 'Your account manager has switched this off.',
  },
  ledger: {
    icon: 'link-outline',
    title: 'Your account is not linked yet',
    message:
      'Once we link your login to your business account, your orders, bills and production appear here.',
  },
  error: {
    icon: 'cloud-offline-outline',
    title: 'Could not load this',
    message: 'Pull down to try again.',
  },
  empty: { icon: 'file-tray-outline', title: 'Nothing here yet' },
};

/** Replaces a business screen's content: disabled, not linked, failed or empty. */
export function StateCard({ state, onRequest, onRetry }: StateCardProps) {
  const { primary } = useTheme();
  const styles = useStyles(makeStyles);
  const card = CARDS[state.kind];
  const message = state.message || card.message;
  useOnReconnect(state.kind === 'error' && onRetry);
  return (
    <Reveal style={styles.card}>
      <View style={styles.disc}>
        <Icon name={card.icon} size={26} color={primary} />
      </View>
      <View aria-live="polite" style={styles.texts}>
        <Text accessibilityRole="header" aria-level={2} style={styles.title}>
          {state.title || card.title}
        </Text>
        {message ? (
          <Text variant="small" tone="sub" style={styles.message}>
            {message}
          </Text>
        ) : null}
      </View>
      {state.kind === 'ledger' && onRequest ? (
        <ActionButton title="Ask us to link it" onPress={onRequest} style={styles.button} />
      ) : null}
      {state.kind === 'error' && onRetry ? (
        <ActionButton title="Try again" onPress={onRetry} style={styles.button} />
      ) : null}
    </Reveal>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    card: {
      alignItems: 'center',
      gap: 12,
      padding: 22,
      borderWidth: 1,
      borderRadius: 18,
      borderColor: alpha(t.primary, 0.2),
      backgroundColor: t.card,
    },
    disc: {
      width: 58,
      height: 58,
      alignItems: 'center',
      justifyContent: 'center',
      borderRadius: 29,
      backgroundColor: alpha(t.primary, 0.12),
    },
    texts: { alignItems: 'center', gap: 4, maxWidth: 420 },
    title: { ...headingFont(t), color: t.ink, fontSize: 16, lineHeight: 23, textAlign: 'center' },
    message: { textAlign: 'center' },
    button: { minWidth: 150 },
  });
