/** Builds the storefront's generate request and the register's proforma draft. */
import { joined } from '@/lib/text';
import { asId, type Id } from '@/net/reading';
import type { api } from '@/net/storefront';
import { formulaLabel } from '@/net/storefront/formulas';
import {
  copiesOf,
  TAX_PERCENT,
  type Lines,
  type ProformaPreviewDraft,
  type RegisterLine,
} from '@/screens/staffPieces';

import type { ExhibitionCustomer } from '../customers/customer';
import { breakdownOf, type Prices } from '../pricing/prices';
import { rateOf, symbolOf, type PricingState } from '../pricing/pricingStore';
import type { CounterItem } from '../selection/selectionStore';

export type DocType = 'quotation' | 'proforma' | 'po';
export type DocStatus = 'draft' | 'sent';
/**
 * Taken from the API function itself, so a change to its parameter shows up here as a type error.
 */
export type ExhibitionGenerateRequest = Parameters<typeof api.exhibitionGenerate>[0];

/**
 * A snapshot taken when the document is requested. The generation store compares `customer` by
 * identity with the picked one, so keep the same object and don't copy it.
 */
export interface Order {
  customer: ExhibitionCustomer;
  /** Their `price` is the document's. */
  pieces: readonly CounterItem[];
  lines: Lines;
  notes: string;
  /**
   * Goes into the register's draft only; the storefront's request leaves it out.
   */
  memo: string;
}

/** In percent. The counter has no control for it. */
const OVERALL_DISCOUNT = 0;

/**
 * The price stays undiscounted and for one copy, with `qty` and `discount` beside it for the
 * receiver to apply.
 */
const lineOf = (piece: CounterItem, lines: Lines) => ({
  id: piece.id,
  name: piece.name,
  code: piece.item_code,
  price: piece.price,
  qty: copiesOf(piece, lines),
  discount: lines[piece.id]?.discount ?? 0,
});

export function generateRequest(
  { customer, pieces, lines, notes }: Order,
  type: DocType,
  status: DocStatus,
): ExhibitionGenerateRequest {
  // A customer with `hv` set is sent with id 0 and identified by name, phone and email; without
  // it, an id of 12 goes out as 12.
  return {
    type,
    status,
    customer_id: customer.hv ? 0 : customer.id,
    customer_name: customer.name,
    customer_phone: customer.phone,
    customer_email: customer.email,
    discount: OVERALL_DISCOUNT,
    tax_percent: TAX_PERCENT,
    notes,
    items: pieces.map((piece) => ({
      ...lineOf(piece, lines),
      remarks: lines[piece.id]?.remarks ?? '',
    })),
  };
}

/**
 * The order of the spreads matters, as later fields replace those of the piece's own `riga`. Piece
 * 57 without a `riga`, at price 120 and discount 5, gives quantita 1, oggetto_id 57, prezzo 120
 * and sconto_perc 5. A discount of 0 adds no field, so one already in the `riga` stays.
 */
export function buildRiga(piece: CounterItem, discount = 0): RegisterLine {
  return {
    ...(piece.riga ?? { quantita: 1 }),
    oggetto_id: asId(piece.riga?.oggetto_id) ?? piece.id,
    // The record of a piece found under a formula can hold that formula's price, so 0 replaces it.
    ...((piece.price !== 0 || piece.pricedBy !== undefined) && { prezzo: piece.price }),
    ...(discount !== 0 && { sconto_perc: discount }),
  };
}

interface DraftDetails {
  cliente_id: Id;
  date: string;
  prices: Prices;
  pricing: Pick<PricingState, 'currency' | 'typedRate'>;
}

/**
 * Three copies of a piece become three entries in `righe` but a single one in `items`, with `qty`
 * 3. `cliente_id` comes from the caller, which has checked that the customer has one.
 */
export function proformaDraft(
  { customer, pieces, lines, notes, memo }: Order,
  { cliente_id, date, prices, pricing }: DraftDetails,
): ProformaPreviewDraft {
  const { formula } = prices;
  const { currency, typedRate } = pricing;
  return {
    cliente_id,
    valuta: currency?.codice ?? '',
    cambio: rateOf(typedRate),
    symbol: symbolOf(currency),
    customer_name: customer.name,
    customer_phone: customer.phone,
    customer_email: customer.email,
    data: date,
    memo,
    note: joined(
      memo && `Memo No. ${memo}`,
      date && `Date ${date}`,
      customer.code && `Customer ${customer.code}`,
      notes,
    ),
    sconto_perc: OVERALL_DISCOUNT,
    formula_label: formula ? formulaLabel(formula) : '',
    // The register takes one line for each copy.
    righe: pieces.flatMap((piece) =>
      Array.from({ length: copiesOf(piece, lines) }, () =>
        buildRiga(piece, lines[piece.id]?.discount),
      ),
    ),
    items: pieces.map((piece) => ({
      ...lineOf(piece, lines),
      weight: piece.gross_wt || '',
      thumbnail: piece.thumbnail,
      formula: joined(breakdownOf(piece, prices)?.formula, breakdownOf(piece, prices)?.espressione),
    })),
  };
}
