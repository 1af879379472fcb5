import type { Query } from '@/net/path';
import { readShopPiece } from '@/net/piece';
import { asList, asRecord, asText, firstFilled, firstText } from '@/net/reading';
import { Failure } from '@/ui/data/unwrap';

import { distinctPieces } from '../grid/distinct';

export const LOAD_FAILED = 'Products could not be loaded. Retry to update the catalogue.';

export const readPieces = (items: unknown) => distinctPieces(asList(items, readShopPiece));

/** The response is the list itself, or a record that holds it. */
export function readProducts(response: unknown) {
  const record = asRecord(response);
  const list = Array.isArray(response)
    ? response
    : record.success && firstFilled(record, 'products', 'data');
  if (!Array.isArray(list)) throw new Failure(firstText(record, 'message') || LOAD_FAILED);
  if (list.length && !list.some((item) => asRecord(item) === item)) throw new Failure(LOAD_FAILED);
  return readPieces(list);
}

/** Null unless the route param is a record. Names that could add to the URL are dropped. */
export function readQuery(param: unknown): Query | null {
  const record = asRecord(param);
  if (record !== param) return null;
  const textOf = (value: unknown) =>
    typeof value === 'boolean' ? String(value) : asList([value].flat(), asText).join();
  return Object.fromEntries(
    Object.entries(record)
      .filter(([name]) => /^[\w.-]+$/.test(name))
      .map(([name, value]) => [name, textOf(value)]),
  );
}
