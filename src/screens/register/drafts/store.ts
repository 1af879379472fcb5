/**
 * The proforma drafts on this device, which survive sign-out, and this session's saves. They keep
 * the same pieces from being saved to the register twice.
 */
import { userHash, type SavedRecord } from '@/context/access/savedRecords';
import { createStore } from '@/lib/store';
import { asList, asNumber, asRecord, asText } from '@/net/reading';
import { deviceStorage } from '@/platform/deviceStorage';
import type { ProformaPreviewDraft } from '@/screens/staffPieces';

import { fingerprint, linesOf, overlap, readPreviewDraft } from './draft';

export interface ProformaDraft extends SavedRecord {
  id: string;
  /** ISO 8601, in UTC. */
  savedAt: string;
  /** Why it could not be saved to the register. */
  reason: string;
  customer: string;
  /** In the document currency, whose symbol is `currency`. */
  total: number;
  currency: string;
  lines: number;
  /** The request that would have been sent. */
  payload: object;
  /** Null in a draft of an older build. */
  preview: ProformaPreviewDraft | null;
  /** It was sent but got no response, so the register may have it. */
  doubtful?: boolean;
  /** Another proforma with some of its pieces was saved to the register after this draft. */
  overlaps?: boolean;
}

type DraftOptions = Partial<
  Pick<
    ProformaDraft,
    'id' | 'reason' | 'customer' | 'total' | 'currency' | 'lines' | 'preview' | 'savedBy'
  >
>;

/** A save of this session that is pending or has succeeded. */
interface Save {
  id: string;
  payload: object;
  /** Null while it is pending. */
  savedAt: number | null;
  /** The message that reports the success. */
  text: string;
}

export interface Proformas {
  /** Newest first. */
  drafts: readonly ProformaDraft[];
  saves: readonly Save[];
}

export const proformas = createStore<Proformas>({ drafts: [], saves: [] });

/** The drafts' `onSaved` callbacks by draft id, because a stored draft can't hold a function. */
const counterCallbacks = new Map<string, () => void>();

function readDraft(value: unknown): ProformaDraft | null {
  const draft = asRecord(value);
  if (!asText(draft.id)) return null;
  return {
    id: asText(draft.id),
    savedAt: asText(draft.savedAt),
    reason: asText(draft.reason),
    customer: asText(draft.customer),
    total: asNumber(draft.total),
    currency: asText(draft.currency) || '€',
    lines: asNumber(draft.lines),
    payload: asRecord(draft.payload),
    preview: draft.preview ? readPreviewDraft(draft.preview) : null,
    doubtful: draft.doubtful === true,
    overlaps: draft.overlaps === true,
    savedBy: asText(draft.savedBy),
  };
}

const idOf = (entry: unknown) => asText(asRecord(entry).id);
const replace = (stored: unknown[], id: string, entries: unknown[]) =>
  stored.flatMap((entry) => (idOf(entry) === id ? entries : [entry]));
const without = (stored: unknown[], id: string) => replace(stored, id, []);

/** Returns whether the change was stored. */
async function change(edit: (stored: unknown[]) => unknown[]): Promise<boolean> {
  const stored = await deviceStorage.proformaDrafts.update(edit);
  if (stored) proformas.patch({ drafts: asList(stored, readDraft) });
  return stored !== null;
}

/** Newest first; empty when the store can't be read. */
export async function listProformaDrafts(): Promise<readonly ProformaDraft[]> {
  const drafts = asList(await deviceStorage.proformaDrafts.read(), readDraft);
  proformas.patch({ drafts });
  return drafts;
}

const createDraft = (payload: object, options: DraftOptions): ProformaDraft => ({
  id: options.id || fingerprint(payload, options),
  savedAt: new Date().toISOString(),
  reason: options.reason ?? '',
  customer: options.customer ?? '',
  total: options.total ?? 0,
  currency: options.currency || '€',
  lines: options.lines || linesOf(payload).length,
  payload,
  preview: options.preview ?? null,
  savedBy: options.savedBy ?? userHash(),
});

/** Puts the draft on top, in place of one with the same id. Null when it couldn't be stored. */
export async function saveProformaDraft(payload: object, options: DraftOptions = {}) {
  const draft = createDraft(payload, options);
  const isStored = await change((stored) => [draft, ...without(stored, draft.id)]);
  return isStored ? draft : null;
}

export async function deleteProformaDraft(id: string): Promise<void> {
  await change((stored) => without(stored, id));
}

const addSave = (save: Save) => proformas.patch({ saves: [...proformas.get().saves, save] });

export function startSave(id: string, payload: object, onSaved?: () => void) {
  if (onSaved) counterCallbacks.set(id, onSaved);
  addSave({ id, payload, savedAt: null, text: '' });
}

export function endSave(id: string) {
  const { saves } = proformas.get();
  proformas.patch({ saves: saves.filter((save) => save.id !== id || save.savedAt !== null) });
}

/**
 * Stores a proforma as doubtful before it is sent, in case the app is closed before the response.
 * Returns a function that undoes this.
 */
export async function markSent(payload: object, options: DraftOptions) {
  const draft = { ...createDraft(payload, options), doubtful: true };
  let earlier: unknown[] = [];
  await change((stored) => {
    earlier = stored.filter((entry) => idOf(entry) === draft.id);
    return earlier.length ? replace(stored, draft.id, [draft]) : [draft, ...stored];
  });
  return () => change((stored) => replace(stored, draft.id, earlier));
}

/** Call when a save has succeeded or was queued. Updates the open previews and the counter. */
export async function finishSave(id: string, payload: object, text: string) {
  await change((stored) =>
    without(stored, id).map((entry) =>
      overlap(asRecord(entry).payload, payload) ? { ...asRecord(entry), overlaps: true } : entry,
    ),
  );
  addSave({ id, payload, savedAt: Date.now(), text });
  counterCallbacks.get(id)?.();
  counterCallbacks.delete(id);
}
