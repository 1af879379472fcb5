import { unconfirmed } from '@/ui/data/unconfirmed';

import { overlap } from './draft';
import type { Proformas } from './store';

export const MAYBE_SAVED = unconfirmed('the proforma', 'saved', 'at the Proforma list');
export const NOT_NUMBERED = 'Not yet saved — no number has been taken from the series.';
const PIECES_MAYBE_SAVED =
  'Some of these pieces may have been saved in another proforma. Look at the Proforma list first, before you save this one.';
const PIECES_SAVED =
  'Some of these pieces have just been saved in another proforma. Build this one again without them.';

/** A preview that was opened this shortly before a save still shows the pieces from before it. */
const OPENING_MS = 1000;

export interface SaveStatus {
  /** `overtaken`: another proforma with some of the same pieces was saved since this one opened. */
  state: 'draft' | 'sending' | 'doubtful' | 'saved' | 'overtaken';
  text: string;
}

/** Whether the register certainly doesn't have it. */
export const isUnsent = ({ state }: SaveStatus) => state === 'draft' || state === 'overtaken';

/**
 * Whether a proforma is unsaved, being saved or saved. Others of the same customer with a piece in
 * common count too, unless they were saved before this one was opened.
 */
export function saveStatusOf(
  { id, payload }: { id: string; payload: object },
  openedAt: number,
  { drafts, saves }: Proformas,
): SaveStatus {
  const related = saves.filter((save) => save.id === id || overlap(save.payload, payload));
  if (related.some(({ savedAt }) => savedAt === null)) return { state: 'sending', text: '' };

  const saved = related.filter(({ savedAt }) => Number(savedAt) > openedAt - OPENING_MS);
  const ownSave = saved.find((save) => save.id === id);
  if (ownSave) return { state: 'saved', text: ownSave.text };
  if (saved.length) return { state: 'overtaken', text: PIECES_SAVED };

  const stored = drafts.find((draft) => draft.id === id);
  if (stored?.doubtful) return { state: 'doubtful', text: MAYBE_SAVED };
  const isRisky =
    stored?.overlaps || drafts.some((draft) => draft.doubtful && overlap(draft.payload, payload));
  return isRisky ? { state: 'doubtful', text: PIECES_MAYBE_SAVED } : { state: 'draft', text: '' };
}
