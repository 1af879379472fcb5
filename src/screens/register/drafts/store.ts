/** Proformas that the register couldn't take. They belong to the device and survive sign-out. */
import { asList, asNumber, asRecord, asText } from '@/net/reading';
import { deviceStorage } from '@/platform/deviceStorage';
import type { ProformaPreviewDraft } from '@/screens/scanning';

import { readPreviewDraft } from './draft';

const MAX_DRAFTS = 40;

export interface ProformaDraft {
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
}

type DraftOptions = Partial<Omit<ProformaDraft, 'savedAt' | 'payload'>>;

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
  };
}

/** The same for the same customer, date, total and lines, so that saving twice keeps one draft. */
export function fingerprint(payload: object, { total = 0 }: DraftOptions = {}): string {
  const { cliente_id, data, righe } = asRecord(payload);
  const lines = asList(righe, asRecord).map((line) =>
    [line.oggetto_id ?? line.id, line.qta ?? line.qty ?? 1, line.prezzo ?? line.price].join(':'),
  );
  const parts = [cliente_id, data, Math.round(total * 100), lines.join('|')];
  return `draft_${parts.join('~')}`.replace(/\s/g, '');
}

const without = (stored: unknown[], id: string) =>
  stored.filter((entry) => asText(asRecord(entry).id) !== id);

/** Newest first; empty when the store can't be read. */
export const listProformaDrafts = async (): Promise<ProformaDraft[]> =>
  asList(await deviceStorage.proformaDrafts.read(), readDraft);

/** Puts the draft on top, in place of one with the same id. Null when it couldn't be stored. */
export async function saveProformaDraft(payload: object, options: DraftOptions = {}) {
  const draft: ProformaDraft = {
    id: options.id || fingerprint(payload, options),
    savedAt: new Date().toISOString(),
    reason: options.reason ?? '',
    customer: options.customer ?? '',
    total: options.total ?? 0,
    currency: options.currency || '€',
    lines: options.lines || asList(asRecord(payload).righe).length,
    payload,
    preview: options.preview ?? null,
  };
  const stored = await deviceStorage.proformaDrafts.update((drafts) =>
    [draft, ...without(drafts, draft.id)].slice(0, MAX_DRAFTS),
  );
  return stored && draft;
}

export async function deleteProformaDraft(id: string): Promise<void> {
  await deviceStorage.proformaDrafts.update((drafts) => without(drafts, id).slice(0, MAX_DRAFTS));
}
