/** Sticky notes, notifications, announcements and the issue tracker. */
import { encodeComponent } from '@/lib/uri';

import { get, post, posts, reads, remove } from './requests';
import { path, qs, type Query } from '../path';
import type { Id } from '../reading';

interface Receiver {
  id?: Id;
  email?: string;
  name?: string;
}

/**
 * The three fields are always sent. Without a receiver they are 0, '' and ''.
 */
const receiverFields = (receiver?: Receiver | null) => ({
  receiver_id: receiver?.id || 0,
  receiver_email: receiver?.email || '',
  receiver_name: receiver?.name || '',
});

export const notes = {
  ...reads({
    stickyReminders: '/api/sticky/reminders',
    stickyAgendaPrefs: '/api/sticky/agenda-prefs',
    erpNotifications: '/api/erpapp/notifications',
    erpAnnouncements: '/api/erpapp/announcements',
    erpDeployNotice: '/api/deploy-notice',
    bugTeam: '/api/bugs/team',
  }),
  ...posts({
    stickyCreate: '/api/sticky/notes',
    erpAnnounce: '/api/erpapp/announcement',
    bugCreate: '/api/bugs',
  }),

  // An empty tab counts as none, so it also asks for 'all'.
  stickyList: (tab?: string) => get('/api/sticky/notes', { tab: tab || 'all' }),
  // The lead time is left out only for null or undefined. Zero is a real value: '0' is sent as 0,
  // which a plain truth test on a number would have dropped.
  stickySetReminder: (id: Id, remind_at: string | null, leadMinutes?: number | string | null) =>
    post(path`/api/sticky/notes/${id}/reminder`, {
      remind_at,
      ...(leadMinutes != null && { lead_minutes: Number(leadMinutes) }),
    }),
  // Sharing as a task always grants 'edit', whatever permission is passed. Otherwise an empty or
  // missing permission becomes 'view'. The flag is sent as 1 or 0, not as a boolean.
  stickyShare: (
    id: Id,
    receiver?: Receiver | null,
    { asTask, permission }: { asTask?: boolean; permission?: string } = {},
  ) =>
    post(path`/api/sticky/notes/${id}/share`, {
      ...receiverFields(receiver),
      permission: asTask ? 'edit' : permission || 'view',
      as_task: asTask ? 1 : 0,
    }),
  stickyAssign: (id: Id, receiver?: Receiver | null) =>
    post(path`/api/sticky/notes/${id}/assign`, receiverFields(receiver)),
  // The query is written by hand because `qs` drops empty values. Here `q=` is sent even when
  // there is no text.
  stickyResolveUser: (q?: string | null) =>
    get(`/api/sticky/users/resolve?q=${encodeComponent(q ?? '')}`),
  stickySaveAgendaPrefs: (prefs?: object) => post('/api/sticky/agenda-prefs', prefs ?? {}),

  // The default applies only to undefined, so an empty filter is sent as `filter=`. A limit of 0
  // or none becomes 40.
  notificationsList: (filter = 'all', limit?: number) =>
    get(`/api/notifications?filter=${encodeComponent(filter)}&limit=${limit || 40}`),
  notificationRead: (id: Id) => post(path`/api/notifications/${id}/read`, {}),
  notificationsReadAll: () => post('/api/notifications/read-all', {}),
  erpAnnouncementDelete: (id: Id) => remove(path`/api/erpapp/announcement/${id}`),
  erpDeployNoticeAck: (minutes: number) => post('/api/deploy-notice/ack', { minutes }),

  /** A filter of 0 is not sent. */
  bugsList(filters: Query = {}) {
    // The comparison is strict, so only the number 0 goes, while false and '0' stay. With status
    // 'open', page 0, an empty `q` and `mine` false, this removes the page, `qs` removes `q`, and
    // `?status=open&mine=false` is left.
    const active = Object.entries(filters).filter(([, value]) => value !== 0);
    // When no filter is left, the URL ends in a bare `?`.
    return get(`/api/bugs${qs(Object.fromEntries(active)) || '?'}`);
  },
  bugGet: (id: Id) => get(path`/api/bugs/${id}`),
  bugUpdate: (id: Id, fields: object) => post(path`/api/bugs/${id}/update`, fields),
  bugComment: (id: Id, body: string, attachments: readonly unknown[] = []) =>
    post(path`/api/bugs/${id}/comments`, { body, attachments }),
  bugTeamSave: (ids: readonly Id[]) => post('/api/bugs/team', { ids }),
  bugUpload: (dataUrl: string, filename: string) => post('/api/bugs/upload', { dataUrl, filename }),
  bugPeople: (q = '') => get(`/api/bugs/people?q=${encodeComponent(q)}`),
};
