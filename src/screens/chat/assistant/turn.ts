/*
 * Turns loosely typed server data into `AssistantTurn` objects and cuts from a history what is
 * already on screen. Fresh answers and loaded messages both go through `turnOf`, so they have the
 * same shape and `withoutOverlap` can compare them by role and text.
 */
import { joined } from '@/lib/text';
import { readShopPrice } from '@/net/piece';
import {
  asFlag,
  asId,
  asList,
  asRecord,
  asText,
  firstText,
  type Fields,
  type Id,
} from '@/net/reading';

export interface AssistantTurn {
  role: 'user' | 'assistant';
  text: string;
  products: SuggestedProduct[];
  quotation: { id: Id | null; invno: string } | null;
  /** "HH:MM", in the sheet only. */
  at?: string;
}

export type SuggestedProduct = ReturnType<typeof readProduct>;

function readProduct(value: unknown) {
  const fields = asRecord(value);
  const details = joined(
    firstText(fields, 'category_name', 'category'),
    firstText(fields, 'gold_karat', 'karat'),
  );
  // `||` passes over an id of 0 or '', so with `id: 0` and `product_id: 7` the 7 is read.
  return {
    id: asId(fields.id || fields.product_id || fields.stock_id || null),
    title: firstText(fields, 'name', 'item_code') || 'View',
    details: details || 'Tap to view',
    thumbnail: asText(fields.thumbnail),
    ...readShopPrice(fields),
    is_best: asFlag(fields.is_best),
  };
}

/** A turn with the products and the quotation of a response. */
export function turnOf(
  role: AssistantTurn['role'],
  text: string,
  response: Fields = {},
): AssistantTurn {
  // `response.quotation` may be missing; the check on the next line, not these fields, decides
  // whether the turn has one.
  const { id, invno } = asRecord(response.quotation);
  const quotation = response.quotation ? { id: asId(id), invno: asText(invno) } : null;
  return { role, text, products: asList(response.products, readProduct), quotation };
}

/**
 * Any role but 'user' counts as the assistant's. Quotations are not read from messages.
 */
export const readHistory = (messages: unknown) =>
  asList(messages, asRecord).map(({ role, text, products }) =>
    turnOf(role === 'user' ? 'user' : 'assistant', asText(text), { products }),
  );

/** Removes the turns at the end of the history that `recent` starts with. */
export function withoutOverlap(history: AssistantTurn[], recent: readonly AssistantTurn[]) {
  // Tries the longest overlap first: a history A, B, C, D with `recent` C, D matches at 2 and
  // leaves A, B. Starting at 1 would leave a copy behind when the same question was asked twice.
  // The loop stops before 0 because `slice(-0)` takes the whole array.
  for (let count = Math.min(history.length, recent.length); count > 0; count--) {
    const repeats = history
      .slice(-count)
      .every(
        ({ role, text }, index) => role === recent[index]?.role && text === recent[index].text,
      );
    if (repeats) return history.slice(0, -count);
  }
  return history;
}
