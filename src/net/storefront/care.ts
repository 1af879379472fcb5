/** The account, bills, requests, appointments, tasks, notifications, addresses and contact. */
import { get, getPublic, post, postPublic, put, remove } from './core';
import { path, qs, type Query } from '../path';
import type { Id } from '../reading';

/**
 * Failures resolve as results instead of throwing, so callers must check them. A type argument
 * names the fields that a caller may read; `never` leaves only the shared ones, such as `success`
 * and `message`. Methods built on `getPublic` and `postPublic` send no token.
 */
export const care = {
  myStatus: () => get<'customer' | 'membership' | 'counts' | 'money' | 'outstanding'>('/me/status'),
  myOutstanding: (filters: Query = {}) =>
    get<'rep' | 'money_visible' | 'bills' | 'currency' | 'as_of'>(`/me/outstanding${qs(filters)}`),
  purchaseHistory: (filters: Query = {}) => get<'orders'>(`/purchase-history${qs(filters)}`),
  myRequests: (filters: Query = {}) => get<'requests'>(`/requests${qs(filters)}`),
  myRequestSend: (request: { kind: string; subject: string; body: string }) =>
    post<'request' | 'answer'>('/requests', request),

  /** Dates as `2026-01-31`. */
  appointments: (filters: { date?: string; show_id?: Id; from?: string; to?: string } = {}) =>
    get<'appointments'>(`/appointments${qs(filters)}`),
  // If the request times out, the result carries `_unanswered`, because the server may already
  // have stored the appointment.
  appointmentSave: (form: object) => post<'appointment'>('/appointments', form),
  appointmentDelete: (id: Id) => remove<never>(path`/appointments/${id}`),
  shows: () => get<'shows'>('/shows'),
  showSave: (form: object) => post<'shows'>('/shows', form),
  showDelete: (id: Id) => remove<'shows'>(path`/shows/${id}`),

  // The flag is sent as 0 or 1, not as a boolean; without an argument the request is for `done` 0.
  appTasks: (done: 0 | 1 = 0) => get<'tasks'>(`/app-tasks${qs({ done })}`),
  appTaskCreate: (task: {
    title: string;
    kind: 'task' | 'reminder';
    due_at: string | null;
    created_by: string;
    assignee?: string;
    assignee_id?: Id | null;
  }) => post<never>('/app-tasks', task),
  // Posts no body, so `sendRequest` leaves out the JSON content type as well.
  appTaskDone: (id: Id) => post<never>(path`/app-tasks/${id}/done`),
  appTaskDelete: (id: Id) => remove<never>(path`/app-tasks/${id}`),

  attachments: (entity: string, entity_id: Id) =>
    get<'attachments'>(`/attachments${qs({ entity, entity_id })}`),
  // The file travels inside the JSON body, so `timeoutFor` allows more time for a larger one: a
  // body of 1,000,000 characters gets 30 s + 5 s = 35 s, and none gets more than 180 s.
  attachmentAdd: (attachment: {
    entity: string;
    entity_id: Id;
    kind: 'voice' | 'file';
    title: string;
    filename: string;
    mime: string;
    data_url: string;
    transcript?: string;
    uploaded_by: string;
  }) => post<'attachment'>('/attachments', attachment),
  attachmentDelete: (id: Id) => remove<never>(path`/attachments/${id}`),

  forYou: () => get<'items' | 'unseen'>('/foryou'),
  // The empty object is still a body: it is sent as `{}` with the JSON content type, unlike the
  // bare post of `appTaskDone`.
  forYouOpened: () => post('/foryou/opened', {}),
  forYouAction: (id: Id, action: string) => post<never>(path`/foryou/${id}/action`, { action }),
  notifyPrefs: () => get<'prefs'>('/notify-prefs'),
  notifyPrefsSave: (change: { prefs: object }) => post<'prefs'>('/notify-prefs', change),
  notifications: () => get<'notifications' | 'unread'>('/notifications'),
  // Posts to the path that `notifications` reads; the body selects one notification or all of
  // them.
  markNotificationRead: (target: { id: Id } | { all: 1 }) => post<never>('/notifications', target),

  addresses: () => get<'addresses'>('/addresses'),
  /** Updates the address with this id, or creates one if there is no id. */
  saveAddress: (form: object, id?: Id | null) =>
    id ? put(path`/addresses/${id}`, form) : post('/addresses', form),
  deleteAddress: (id: Id) => remove<never>(path`/addresses/${id}`),
  // Without a type argument any field name compiles, and its value is `unknown` until a reader
  // parses it.
  loyalty: () => get('/loyalty'),
  referrals: () => get('/referrals'),
  // The URL is the cache key, so each amount takes up one of the cache's 60 entries.
  emiOptions: (amount: number) =>
    getPublic<'available' | 'emi_options'>(`/emi-options${qs({ amount })}`),

  // Without a response, the last copy is served for up to 24 hours, marked `_stale`.
  pages: () => getPublic<'pages'>('/page'),
  page: (slug: string) => getPublic<'page'>(path`/page/${slug}`),
  // Only GET responses are cached, so offline this resolves to a failure, and the message isn't
  // queued for later.
  contact: (message: {
    name: string;
    email: string;
    phone: string;
    message: string;
    source: string;
  }) => postPublic<never>('/contact', message),
  newsletter: (email: string) => postPublic('/newsletter', { email, source: 'app' }),
  floatingContact: () => getPublic<'buttons'>('/floating-contact'),
};
