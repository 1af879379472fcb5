/*
 * Answers a customer's questions with fixed rules over the stock and keeps a conversation for each
 * customer of a shop. A question is tried in turn as one about orders, as a request for a
 * quotation and as a search for pieces. The question and its reply are then appended to the
 * conversation. Pieces stored with a reply let a later "quote for it" refer back to them. Product
 * records and prices are not stored but worked out for the user at each request.
 */
import type { FastifyInstance } from 'fastify';

import { addQuotation, priced } from '../book/entries';
import { bookOf } from '../book/lookup';
import type { Customer } from '../data/people';
import type { Piece } from '../data/pieces';
import { inStock, pieceRecord, shopPrice, tradePrice } from '../records';
import { refuse, storefront, text } from '../router';
import { matches } from '../search';
import { shopData, type ShopState } from '../state';

interface Turn {
  role: 'user' | 'assistant';
  text: string;
  pieces?: Piece[];
  quotation?: { id: number; invno: string };
}
type Answer = Omit<Turn, 'role'>;

const conversationsOf = shopData(() => new Map<number, Turn[]>());

/**
 * Words that say nothing about a piece. The last alternative also drops budget figures such as
 * "50k", which would otherwise be searched for as text.
 */
const FILLER =
  /^(the|and|for|with|you|any|are|can|how|what|show|find|some|have|under|below|best|quot\w*|\d+k?)$/;

/** Pieces that match the question's words and budget, one for each design. */
function findPieces(shop: ShopState, user: Customer, question: string) {
  const stock = inStock(shop).filter(({ photos }) => photos);
  // Words that no piece in stock matches are dropped, so one unknown word does not empty the
  // result. "show ruby rings under 50k" leaves "ruby" and "rings", if the stock has them.
  const words = (question.match(/[\w-]{3,}/g) ?? []).filter(
    (word) => !FILLER.test(word) && stock.some((piece) => matches(piece, word)),
  );
  // Undefined means that the question was no search at all, while an empty array means that
  // nothing matched. The callers answer the two differently.
  if (!words.length && !/gift|anniversary|best|popular|new/.test(question)) return undefined;
  const [, amount, thousands] = /(?:under|below)\D{1,3}([\d,]+)(k)?/.exec(question) ?? [];
  // "under 1,50,000" gives 150000 and "below 50k" gives 50000. Without an amount the budget is
  // unlimited.
  const budget = amount ? Number(amount.replaceAll(',', '')) * (thousands ? 1000 : 1) : Infinity;
  const found = stock.filter(
    (piece) =>
      words.every((word) => matches(piece, word)) && (tradePrice(piece, user) ?? 0) <= budget,
  );
  // The map keeps the place of the first piece of a design but the last piece as its value.
  return [...new Map(found.map((piece) => [piece.design.code, piece])).values()].slice(0, 6);
}

function quote(shop: ShopState, user: Customer, pieces: Piece[] = []): Answer {
  const book = bookOf(shop, user);
  if (!book)
    return {
      text: 'The showroom will gladly quote for it. Open the piece and tap "Quotation".',
    };
  if (!pieces.length) return { text: 'Gladly. Tell me first which pieces you have in mind.' };
  // At most three pieces are quoted, and the quotation is entered in the customer's book.
  const lines = pieces.slice(0, 3).map((piece) => priced(book, piece));
  const { id, no } = addQuotation(book, shop.now(), lines);
  const codes = lines.map(({ piece }) => piece.design.code).join(', ');
  return { text: `I have drawn up a quotation for ${codes}.`, quotation: { id, invno: no } };
}

function answer(shop: ShopState, user: Customer, question: string, earlier: Turn[]): Answer {
  // Orders stand newest first. A customer without a book or an order falls through to the search.
  const order = /\borders?\b/.test(question) ? bookOf(shop, user)?.orders[0] : undefined;
  if (order)
    return {
      text: `Your latest order is no. ${order.no}. Order Status shows where each piece stands.`,
    };
  const pieces = findPieces(shop, user, question);
  if (/quot/.test(question)) {
    // A request that names no pieces uses the latest turn that found some. A search without a
    // match does not fall back, since an empty array is not nullish.
    return quote(shop, user, pieces ?? earlier.findLast((turn) => turn.pieces)?.pieces);
  }
  if (!pieces)
    return { text: 'I can find pieces for you and draw up a quotation. Try "diamond rings".' };
  if (!pieces[0])
    return { text: 'We have nothing like that in stock today. Shall we try a wider search?' };
  return { text: `Here is what I found. My pick is the ${pieces[0].design.title}.`, pieces };
}

const productsOf = ({ pieces = [] }: Answer, user: Customer) =>
  pieces.map((piece, index) => ({
    ...pieceRecord(piece, 320),
    name: piece.design.title,
    price: user.prices === false || !piece.price ? null : shopPrice(piece, user),
    is_best: index === 0,
  }));

/** The shopping assistant: a few rules that search the stock. */
export function assistant(shop: ShopState, app: FastifyInstance) {
  const own = storefront(shop, app);
  const turnsOf = ({ id }: Customer) => conversationsOf(shop).get(id) ?? [];

  own.get('/assistant/history', ({ user }) => ({
    messages: turnsOf(user).map((turn) => ({
      role: turn.role,
      text: turn.text,
      products: productsOf(turn, user),
    })),
  }));

  own.post('/assistant/chat', ({ user, body }) => {
    const question = text(body.message) || refuse('Please ask a question.');
    const earlier = turnsOf(user);
    const reply = answer(shop, user, question.toLowerCase(), earlier);
    // The question is stored as it was typed; only the rules see it in lower case.
    conversationsOf(shop).set(user.id, [
      ...earlier,
      { role: 'user', text: question },
      { role: 'assistant', ...reply },
    ]);
    return { reply: reply.text, products: productsOf(reply, user), quotation: reply.quotation };
  });

  own.post('/assistant/clear', ({ user }) => void conversationsOf(shop).delete(user.id));
}
