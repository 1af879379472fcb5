/** A proforma that is not in the register yet: its parsing, its amounts and its request. */
import { asId, asList, asNumber, asRecord, asText, type Id } from '@/net/reading';
import {
  registerAmount,
  type ProformaPreviewDraft,
  type ProformaPreviewItem,
  type RegisterLine,
} from '@/screens/staffPieces';

function readItem(value: unknown, place: number): ProformaPreviewItem {
  const item = asRecord(value);
  return {
    id: asId(item.id) ?? place,
    name: asText(item.name),
    code: asText(item.code),
    qty: asNumber(item.qty) || 1,
    price: asNumber(item.price),
    discount: asNumber(item.discount),
    weight: item.weight == null ? undefined : asNumber(item.weight, '' as const),
    thumbnail: asText(item.thumbnail),
    formula: asText(item.formula),
  };
}

const asFunction = <F>(value: unknown) => (typeof value === 'function' ? (value as F) : undefined);

export function readPreviewDraft(value: unknown): ProformaPreviewDraft {
  const draft = asRecord(value);
  return {
    cliente_id: asId(draft.cliente_id) ?? '',
    valuta: asText(draft.valuta),
    cambio: asNumber(draft.cambio, 1),
    symbol: asText(draft.symbol) || '€',
    customer_name: asText(draft.customer_name),
    customer_phone: asText(draft.customer_phone),
    customer_email: asText(draft.customer_email),
    data: asText(draft.data),
    memo: asText(draft.memo),
    note: asText(draft.note),
    sconto_perc: asNumber(draft.sconto_perc),
    formula_label: asText(draft.formula_label),
    // The register's own records, which go back to it as they are.
    righe: asList(draft.righe, asRecord) as RegisterLine[],
    items: asList(draft.items).map(readItem),
    onSaved: asFunction<ProformaPreviewDraft['onSaved']>(draft.onSaved),
    onSaving: asFunction<ProformaPreviewDraft['onSaving']>(draft.onSaving),
  };
}

export const rateOf = ({ cambio }: ProformaPreviewDraft) => (cambio > 0 ? cambio : 1);

/** Converts an amount from the register's default currency to the document's: "$ 1,100.00". */
export const draftAmount = (draft: ProformaPreviewDraft, amount: number) =>
  registerAmount(amount * rateOf(draft), draft.symbol);

/** "EUR", or with a rate "USD · 1.1". */
export function currencyLabel(draft: ProformaPreviewDraft) {
  const rate = rateOf(draft);
  return (draft.valuta || 'EUR') + (rate === 1 ? '' : ` · ${rate}`);
}

/** "2 × ", or nothing for a single piece. */
export const quantityPrefix = ({ qty }: ProformaPreviewItem) => (qty === 1 ? '' : `${qty} × `);

const less = (amount: number, percent: number) => amount * (1 - percent / 100);
export const sum = (amounts: number[]) => amounts.reduce((total, amount) => total + amount, 0);

export const lineGross = (item: ProformaPreviewItem) => item.price * item.qty;
export const lineNet = (item: ProformaPreviewItem) => less(lineGross(item), item.discount);

/** In the register's default currency. `net` is after the line discounts, `total` after all. */
export function draftTotals({ items, sconto_perc }: ProformaPreviewDraft) {
  const net = sum(items.map(lineNet));
  return { gross: sum(items.map(lineGross)), net, total: less(net, sconto_perc) };
}

interface ProformaCreateRequest {
  cliente_id?: Id;
  data?: string;
  note: string;
  sconto_perc: number;
  valuta?: string;
  cambio?: number;
  righe: RegisterLine[];
}

/** Sends the prices in the default currency, with the rate: the register converts them. */
export const createRequest = (draft: ProformaPreviewDraft): ProformaCreateRequest => ({
  cliente_id: draft.cliente_id === '' ? undefined : draft.cliente_id,
  data: draft.data || undefined,
  note: draft.note,
  sconto_perc: draft.sconto_perc,
  valuta: draft.valuta || undefined,
  cambio: draft.cambio === 0 || draft.cambio === 1 ? undefined : draft.cambio,
  righe: draft.righe,
});

export const linesOf = (payload: unknown) => asList(asRecord(payload).righe, asRecord);

/** An id made of customer, date, total and lines, so that saving the same twice keeps one draft. */
export function fingerprint(payload: object, { total = 0 }: { total?: number } = {}): string {
  const { cliente_id, data } = asRecord(payload);
  const lines = linesOf(payload).map((line) =>
    [line.oggetto_id ?? line.id, line.qta ?? line.qty ?? 1, line.prezzo ?? line.price].join(':'),
  );
  const parts = [cliente_id, data, Math.round(total * 100), lines.join('|')];
  return `draft_${parts.join('~')}`.replace(/\s/g, '');
}

/** Whether two requests are for the same customer and have a piece in common. */
export function overlap(one: unknown, other: unknown): boolean {
  const customerOf = (payload: unknown) => asText(asRecord(payload).cliente_id);
  if (customerOf(one) !== customerOf(other)) return false;
  const piecesOf = (payload: unknown) =>
    linesOf(payload).flatMap(({ oggetto_id }) => asId(oggetto_id)?.toString() ?? []);
  const pieces = new Set(piecesOf(one));
  return piecesOf(other).some((piece) => pieces.has(piece));
}
