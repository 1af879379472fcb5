/** What the customer asked the house for, and how it stands. */
import { asId, asList, asRecord, asText, type Id } from '@/net/reading';

export interface Request {
  id: Id | null;
  title: string;
  status: { label: string; color: string };
  at: string;
  body: string;
  answer: string;
}

/**
 * Shared by the `open` state and by the fallback in `readRequest`, so a status without an entry
 * looks like one in progress.
 */
const BLUE = '#2563eb';
const STATES: Record<string, [label: string, color: string]> = {
  new: ['Sent', '#d97706'],
  open: ['In progress', BLUE],
  answered: ['Answered', '#16a34a'],
  closed: ['Closed', '#64748b'],
  done: ['Closed', '#64748b'],
};

/**
 * Capitalizes the first letter of each word after the underscores have become spaces:
 * `ring_resize` gives "Ring Resize". Other letters keep their case.
 */
const words = (text: string) =>
  text.replaceAll('_', ' ').replace(/\b[a-z]/g, (letter) => letter.toUpperCase());

export function readRequest(value: unknown): Request {
  const sent = asRecord(value);
  const status = asText(sent.status);
  const [label, color] = STATES[status] ?? [words(status), BLUE];
  // `title` is never read from a field of that name: it's the subject, or else the kind passed
  // through `words`.
  return {
    id: asId(sent.id),
    title: asText(sent.subject) || words(asText(sent.kind)),
    status: { label, color },
    at: asText(sent.at),
    body: asText(sent.body),
    answer: asText(sent.answer),
  };
}

export const readRequests = (answer: { readonly requests?: unknown }) =>
  asList(answer.requests, readRequest);
