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
  loading?: boolean;
  /** Pulling the page down, and "Try again". */
  onRefresh?: () => unknown;
  /** In place of the content. */
  state?: PageState | null;
  /** At the right end of the title bar. */
  right?: ReactNode;
  /** Below the title bar, such as an `OrdersProdToggle`. */
  toggle?: ReactNode;
  children?: ReactNode;
}

/** The frame of all pages that tell a trade customer of their business. */
export function BizPage({ loading, onRefresh, state, toggle, children, ...bar }: BizPageProps) {
  const nav = useNav();
  const askForLink = () => nav?.navigate('MyRequests', { kind: 'ledger' });
  return (
    <Screen
      header={
        <>
          <ScreenHeader {...bar} />
          {toggle}
        </>
      }
      onRefresh={loading ? undefined : onRefresh}
    >
      {loading ? (
        <Loading title={bar.title} />
      ) : state ? (
        <StateCard state={state} onRetry={onRefresh} onRequest={askForLink} />
      ) : (
        children
      )}
    </Screen>
  );
}

function Loading({ title }: { title: string }) {
  const { primary, sub } = useTheme();
  return (
    <View style={styles.loading}>
      <GlowSpinner aria-label={`Loading ${title}`} size="large" color={primary} />
      <Text style={[styles.text, { color: sub }]}>Loading your details…</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  loading: { alignItems: 'center', gap: 12, paddingTop: 32 },
  text: { fontSize: 14, lineHeight: 20 },
});
