import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { useTheme } from '@/theme/current';
import { GlowSpinner } from '@/ui/feedback/GlowSpinner';
import { Screen } from '@/ui/layout/Screen';
import { ScreenHeader } from '@/ui/layout/ScreenHeader';
import { useNav } from '@/ui/navigation/nav';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import type { PageState } from './state';
import { StateCard } from './StateCard';

interface BizPageProps {
  title: string;
  subtitle?: string;
  translateSubtitle?: boolean;
  loading?: boolean;
  /** Called by pull-to-refresh and "Try again". */
  onRefresh?: () => unknown;
  /** Shown instead of the content. */
  state?: PageState | null;
  /** The texts of the "empty" state. */
  empty?: Pick<PageState, 'title' | 'message'>;
  /** At the right end of the title bar. */
  right?: ReactNode;
  /** Below the title bar, such as an `OrdersProdToggle`. */
  toggle?: ReactNode;
  children?: ReactNode;
}

/** The frame of every business screen. `useBizLoad` supplies its loading props. */
export function BizPage({
  loading,
  onRefresh,
  state,
  empty,
  toggle,
  children,
  ...header
}: BizPageProps) {
  const nav = useNav();
  const requestLedgerLink = () => nav?.navigate('MyRequests', { kind: 'ledger' });
  return (
    <Screen
      header={
        <>
          <ScreenHeader {...header} />
          {toggle}
        </>
      }
      onRefresh={loading ? undefined : onRefresh}
    >
      {loading ? (
        <Loading title={header.title} />
      ) : state ? (
        <StateCard
          state={state.kind === 'empty' ? { ...state, ...empty } : state}
          onRetry={onRefresh}
          onRequest={requestLedgerLink}
        />
      ) : (
        children
      )}
    </Screen>
  );
}

function Loading({ title }: { title: string }) {
  const { primary } = useTheme();
  return (
    <View style={styles.loading}>
      <GlowSpinner aria-label={`Loading ${title}`} size="large" color={primary} />
      <Text variant="body" tone="sub">
        Loading your details…
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  loading: { alignItems: 'center', gap: 12, paddingTop: 32 },
});
