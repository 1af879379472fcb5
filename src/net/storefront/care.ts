/** The account, bills, requests, appointments, tasks, notices, addresses and ways to get in touch. */
import { path, qs, type Query } from '../path';
import type { Id } from '../reading';
import { get, getPublic, post, postPublic, put, remove } from './core';

export const care = {
  myStatus: () => get('/me/status'),
  myOutstanding: (filters: Query = {}) => get(`/me/outstanding${qs(filters)}`),
  purchaseHistory: (filters: Query = {}) => get(`/purchase-history${qs(filters)}`),
  myRequests: (filters: Query = {}) => get(`/requests${qs(filters)}`),
  myRequestSend: (request: { kind: string; subject: string; body: string }) =>
    post('/requests', request),

  /** Dates as `2026-01-31`. */
  appointments: (filters: { date?: string; show_id?: Id; from?: string; to?: string } = {}) =>
    get(`/appointments${qs(filters)}`),
  appointmentSave: (form: object) => post('/appointments', form),
  appointmentDelete: (id: Id) => remove(path`/appointments/${id}`),
  shows: () => get('/shows'),
  showSave: (form: object) => post('/shows', form),
  showDelete: (id: Id) => remove(path`/shows/${id}`),

  appTasks: (done: 0 | 1 = 0) => get(`/app-tasks${qs({ done })}`),
  appTaskCreate: (task: {
    title: string;
    kind: 'task' | 'reminder';
    due_at: string | null;
    created_by: string;
    assignee?: string;
    assignee_id?: Id | null;
  }) => post('/app-tasks', task),
  appTaskDone: (id: Id) => post(path`/app-tasks/${id}/done`),
  appTaskDelete: (id: Id) => remove(path`/app-tasks/${id}`),

  attachments: (entity: string, entity_id: Id) =>
    getPublic(`/attachments${qs({ entity, entity_id })}`),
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
  }) => post('/attachments', attachment),
  attachmentDelete: (id: Id) => remove(path`/attachments/${id}`),

  forYou: () => get('/foryou'),
  forYouOpened: () => post('/foryou/opened', {}),
  forYouAction: (id: Id, action: string) => post(path`/foryou/${id}/action`, { action }),
  notifyPrefs: () => get('/notify-prefs'),
  notifyPrefsSave: (change: { prefs: object }) => post('/notify-prefs', change),
  notifications: () => get('/notifications'),
  markNotificationRead: (which: { id: Id } | { all: 1 }) => post('/notifications', which),

  addresses: () => get('/addresses'),
  /** Changes the address with this id; without one it adds a new address. */
  saveAddress: (form: object, id?: Id | null) =>
    id ? put(path`/addresses/${id}`, form) : post('/addresses', form),
  deleteAddress: (id: Id) => remove(path`/addresses/${id}`),
  loyalty: () => get('/loyalty'),
  referrals: () => get('/referrals'),
  emiOptions: (amount: number) => getPublic(`/emi-options${qs({ amount })}`),

  pages: () => getPublic('/page'),
  page: (slug: string) => getPublic(path`/page/${slug}`),
  contact: (message: {
    name: string;
    email: string;
    phone: string;
    message: string;
    source: string;
  }) => postPublic('/contact', message),
  newsletter: (email: string) => postPublic('/newsletter', { email, source: 'app' }),
  floatingContact: () => getPublic('/floating-contact'),
};
