import { StyleSheet } from 'react-native';

import { useSession } from '@/context/app';
import type { AppTheme } from '@/theme/build';
import { useStyles, useTheme } from '@/theme/current';
import { ActionButton } from '@/ui/buttons/ActionButton';
import { IconButton } from '@/ui/buttons/IconButton';
import { FeedbackState } from '@/ui/feedback/FeedbackState';
import { InlineError } from '@/ui/feedback/InlineError';
import { ListSkeleton } from '@/ui/feedback/ListSkeleton';
import { Card } from '@/ui/layout/Card';
import { IconTile } from '@/ui/layout/IconTile';
import { useBottomPadding } from '@/ui/layout/insets';
import { Screen, SCREEN_MARGIN } from '@/ui/layout/Screen';
import { List } from '@/ui/lists/List';
import { Text } from '@/ui/Text';
import { Touchable } from '@/ui/Touchable';
import { View } from '@/ui/View';

import type { NotificationItem } from './inbox';
import { useInbox } from './useInbox';
import { Notice, SignInNotice } from '../kit/blocks';
import { userKey } from '../kit/user';

const EMPTY_ICON = 'notifications-off-outline';

export function NotificationsScreen() {
  const { user, isAuthed } = useSession();
  return <Notifications key={userKey(user)} isAuthed={isAuthed} />;
}

function Notifications({ isAuthed }: { isAuthed: boolean }) {
  const { inbox, message, busy, open, play, markAll } = useInbox(isAuthed);
  const styles = useStyles(makeStyles);
  const bottom = useBottomPadding();
  const unread = inbox.data?.unread ?? 0;

  const markAllButton = (
    <ActionButton
      title="Mark all"
      accessibilityLabel="Mark all notifications read"
      variant="outline"
      loading={busy}
      onPress={markAll}
      style={styles.markAll}
    />
  );
  const empty = !isAuthed ? (
    <SignInNotice icon={EMPTY_ICON} text="Sign in to see your notifications." />
  ) : inbox.error ? (
    <FeedbackState
      card
      error
      icon={EMPTY_ICON}
      message="Could not load notifications."
      retryLabel="Retry notifications"
      onRetry={inbox.reload}
    />
  ) : inbox.data ? (
    <Notice icon={{ name: EMPTY_ICON }} text="You're all caught up - no notifications yet." />
  ) : (
    <ListSkeleton count={4} pad={0} />
  );
  return (
    <Screen
      title="Notifications"
      subtitle="Orders, shipping and updates"
      right={unread ? markAllButton : null}
      scroll={false}
    >
      <View style={styles.status}>
        {message ? <InlineError message={message} /> : null}
        {unread ? <Text variant="label" tone="primary" weight="700">{`${unread} new`}</Text> : null}
      </View>
      <List
        data={inbox.data?.items ?? []}
        keyExtractor={({ id }, index) => String(id ?? `row${index}`)}
        renderItem={({ item }) => (
          <NotificationRow
            item={item}
            disabled={busy}
            onPress={() => void open(item)}
            onPlay={() => play(item)}
          />
        )}
        ListEmptyComponent={empty}
        contentContainerStyle={{ paddingHorizontal: SCREEN_MARGIN, paddingBottom: bottom + 24 }}
      />
    </Screen>
  );
}

interface NotificationRowProps {
  item: NotificationItem;
  disabled: boolean;
  onPress: () => void;
  onPlay: () => void;
}

function NotificationRow({ item, disabled, onPress, onPlay }: NotificationRowProps) {
  const { primary } = useTheme();
  const styles = useStyles(makeStyles);
  return (
    <Card style={styles.card}>
      <Touchable disabled={disabled} onPress={onPress} style={styles.row}>
        <IconTile name={item.icon} />
        <View style={styles.texts}>
          <Text variant="body" weight={item.isRead ? '600' : '800'} translate={false}>
            {item.title}
          </Text>
          <Text variant="small" tone="sub" translate={false}>
            {item.message}
          </Text>
          <Text variant="caption" tone="faint">
            {item.age}
          </Text>
        </View>
        {item.isRead ? null : <View role="img" accessibilityLabel="New" style={styles.dot} />}
      </Touchable>
      {item.voiceUrl ? (
        <IconButton
          icon="play"
          label={`Play voice message: ${item.title}`}
          variant="round"
          size={40}
          iconSize={18}
          color={primary}
          onPress={onPlay}
          style={styles.play}
        />
      ) : null}
    </Card>
  );
}

const makeStyles = (t: AppTheme) =>
  StyleSheet.create({
    markAll: { marginRight: 8, paddingHorizontal: 12 },
    status: { gap: 6, paddingHorizontal: SCREEN_MARGIN, paddingVertical: 6 },
    card: { flexDirection: 'row', alignItems: 'center', marginBottom: 10, padding: 0 },
    row: { flex: 1, flexDirection: 'row', gap: 12, padding: 12 },
    texts: { flex: 1, minWidth: 0, gap: 2, paddingRight: 10 },
    play: { marginRight: 12 },
    dot: {
      position: 'absolute',
      top: 14,
      right: 12,
      width: 8,
      height: 8,
      borderRadius: 4,
      backgroundColor: t.primary,
      pointerEvents: 'none',
    },
  });
