import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { addDays, toDay } from '@/lib/dates';
import { alpha } from '@/theme/colour';
import { useStyles, useTheme } from '@/theme/current';
import { depthStyles } from '@/theme/depth';
import { legible } from '@/theme/readableOn';
import { Failure } from '@/ui/data/unwrap';
import { useLoad } from '@/ui/data/useLoad';
import { FeedbackState } from '@/ui/feedback/FeedbackState';
import { InlineError } from '@/ui/feedback/InlineError';
import { Chip } from '@/ui/forms/Chip';
import { Icon } from '@/ui/Icon';
import { FirstRows } from '@/ui/layout/BelowFold';
import { HStack } from '@/ui/layout/HStack';
import { DepthRow } from '@/ui/layout/MenuRow';
import { Screen } from '@/ui/layout/Screen';
import { useNav, useOnRefocus } from '@/ui/navigation/nav';
import { useBackOrMain } from '@/ui/navigation/useBackOrMain';
import { Text } from '@/ui/Text';
import { View } from '@/ui/View';

import {
  ACTIVITY_KINDS,
  activityItems,
  KIND_ORDER,
  loadActivity,
  when,
  type ActivityItem,
  type ActivityKind,
} from './activity';
import { LATE } from '../tints';

type Filter = ActivityKind | 'all';
const DAYS_AHEAD = 14;
const OFFLINE_INK = '#b45309';

async function loadFeed() {
  const today = new Date();
  const activity = await loadActivity({
    from: toDay(today),
    to: toDay(addDays(today, DAYS_AHEAD)),
  });
  if (!activity.answered && activity.failure) throw new Failure(activity.failure);
  return activity;
}

export function ActivityScreen() {
  const leave = useBackOrMain();
  const [filter, setFilter] = useState<Filter>('all');
  const { data, state, loading, error, reload } = useLoad(loadFeed, []);
  useOnRefocus(reload);

  const items = data ? activityItems(data) : [];
  const itemsOf = (kind: Filter) => items.filter((item) => kind === 'all' || item.kind === kind);
  const shown = loading ? [] : itemsOf(filter);
  const failure = data && !loading ? (error ?? data.failure) : null;

  return (
    <Screen
      title="All Activity"
      subtitle="Appointments, walk-ins, reminders & tasks"
      onBack={leave}
      // A spinner replaces the list while it loads, so the refresh control needs none.
      onRefresh={() => void reload()}
    >
      <HStack wrap gap={6}>
        {(['all', ...KIND_ORDER] as const).map((kind) => (
          <Chip
            key={kind}
            label={kind === 'all' ? 'All' : ACTIVITY_KINDS[kind].many}
            active={kind === filter}
            onPress={() => setFilter(kind)}
          >
            {data ? <CountPill count={itemsOf(kind).length} active={kind === filter} /> : null}
          </Chip>
        ))}
      </HStack>
      {data?.isStale ? <OfflineBanner /> : null}
      <InlineError message={failure} action="Retry" onAction={reload} style={styles.section} />
      <View style={styles.section}>
        {data ? (
          <FirstRows name="All Activity" rows={shown} filter={filter}>
            {(item) => <ActivityRow key={item.id} item={item} now={data.now} />}
          </FirstRows>
        ) : null}
        {shown.length === 0 && !failure ? (
          <FeedbackState
            state={loading ? { loading } : state}
            onRetry={reload}
            icon="sparkles-outline"
            title="Nothing on"
            message="Book an appointment or say “remind me in 10 minutes…” to the assistant."
          />
        ) : null}
      </View>
    </Screen>
  );
}

function CountPill({ count, active }: { count: number; active: boolean }) {
  const { fill, onPrimary } = useTheme();
  // A stronger veil would make the count hard to read.
  const colors = active
    ? { borderColor: alpha(onPrimary, 0.4), backgroundColor: alpha(onPrimary, 0.05) }
    : { borderColor: fill, backgroundColor: fill };
  return (
    <View style={[styles.pill, colors]}>
      <Text variant="caption" weight="700" tone={active ? 'onPrimary' : 'sub'} translate={false}>
        {count}
      </Text>
    </View>
  );
}

const OfflineBanner = () => (
  <HStack gap={8} style={[styles.section, styles.offline]}>
    <Icon name="cloud-offline-outline" size={16} color={OFFLINE_INK} />
    <Text variant="small" style={styles.offlineText}>
      Offline — showing the last synced copy.
    </Text>
  </HStack>
);

function ActivityRow({ item, now }: { item: ActivityItem; now: Date }) {
  const nav = useNav();
  const theme = useTheme();
  const { icon, route } = ACTIVITY_KINDS[item.kind];
  const depth = useStyles(depthStyles);
  const overdue = item.at !== null && item.at < now;
  const color = overdue ? legible(LATE, theme.surface) : theme.sub;
  return (
    <DepthRow
      icon={icon}
      tint={overdue ? LATE : undefined}
      label={item.title}
      translate={false}
      onPress={() => nav?.navigate(route)}
      right={
        <View style={styles.time}>
          <Text variant="caption" weight="700" style={{ color }}>
            {item.at ? when(item.at, now) : '—'}
          </Text>
          {overdue ? (
            <Text variant="caption" style={{ color }}>
              overdue
            </Text>
          ) : null}
        </View>
      }
    >
      <Text numberOfLines={1} translate={false} style={depth.sub}>
        {item.sub}
      </Text>
    </DepthRow>
  );
}

const styles = StyleSheet.create({
  section: { marginTop: 14 },
  pill: {
    minWidth: 18,
    alignItems: 'center',
    marginLeft: 4,
    paddingHorizontal: 4,
    borderWidth: 1,
    borderRadius: 10,
  },
  offline: { padding: 12, borderRadius: 12, backgroundColor: '#fef3c7' },
  offlineText: { flex: 1, color: OFFLINE_INK },
  time: { alignItems: 'flex-end', marginLeft: 'auto' },
});
