/*
 * Gives a screen the state of saving one proforma draft and the function that saves it. The draft
 * is turned into a request on each render, and its id looks up the status and the stored copy in
 * the shared `proformas` store. Once a save settles, the hook opens the invoice, shows a toast, or
 * leaves the news to the screen, depending on the outcome and on whether the screen is still
 * visible.
 */
import { useEffect, useRef, useState } from 'react';

import { sameUser } from '@/context/session/session';
import { useStore } from '@/lib/store';
import type { ProformaPreviewDraft } from '@/screens/staffPieces';
import { alertUnconfirmed } from '@/ui/data/unconfirmed';
import { useWrite } from '@/ui/data/useWrite';
import { useIsFocused, useNav } from '@/ui/navigation/nav';
import { showToast } from '@/ui/overlays/Toast';

import { registerRequest, saveProforma } from './saving';
import { MAYBE_SAVED, saveStatusOf } from '../drafts/saveStatus';
import { listProformaDrafts, proformas } from '../drafts/store';

export const SAVED_ON_DEVICE = 'Saved as a draft on this device';

export function useSaveProforma(draft: ProformaPreviewDraft) {
  const nav = useNav();
  // Set once at the first render, so it marks the start of this visit and separates drafts stored
  // now from older ones.
  const [openedAt] = useState(Date.now);
  useEffect(() => void listProformaDrafts(), []);
  const visible = useIsFocused();
  const isVisible = useRef(visible);
  // The cleanup also runs on unmount, so a save that ends after the screen has gone takes the
  // toast path instead of replacing another screen.
  useEffect(() => {
    isVisible.current = visible;
    return () => void (isVisible.current = false);
  }, [visible]);

  const known = useStore(proformas);
  const request = registerRequest(draft);
  const status = saveStatusOf(request, openedAt, known);
  const stored = known.drafts.find(({ id }) => id === request.id);

  const sendDraft = async () => {
    // Must be taken before the await, to compare the user at the start with the one at the end.
    const isSameUser = sameUser();
    const outcome = await saveProforma(draft);
    if (!isSameUser()) return; // Shows nothing of it to the next user.
    if (!isVisible.current) {
      if (outcome.kind === 'unanswered') alertUnconfirmed(MAYBE_SAVED);
      else if (outcome.kind === 'kept') showToast(SAVED_ON_DEVICE);
      else showToast(outcome.message, { success: true });
      return;
    }
    if (outcome.kind === 'unanswered' || outcome.kind === 'kept') return; // The screen says so.
    const { id } = outcome;
    // A queued proforma may come without an id, and then there is no invoice to open.
    if (id === null) return;
    nav?.replace(
      'ProformaInvoice',
      outcome.kind === 'queued'
        ? { id, source: 'goldlab', number: String(id), offlineDraft: true }
        : { id, source: 'goldlab', number: outcome.number, saved: true },
    );
  };
  const { run, error } = useWrite(sendDraft, { visible });

  // The times are compared as text, so `savedAt` must have the same form as `toISOString` gives.
  const isKept =
    status.state === 'draft' && !!stored && stored.savedAt >= new Date(openedAt).toISOString();
  return {
    ...status,
    save: run,
    error,
    isOnDevice: !!stored,
    /** Why the proforma was stored on the device instead, if that happened in this visit. */
    keptBecause: isKept ? stored.reason : null,
  };
}
