/** Parses the lists that the requests screen shows beside its form. */
import { joined } from '@/lib/text';
import { asList, asNumber, asRecord, asText, type Fields } from '@/net/reading';

import { readEnquiries } from '../enquiries/enquiries';

/** The documents screen lists quotations and purchase orders. */
export const readRequests = (response: Fields) =>
  readEnquiries(response).filter(({ kind }) => kind !== 'quotation' && kind !== 'purchase_order');

/**
 * A hold without a code is titled by its stock id, as in `#7`. The status is passed on as text,
 * because `HOLD_TINTS` looks up its colour by the exact wording.
 */
export const readHolds = ({ holds }: Fields) =>
  asList(holds, (value) => {
    const { code, stock_id, status, hours, until } = asRecord(value);
    return {
      title: asText(code) || `#${asText(stock_id)}`,
      term: `${asText(hours)} h · until ${asText(until)}`,
      status: asText(status),
    };
  });
export type HoldRow = ReturnType<typeof readHolds>[number];

/**
 * Each pair is an option of the re-order form: the value, then its label. A quantity of 5 adds `5
 * pcs`. The first 20 are kept, in the order received.
 */
export const readOrderOptions = ({ orders }: Fields) =>
  asList(orders, (value) => {
    const { no, date, qty } = asRecord(value);
    return [asText(no), joined(asText(no), asText(date), !!qty && `${asNumber(qty)} pcs`)] as const;
  }).slice(0, 20);
