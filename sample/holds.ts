import { localDay } from './care/time';
import type { Customer } from './data/people';
import { pieceOfId } from './data/pieces';
import type { ShopState } from './state';

export interface Hold {
  id: number;
  customer: number;
  piece: number;
  hours: number;
  /** When the piece is free again. */
  until: number;
  confirmed: boolean;
  released: boolean;
}

const HOUR = 3_600_000;
/** How long it takes until a hold is confirmed, in ms. */
const CONFIRMING = 20_000;

export const isActive = (hold: Hold, now: number) => !hold.released && hold.until > now;

/** The hold that keeps a piece from others, if there is one. */
export const holdOn = (shop: ShopState, piece: number) =>
  shop.holds.find((hold) => hold.piece === piece && isActive(hold, shop.now()));

/** A firm's logins share its holds. */
export function isHolder(shop: ShopState, { id, trade }: Customer, { customer }: Hold) {
  const holder = shop.customers.find((one) => one.id === customer);
  return id === customer || (!!trade && holder?.trade?.business === trade.business);
}

export function hold(shop: ShopState, customer: number, piece: number, hours: number) {
  const placed: Hold = {
    id: shop.newId(),
    customer,
    piece,
    hours,
    until: shop.now() + hours * HOUR,
    confirmed: false,
    released: false,
  };
  shop.holds.push(placed);
  shop.after(CONFIRMING, () => {
    placed.confirmed = true;
    shop.emit(customer, 'customer:status', { kind: 'hold', stock_id: piece });
  });
  return placed;
}

const statusOf = (one: Hold, now: number) => {
  if (one.released) return 'Released';
  if (one.until <= now) return 'Expired';
  return one.confirmed ? 'Held for you' : 'Requested';
};

/** "2026-01-31 09:30 GMT+0530": the app counts the hours, and may be in another time zone. */
const localTimeWithZone = (at: number) =>
  `${localDay(at)} ${new Date(at).toTimeString().replace(/:\d\d (GMT\S+).*/, ' $1')}`;

/** A hold as the portal lists it. */
export const holdRecord = (shop: ShopState, one: Hold) => ({
  id: one.id,
  stock_id: one.piece,
  code: pieceOfId(one.piece)?.design.code,
  status: statusOf(one, shop.now()),
  hours: one.hours,
  until: localTimeWithZone(one.until),
});
