import { useEffect, useRef, useState } from 'react';

import { api } from '@/net/storefront';
import type { ProformaPreviewDraft } from '@/screens/scanning';
import { Failure } from '@/ui/data/unwrap';
import { useWrite } from '@/ui/data/useWrite';
import { useNav } from '@/ui/navigation/nav';
import { showToast } from '@/ui/overlays/Toast';

import { accept, attemptOf, onAccepted, updateAttempt, useAttempt } from './attempts';
import { preflightProblem, readSaveOutcome } from './saving';
import { MAYBE_SAVED } from '../common/format';
import { createRequest, draftTotals, rateOf } from '../drafts/draft';
import {
  deleteProformaDraft,
  fingerprint,
  listProformaDrafts,
  saveProformaDraft,
  type ProformaDraft,
} from '../drafts/store';

export const SAVED_ON_DEVICE = 'Saved as a draft on this device';

const storedDraft = async (draftId: string) =>
  (await listProformaDrafts()).find(({ id }) => id === draftId);

export function useSaveProforma(draft: ProformaPreviewDraft) {
  const nav = useNav();
  const [deviceDraft, setDeviceDraft] = useState<ProformaDraft | null>(null);
  /** Set once the register or the server's queue has the proforma. */
  const [acceptedText, setAcceptedText] = useState('');
  const closed = useRef(false);

  const request = createRequest(draft);
  const total = draftTotals(draft).total * rateOf(draft);
  const draftId = fingerprint(request, { total });
  const { isSaving = false, maybeSaved = false } = useAttempt(draftId);

  useEffect(() => {
    closed.current = false;
    // The doubt is persisted with the draft, so that it survives a restart.
    void storedDraft(draftId).then((stored) => {
      if (stored?.reason === MAYBE_SAVED) updateAttempt(draftId, { maybeSaved: true });
    });
    const unsubscribe = onAccepted((id, text) => {
      if (id !== draftId) return;
      setDeviceDraft(null);
      setAcceptedText(text);
    });
    return () => {
      closed.current = true;
      unsubscribe();
    };
  }, [draftId]);

  const store = (reason: string) =>
    saveProformaDraft(request, {
      reason,
      customer: draft.customer_name,
      total,
      currency: draft.symbol,
      preview: draft,
    });

  async function keepOnDevice(reason: string) {
    const stored = await store(attemptOf(draftId).maybeSaved ? MAYBE_SAVED : reason);
    setDeviceDraft(stored);
    if (!stored) throw new Failure(reason);
    if (closed.current) showToast(SAVED_ON_DEVICE);
  }

  async function sendToRegister() {
    const outcome = readSaveOutcome(await api.hvGoldlabProformaCreate(request));
    if (outcome.kind === 'unanswered') {
      updateAttempt(draftId, { maybeSaved: true });
      if (await storedDraft(draftId)) await store(MAYBE_SAVED);
      throw new Failure(MAYBE_SAVED);
    }
    if (outcome.kind === 'failed') throw new Failure(outcome.message);
    const text = outcome.kind === 'queued' ? outcome.message : 'Saved to GoldLab.';
    void deleteProformaDraft(draftId);
    accept(draftId, text);
    if (closed.current) return showToast(text, { success: true });

    const { id } = outcome;
    if (id === null) return;
    nav?.replace(
      'ProformaInvoice',
      outcome.kind === 'queued'
        ? { id, source: 'goldlab', number: String(id), offlineDraft: true }
        : { id, source: 'goldlab', number: outcome.number },
    );
  }

  async function save() {
    const problem = preflightProblem(await api.hvPreflight());
    await (problem ? keepOnDevice(problem) : sendToRegister());
  }

  const { run, error } = useWrite(async () => {
    const earlier = attemptOf(draftId);
    if (earlier.isSaving) return;
    updateAttempt(draftId, { isSaving: true, onSaved: draft.onSaved ?? earlier.onSaved });
    await save().finally(() => updateAttempt(draftId, { isSaving: false }));
  });

  return { save: run, saving: isSaving, error, maybeSaved, deviceDraft, acceptedText };
}
