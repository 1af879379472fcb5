/** Tasks, projects, notes, files, expenses and the helpdesk. */
import { encodeComponent } from '@/lib/uri';

import { get, post, posts, put, reads, remove, type Status } from './requests';
import { path } from '../path';
import type { Id } from '../reading';

/**
 * Reads and creations are tables of method name to path, spread into one object, while calls with
 * an id or a filter are written out below. A read path does not predict its create path:
 * `expenses` reads '/expenses' but `expenseCreate` posts to '/expense'.
 */
export const work = {
  ...reads({
    tasks: '/tasks',
    projects: '/projects',
    notes: '/notes',
    expenses: '/expenses',
    travelRequests: '/travel-requests',
    vehicleLogs: '/vehicle-logs',
  }),
  ...posts({
    taskCreate: '/tasks',
    projectTaskCreate: '/project-tasks',
    worklogCreate: '/worklog',
    noteCreate: '/notes',
    fileCreate: '/files',
    expenseCreate: '/expense',
    travelRequestCreate: '/travel-request',
    vehicleLogCreate: '/vehicle-log',
    ticketCreate: '/tickets',
  }),

  taskUpdate: (id: Id, task: object) => put(path`/tasks/${id}`, task),
  taskDelete: (id: Id) => remove(path`/tasks/${id}`),
  project: (id: Id) => get(path`/projects/${id}`),
  projectTaskUpdate: (id: Id, task: object) => put(path`/project-tasks/${id}`, task),
  worklogs: (from?: string, to?: string) => get('/worklogs', { from, to }),
  noteUpdate: (id: Id, note: object) => put(path`/notes/${id}`, note),
  noteDelete: (id: Id) => remove(path`/notes/${id}`),
  // A missing or empty folder skips the encoding and is passed on as it is; 'a b' becomes 'a%20b'
  // before `get` receives it.
  files: (folder?: string) => get('/files', { folder: folder && encodeComponent(folder) }),
  fileDelete: (id: Id) => remove(path`/files/${id}`),

  tickets: (status?: string) => get('/tickets', { status: status && encodeComponent(status) }),
  ticket: (id: Id) => get(path`/tickets/${id}`),
  // `extra` is spread last, so a `body` key inside it would replace the comment text.
  ticketComment: (id: Id, body: string, extra?: object) =>
    post(path`/tickets/${id}/comment`, { body, ...extra }),
  ticketStatus: (id: Id, status: Status) => post(path`/tickets/${id}/status`, { status }),
  askHr: (question: string) => post('/helpdesk-ai/ask', { question }),
  // Sends the whole question again, since nothing in the call refers to an earlier `askHr` answer.
  askHrEscalate: (question: string, lang?: string) =>
    post('/helpdesk-ai/escalate', { question, lang }),
};
