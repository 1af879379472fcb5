import type { SessionUser } from '@/context/session/types';
import { formatDate, readDate, toDay } from '@/lib/dates';
import { asId, asList, asRecord, asText, type Id } from '@/net/reading';

export interface AppTask {
  id: Id;
  title: string;
  kind: 'task' | 'reminder';
  assignee: string;
  detail: string;
  /** Local "YYYY-MM-DD HH:MM[:SS]", or whatever was typed; empty without a due time. */
  due_at: string;
}

function readTask(value: unknown): AppTask | null {
  const task = asRecord(value);
  const id = asId(task.id);
  if (id === null) return null;
  return {
    id,
    title: asText(task.title),
    kind: task.kind === 'reminder' ? 'reminder' : 'task',
    assignee: asText(task.assignee),
    detail: asText(task.detail),
    due_at: asText(task.due_at),
  };
}

export const readTasks = ({ tasks }: { tasks?: unknown }) => asList(tasks, readTask);

/** The `created_by` of tasks and appointments. */
export const authorOf = (user: SessionUser | null) => user?.name || user?.email || '';

/** Null for free text. Browsers would parse a date from some, such as "stand 12". */
export const dueTime = (dueAt: string): Date | null =>
  /^\d{4}-\d\d-\d\d[ T]\d\d:\d\d/.test(dueAt) ? readDate(dueAt) : null;

export function isOverdue(dueAt: string, now = new Date()): boolean {
  const due = dueTime(dueAt);
  return due !== null && due < now;
}

/** "Today 09:05" or "7/3 14:00". */
export const dayAndTime = (at: Date, now: Date) =>
  toDay(at) === toDay(now) ? `Today ${formatDate(at, 'HH:mm')}` : formatDate(at, 'd/M HH:mm');

/** A due time for display; free text is shown as it is. */
export function fmtWhen(dueAt: string, now = new Date()): string {
  const due = dueTime(dueAt);
  return due ? dayAndTime(due, now) : dueAt;
}
