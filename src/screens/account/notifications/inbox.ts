import { formatDate, readDate } from '@/lib/dates';
import { asId, asList, asNumber, asRecord, asText, type Id } from '@/net/reading';
import type { ApiResult } from '@/net/result';
import type { IconName } from '@/ui/Icon';

const ICONS = new Map<unknown, IconName>([
  ['order_status', 'bag-handle-outline'],
  ['shipping', 'car-outline'],
  ['payment', 'card-outline'],
  ['promotion', 'pricetag-outline'],
  ['announcement', 'megaphone-outline'],
]);

export function timeAgo(createdAt: unknown, now = Date.now()): string {
  const date = readDate(createdAt);
  if (!date) return '';
  const minutes = Math.floor((now - date.getTime()) / 60_000);
  if (minutes < 1) return 'just now';
  if (minutes < 60) return `${minutes}m ago`;
  if (minutes < 1440) return `${Math.floor(minutes / 60)}h ago`;
  const days = Math.floor(minutes / 1440);
  if (days >= 7) return formatDate(date, 'dd MMM');
  return days === 1 ? '1 day ago' : `${days} days ago`;
}

export type NotificationItem = ReturnType<typeof readNotification>;

function readNotification(value: unknown) {
  const row = asRecord(value);
  return {
    id: asId(row.notification_id),
    isAnnouncement: row.notification_type === 'announcement',
    icon: ICONS.get(row.notification_type) ?? 'information-circle-outline',
    title: asText(row.title),
    message: asText(row.message),
    age: timeAgo(row.created_at),
    isRead: row.is_read === true || asNumber(row.is_read) !== 0,
    voiceUrl: asText(row.voice_url),
  };
}

interface Inbox {
  items: NotificationItem[];
  unread: number;
}

export const readInbox = (response: ApiResult<'notifications' | 'unread'>): Inbox => ({
  items: asList(response.notifications, readNotification),
  unread: Math.max(0, asNumber(response.unread)),
});

export type MarkTarget = { id: Id } | { all: 1 };

export const markRead = ({ items, unread }: Inbox, target: MarkTarget): Inbox => ({
  items: items.map((item) =>
    'all' in target || item.id === target.id ? { ...item, isRead: true } : item,
  ),
  unread: 'all' in target ? 0 : Math.max(0, unread - 1),
});
