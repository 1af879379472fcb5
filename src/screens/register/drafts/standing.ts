import { unconfirmed } from '@/ui/data/unconfirmed';

import { overlap } from './draft';
import type { Proformas } from './store';

export const MAYBE_SAVED = unconfirmed('the proforma', 'saved', 'at the Proforma list');
export const NOT_NUMBERED = 'Not yet saved — no number has been taken from the series.';
const PIECES_MAYBE_SAVED =
  'Some of these pieces may have been saved in another proforma. Look at the Proforma list first, before you save this one.';
const PIECES_SAVED =
  'Some of these pieces have just been saved in another proforma. Build this one again without them.';

/** A preview may still be opening, with pieces from before, when another save succeeds. */
const OPENING_MS = 1000;

export interface Standing {
  /** `overtaken`: a proforma with some of the same pieces was saved in the meantime. */
  state: 'draft' | 'sending' | 'doubtful' | 'saved' | 'overtaken';
  text: string;
}

/** Whether it is certain that the register has never seen it. */
export const isUnsent = ({ state }: Standing) => state === 'draft' || state === 'overtaken';

/**
 * How a proforma stands with the register, given the others for the same customer that have a piece
 * in common. What was saved before this one was opened doesn't count: staff may want it again.
 */
export function standingOf(
  { id, payload }: { id: string; payload: object },
  openedAt: number,
  { drafts, saves }: Proformas,
): Standing {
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
