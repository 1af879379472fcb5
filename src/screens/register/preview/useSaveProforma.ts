import { useEffect, useRef, useState } from 'react';

import { createEmitter } from '@/lib/emitter';
import { api } from '@/net/storefront';
import type { ProformaPreviewDraft } from '@/screens/scanning';
import { Failure } from '@/ui/data/unwrap';
import { useWrite } from '@/ui/data/useWrite';
import { useNav } from '@/ui/navigation/nav';
import { showToast } from '@/ui/overlays/Toast';

import { preflightProblem, readSaveOutcome } from './saving';
import { createRequest, draftTotals, rateOf } from '../drafts/draft';
import {
  deleteProformaDraft,
  fingerprint,
  saveProformaDraft,
  type ProformaDraft,
} from '../drafts/store';

export const SAVED_ON_DEVICE = 'Saved as a draft on this device';

/** A draft reopened from the list has its first preview below it, which must not save it again. */
const accepted = createEmitter<[draftId: string, text: string]>();

export function useSaveProforma(draft: ProformaPreviewDraft) {
  const nav = useNav();
  const [deviceDraft, setDeviceDraft] = useState<ProformaDraft | null>(null);
  /** Set once the register or the server's queue has the proforma. */
  const [acceptedText, setAcceptedText] = useState('');
  const closed = useRef(false);

  const request = createRequest(draft);
  const total = draftTotals(draft).total * rateOf(draft);
  const draftId = fingerprint(request, { total });

  useEffect(() => {
    closed.current = false;
    const unsubscribe = accepted.subscribe((id, text) => {
      if (id !== draftId) return;
      setDeviceDraft(null);
      setAcceptedText(text);
    });
    return () => {
      closed.current = true;
      unsubscribe();
    };
  }, [draftId]);

  async function keepOnDevice(reason: string) {
    const stored = await saveProformaDraft(request, {
      reason,
      customer: draft.customer_name,
      total,
      currency: draft.symbol,
      preview: draft,
    });
    setDeviceDraft(stored);
    if (!stored) throw new Failure(reason);
    if (closed.current) showToast(SAVED_ON_DEVICE);
  }

  async function sendToRegister() {
    const outcome = readSaveOutcome(await api.hvGoldlabProformaCreate(request));
    if (outcome.kind === 'failed') throw new Failure(outcome.message);
    const text = outcome.kind === 'queued' ? outcome.message : 'Saved to GoldLab.';
    void deleteProformaDraft(draftId);
    accepted.emit(draftId, text);
    draft.onSaved?.();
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

  const { run, busy, error } = useWrite(async () => {
    const problem = preflightProblem(await api.hvPreflight());
    await (problem ? keepOnDevice(problem) : sendToRegister());
  });

  return { save: run, saving: busy, error, deviceDraft, acceptedText };
}
