/** Saves a proforma to the register. */
import { userHash } from '@/context/access/savedRecords';
import { asId, asList, asRecord, asText, firstText, type Id } from '@/net/reading';
import { isUnanswered, type ApiResult } from '@/net/result';
import { api } from '@/net/storefront';
import type { ProformaPreviewDraft } from '@/screens/staffPieces';
import { Failure } from '@/ui/data/unwrap';

import { QUEUED_TEXT, savedText } from '../common/format';
import { createRequest, draftTotals, fingerprint, rateOf } from '../drafts/draft';
import { MAYBE_SAVED } from '../drafts/saveStatus';
import {
  endSave,
  finishSave,
  markSent,
  proformas,
  saveProformaDraft,
  startSave,
} from '../drafts/store';

/** Why a proforma can't be saved now. Null if it can, or if the server will queue it. */
export function preflightProblem(response: ApiResult<'ready' | 'offline' | 'problems'>) {
  if (response.ready === true || response.offline === true) return null;
  return asText(asList(response.problems)[0]) || 'Live write is not available right now.';
}

type SaveOutcome =
  | { kind: 'saved'; id: Id; number: string; message: string }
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
  // Without an id it can't be opened, but the register may have it.
  if (response.success === true && id === null) return { kind: 'unanswered' };
  if (response.success === false || id === null) {
    const message = firstText(response, 'error', 'message') || 'Could not create the proforma.';
    return { kind: 'failed', message };
  }
  const number = firstText(response, 'numero', 'number');
  return { kind: 'saved', id, number, message: savedText(number) };
}

/** The request to the register, and the id under which the proforma is stored on this device. */
export function registerRequest(draft: ProformaPreviewDraft) {
  const payload = createRequest(draft);
  const total = draftTotals(draft).total * rateOf(draft);
  return { id: fingerprint(payload, { total }), payload, total };
}

/** Whether the stored draft says that it, or some of its pieces, may have been saved. */
const hasWarning = (id: string) =>
  proformas.get().drafts.some((draft) => draft.id === id && (draft.doubtful || draft.overlaps));

/**
 * Saves a proforma to the register, or on the device while the register is unavailable. Throws a
 * `Failure` if neither worked.
 */
export async function saveProforma(
  draft: ProformaPreviewDraft,
): Promise<Exclude<SaveOutcome, { kind: 'failed' }> | { kind: 'kept' }> {
  const { id, payload, total } = registerRequest(draft);
  const { customer_name: customer, symbol: currency } = draft;
  // Somebody else may have signed in by the time it is stored.
  const savedBy = userHash();
  const options = { id, customer, total, currency, preview: draft, savedBy };

  startSave(id, payload, draft.onSaved);
  draft.onSaving?.(true);
  let isRefused = false;
  try {
    const reason = preflightProblem(await api.hvPreflight());
    if (reason) {
      // A draft with a warning is already stored, and saving it again would remove the warning.
      if (hasWarning(id) || !(await saveProformaDraft(payload, { ...options, reason }))) {
        throw new Failure(reason);
      }
      return { kind: 'kept' };
    }
    const unmark = await markSent(payload, options);
    const outcome = readSaveOutcome(await api.hvGoldlabProformaCreate(payload));
    if (outcome.kind === 'failed') {
      isRefused = true;
      await unmark();
      throw new Failure(outcome.message);
    }
    if (outcome.kind !== 'unanswered') await finishSave(id, payload, outcome.message);
    else if (!hasWarning(id)) throw new Failure(MAYBE_SAVED); // It couldn't be stored.
    return outcome;
  } finally {
    endSave(id);
    draft.onSaving?.(false, isRefused);
  }
}
