/** The quotation requests and orders that the customer has sent. */
import { asId, asList, asRecord, asText, type Id } from '@/net/reading';

/**
 * Rebuilt for each entry by `readEnquiry`. `title` is the subject, or the kind in readable form
 * when the subject is empty.
 */
export interface Enquiry {
  id: Id | null;
  title: string;
  status: { label: string; color: string };
  at: string;
  body: string;
  answer: string;
}

const BLUE = '#2563eb';
const ENQUIRY_STATUS: Record<string, [label: string, color: string]> = {
  new: ['Sent', '#d97706'],
  open: ['In progress', BLUE],
  answered: ['Answered', '#16a34a'],
  closed: ['Closed', '#64748b'],
  done: ['Closed', '#64748b'],
};

/**
 * Underscores go first: `_` is a word character, so in `price_request` the regex would miss the
 * `r`.
 */
const humanize = (text: string) =>
  text.replaceAll('_', ' ').replace(/\b[a-z]/g, (letter) => letter.toUpperCase());

function readEnquiry(value: unknown): Enquiry {
  const fields = asRecord(value);
  const status = asText(fields.status);
  // A status without an entry still gets a label: `on_hold` becomes "On Hold" in blue. An empty
  // one gets an empty label.
  const [label, color] = ENQUIRY_STATUS[status] ?? [humanize(status), BLUE];
  return {
    id: asId(fields.id),
    title: asText(fields.subject) || humanize(asText(fields.kind)),
    status: { label, color },
    at: asText(fields.at),
    body: asText(fields.body),
    answer: asText(fields.answer),
  };
}

export const readEnquiries = (response: { readonly requests?: unknown }) =>
  asList(response.requests, readEnquiry);
