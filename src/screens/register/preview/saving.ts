/** What the register's responses to a save mean. */
import { asId, asList, asRecord, asText, firstText, type Id } from '@/net/reading';
import { isUnanswered, type ApiResult } from '@/net/result';

import { QUEUED_TEXT } from '../common/format';

/** Why the register can't take a proforma; null when it can, or when the server will queue it. */
export function preflightProblem(response: ApiResult<'ready' | 'offline' | 'problems'>) {
  if (response.ready === true || response.offline === true) return null;
  return asText(asList(response.problems)[0]) || 'Live write is not available right now.';
}

type SaveOutcome =
  | { kind: 'saved'; id: Id; number: string }
  | { kind: 'queued'; id: Id | null; message: string }
  | { kind: 'unanswered' }
  | { kind: 'failed'; message: string };

const firstId = (...values: unknown[]) => values.map(asId).find(Boolean) ?? null;

export function readSaveOutcome(response: ApiResult): SaveOutcome {
  if (response.queued) {
    const id = firstId(response.id, response.ref, asRecord(response.draft).ref);
    return { kind: 'queued', id, message: firstText(response, 'message') || QUEUED_TEXT };
  }
  if (isUnanswered(response)) return { kind: 'unanswered' };
  const { proforma, document } = response;
  const id = firstId(response.id, asRecord(proforma).id, asRecord(document).id, response.IMM_ID);
  if (response.success === false || id === null) {
    const message = firstText(response, 'error', 'message') || 'Could not create the proforma.';
    return { kind: 'failed', message };
  }
  return { kind: 'saved', id, number: firstText(response, 'numero', 'number') };
}
