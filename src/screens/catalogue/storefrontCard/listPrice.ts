import { asNumber, type Fields } from '@/net/reading';

/** A storefront piece's price in the store's base currency; 0 when it has none. */
export const listPrice = (piece: Fields) => asNumber(piece.price ?? piece.pricecode);
