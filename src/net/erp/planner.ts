/** The calendar, tasks, customer requests, approvals and automations. */
import { get, idempotentPosts, post, posts, queries, reads, remove, searches } from './requests';
import { path, qs } from '../path';
import type { Id } from '../reading';

/**
 * The tables and the methods below them merge into one object, which `erpapi` spreads in turn. A
 * name used twice would silently replace the earlier method, so names must be unique across all
 * the groups.
 */
export const planner = {
  ...reads({
    erpAutomations: '/api/erpapp/automations',
    erpAutomationLog: '/api/erpapp/automations/log',
  }),
  ...queries({
    erpShows: '/api/erpapp/shows',
    erpAppointments: '/api/erpapp/appointments',
    erpTasks: '/api/erpapp/tasks',
    erpRequests: '/api/erpapp/requests',
  }),
  ...searches({ erpTaskPeople: '/api/erpapp/tasks/people' }),
  ...posts({
    erpAppointmentVoice: '/api/erpapp/appointments/voice',
    erpAppointmentVoiceCreate: '/api/erpapp/appointments/voice-create',
  }),
  ...idempotentPosts({
    erpSaveShow: '/api/erpapp/shows',
    erpSaveAppointment: '/api/erpapp/appointments',
    erpTaskCreate: '/api/erpapp/tasks',
  }),

  // The server reads these passwords from the query, which logs and error reports leave out.
  erpDeleteShow: (id: Id, password?: string) =>
    remove(path`/api/erpapp/shows/${id}` + qs({ password })),
  // The query is joined on after the path template, which escapes what is put into it and would
  // turn the `?` into `%3F`. A password 'hunter 2' is sent as `hunter%202`.
  erpDeleteAppointment: (id: Id, password?: string) =>
    remove(path`/api/erpapp/appointments/${id}` + qs({ password })),

  erpTaskStatus: (id: Id, status: string) => post(path`/api/erpapp/tasks/${id}/status`, { status }),
  erpTaskUndo: () => post('/api/erpapp/tasks/undo', {}),
  erpRequestVoice: (id: Id, recording: object) =>
    post(path`/api/erpapp/requests/${id}/voice`, recording),
  erpRequestStatus: (id: Id, status: string, note?: string) =>
    post(path`/api/erpapp/requests/${id}/status`, { status, note }),
  // Both fields are optional, and the default object allows a call without arguments.
  erpMyApprovals: ({ q, locale }: { q?: string; locale?: string } = {}) =>
    get('/api/erpapp/approvals/mine', { q, locale }),
  // The kind goes along with the id in the body, and a missing note is sent as ''.
  erpDecideApproval: (kind: string, id: Id, decision: string, note = '') =>
    post('/api/erpapp/approvals/mine/decide', { kind, id, decision, note }),
  erpAutomationSet: (id: Id, settings: object) =>
    post(path`/api/erpapp/automations/${id}`, settings),
  // A run without options is a dry run. Any object replaces that default entirely, even an empty
  // one, so a caller who passes options must state `dry_run` to keep it.
  erpAutomationRun: (id: Id, options?: object) =>
    post(path`/api/erpapp/automations/${id}/run`, options ?? { dry_run: true }),
};
