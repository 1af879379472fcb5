/*
 * Shows a customer the pieces that staff chose for them and records how the customer responds.
 * Each pick moves from sent to opened, and may then get an action. The routes change the stored
 * picks directly, so the next listing shows the new state. Whether a piece can still be had is
 * worked out at each request from the shop's sold pieces.
 */
import type { FastifyInstance } from 'fastify';

import { DAY } from '../book/book';
import type { Customer } from '../data/people';
import { allPieces, type Piece } from '../data/pieces';
import { pieceRecord, shopPrice } from '../records';
import { refuse, storefront, text } from '../router';
import { shopData, type ShopState } from '../state';

/**
 * The opened and action fields stay undefined until the customer gets that far, and action and
 * action_at are set together. The note and the sender may be empty.
 */
interface StaffPick {
  id: number;
  customer: number;
  from: string;
  note: string;
  /** Undefined if the piece was withdrawn. */
  piece?: Piece;
  sent_at: string;
  opened_at?: string;
  action?: string;
  action_at?: string;
}

/**
 * The keys are also the list of permitted actions, so adding an entry here is enough to allow a
 * new one.
 */
const REPLIES: Record<string, string> = {
  hold: 'We will set it aside and confirm shortly.',
  quote: 'Your quotation is on its way.',
  order: 'Thank you. We will confirm your order today.',
};

const picksOf = shopData((shop): StaffPick[] => {
  // Fractions work too: 0.1 puts the pick a tenth of a day back.
  const ago = (days: number) => new Date(shop.now() - days * DAY).toISOString();
  // Takes the first piece of the category that has photos and is not reserved, or undefined if
  // there is none. The same category gives the same piece, so picks 703 and 705 share one ring.
  const one = (category: string) =>
    allPieces().find(
      (piece) => piece.design.category === category && piece.photos && !piece.reserved,
    );
  const from = 'Ritu Kapoor';
  return [
    {
      id: 701,
      customer: 101,
      from,
      piece: one('Necklace Sets'),
      sent_at: ago(0.1),
      note: 'Just out of the workshop, and made for your bridal window.',
    },
    {
      id: 702,
      customer: 101,
      from: 'Vikram Shah',
      piece: one('Bracelets'),
      sent_at: ago(1),
      note: 'You sold three of its sisters last season.',
    },
    {
      id: 703,
      customer: 101,
      from,
      piece: one('Rings'),
      note: '',
      sent_at: ago(6),
      opened_at: ago(5),
      action: 'quote',
      action_at: ago(5),
    },
    {
      id: 704,
      customer: 101,
      from: '',
      sent_at: ago(19),
      opened_at: ago(18),
      note: 'The last of the Monsoon drops.',
    },
    {
      id: 705,
      customer: 102,
      from,
      piece: one('Rings'),
      sent_at: ago(2),
      note: 'For the anniversary you mentioned.',
    },
  ];
});

/** Pieces that staff picked for one customer. */
export function forYou(shop: ShopState, app: FastifyInstance) {
  const own = storefront(shop, app);
  // Filtering gives a new array of the same objects, which is why setting a field on a result
  // changes the stored pick.
  const picksFor = (user: Customer) => picksOf(shop).filter(({ customer }) => customer === user.id);
  // A withdrawn piece counts as out of stock, like a sold one.
  const isInStock = (piece?: Piece) => !!piece && !shop.sold.has(piece.id);
  const now = () => new Date(shop.now()).toISOString();

  // The internal piece is taken out of each pick and replaced by a product record with this
  // customer's price. A pick without a piece stays in the list, with no product and in_stock
  // false. The unseen count covers picks that were never opened.
  own.get('/foryou', ({ user }) => ({
    items: picksFor(user).map(({ piece, ...pick }) => ({
      ...pick,
      product: piece && {
        ...pieceRecord(piece),
        price: shopPrice(piece, user),
      },
      in_stock: isInStock(piece),
    })),
    unseen: picksFor(user).filter(({ opened_at }) => !opened_at).length,
  }));
  own.post('/foryou/opened', ({ user }) => {
    // Sets the time only where there is none, so opening the page again keeps the first time.
    for (const pick of picksFor(user)) pick.opened_at ??= now();
  });
  own.post('/foryou/:id/action', ({ user, params, body }) => {
    const pick = picksFor(user).find(({ id }) => String(id) === params.id);
    if (!pick) refuse('There is no such pick.', 404);
    // Checked at the moment of the reply, because the piece may have been sold since the customer
    // loaded the list.
    if (!isInStock(pick.piece)) refuse('This piece has just been sold.', 409);
    const action = text(body.action);
    // Tests own keys only, since a plain lookup would also accept inherited names such as
    // toString.
    if (!Object.hasOwn(REPLIES, action)) refuse('Please choose a hold, a quotation or an order.');
    // All refusals come before this, so a rejected reply leaves the pick as it was. A second
    // action replaces the first, along with its time.
    Object.assign(pick, { action, action_at: now() });
    return { message: REPLIES[action] };
  });
}
