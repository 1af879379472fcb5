/**
 * Attempts to save a proforma, by its fingerprint. They outlive the preview that made them: the
 * same proforma can be opened again, from the counter or the list, and must get only one number.
 */
import { createEmitter } from '@/lib/emitter';
import { createStore, useStoreSlice } from '@/lib/store';

interface Attempt {
  isSaving?: boolean;
  /** A request got no response, so the register may have the proforma already. */
  maybeSaved?: boolean;
  /** The counter's callback, which a stored draft has lost. */
  onSaved?: () => void;
}

const NONE: Attempt = {};
const attempts = createStore<Readonly<Record<string, Attempt>>>({});

export const attemptOf = (draftId: string) => attempts.get()[draftId] ?? NONE;

export const useAttempt = (draftId: string) =>
  useStoreSlice(attempts, (all) => all[draftId] ?? NONE);

export const updateAttempt = (draftId: string, change: Attempt) =>
  attempts.patch({ [draftId]: { ...attemptOf(draftId), ...change } });

const accepted = createEmitter<[draftId: string, text: string]>();
export const onAccepted = accepted.subscribe;

/** The register or the server's queue has the proforma: notifies its previews and the counter. */
export function accept(draftId: string, text: string) {
  const { onSaved } = attemptOf(draftId);
  updateAttempt(draftId, { maybeSaved: false, onSaved: undefined });
  accepted.emit(draftId, text);
  onSaved?.();
}
