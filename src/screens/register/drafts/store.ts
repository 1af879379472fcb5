/**
 * Where each proforma of this device stands with the register, which must not number the same
 * pieces twice. Drafts belong to the device and survive sign-out.
 */
import { userHash, type SavedRecord } from '@/context/access/savedRecords';
import { createStore } from '@/lib/store';
import { asList, asNumber, asRecord, asText } from '@/net/reading';
import { deviceStorage } from '@/platform/deviceStorage';
import type { ProformaPreviewDraft } from '@/screens/staffPieces';

import { fingerprint, linesOf, overlap, readPreviewDraft } from './draft';

/** How an earlier version marked a doubtful draft. */
const OLD_DOUBT = 'No answer came back, so the proforma may have been saved.';

export interface ProformaDraft extends SavedRecord {
  id: string;
  /** ISO 8601, in UTC. */
  savedAt: string;
  /** Why the register didn't take it. */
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
  /** It was sent, and no answer has come: the register may have it. */
  doubtful?: boolean;
  /** The register has some of its pieces in another proforma, saved after this draft. */
  overlaps?: boolean;
}

type DraftOptions = Partial<
  Pick<ProformaDraft, 'id' | 'reason' | 'customer' | 'total' | 'currency' | 'lines' | 'preview'>
>;

/** A save of this session that is on its way or has succeeded. */
interface Save {
  id: string;
  payload: object;
  /** Null while it is on its way. */
  savedAt: number | null;
  /** What the register, or the server's queue, made of it. */
  text: string;
}

export interface Proformas {
  /** What is on the device, newest first. */
  drafts: readonly ProformaDraft[];
  saves: readonly Save[];
}

export const proformas = createStore<Proformas>({ drafts: [], saves: [] });

/** The counter's callbacks by draft id; a stored draft has lost its own. */
const counterCallbacks = new Map<string, () => void>();

function readDraft(value: unknown): ProformaDraft | null {
  const draft = asRecord(value);
  if (!asText(draft.id)) return null;
  const reason = asText(draft.reason);
  return {
    id: asText(draft.id),
    savedAt: asText(draft.savedAt),
    reason,
    customer: asText(draft.customer),
    total: asNumber(draft.total),
    currency: asText(draft.currency) || '€',
    lines: asNumber(draft.lines),
    payload: asRecord(draft.payload),
    preview: draft.preview ? readPreviewDraft(draft.preview) : null,
    doubtful: draft.doubtful === true || reason.startsWith(OLD_DOUBT),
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
  savedBy: userHash(),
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
 * Marks a proforma as doubtful before it is sent, so that closing the app can't hide that it was.
 * Returns how to take that back.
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

/** The register or the server's queue has the proforma: tells its previews and the counter. */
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
