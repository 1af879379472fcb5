/*
 * Runs the chat between a customer and the showroom, with replies chosen by rules. A thread is
 * created when it is first used, and both sides' messages go through the same function, which
 * gives them an id and a time. Sending stores the customer's message at once and schedules the
 * reply, which the client picks up later by asking for messages after the last id it has.
 */
import type { FastifyInstance } from 'fastify';

import { valueOf } from '../book/book';
import { bookOf, mayOrder } from '../book/lookup';
import type { Customer } from '../data/people';
import { allPieces, pieceOfId } from '../data/pieces';
import { pdf } from '../pdf';
import { accountSymbol, photo, tradePrice } from '../records';
import { refuse, storefront, text, type Body } from '../router';
import { shopData, type ShopState } from '../state';

interface ChatMessage {
  kind?: string;
  body?: string;
  mine?: boolean;
  deleted?: boolean;
  attachment_url?: string;
  attachment_name?: string;
  meta?: Body;
}

/** How long a reply of the showroom takes, in ms. */
export const REPLYING = 2500;
const MINUTE = 60_000;

/**
 * Threads are kept by user id, and each stored message has an id and a local time besides its
 * content.
 */
const threadsOf = shopData(() => new Map<number, (ChatMessage & { id: number; at: string })[]>());

const GREETING = 'नमस्ते! आपका ऑर्डर शुक्रवार को भेजा जाएगा।';
const TRANSLATIONS = new Map([[GREETING, 'Hello! Your order will be sent on Friday.']]);

function threadOf(shop: ShopState, user: Customer, ccode?: string) {
  const threads = threadsOf(shop);
  if (!threads.has(user.id)) {
    // The empty thread must be stored before the earlier messages are added. Adding calls this
    // function again, which would otherwise find no thread and recurse without end.
    threads.set(user.id, []);
    const earlier = user.id === 101 ? earlierMessages(shop, user, ccode) : [];
    earlier.forEach((message, index) => {
      // Messages lie seven minutes apart and end seven minutes ago. With ten of them, the first is
      // dated 70 minutes back.
      addMessage(shop, user, message, shop.now() - (earlier.length - index) * 7 * MINUTE);
    });
  }
  return threads.get(user.id)!;
}

/** Adds a message to a customer's chat; it is the showroom's unless `mine` is set. */
export function addMessage(shop: ShopState, user: Customer, message: ChatMessage, at = shop.now()) {
  const thread = threadOf(shop, user);
  // Shifts the time by the zone's offset so that the ISO text reads as local time. East of UTC the
  // offset is negative: at -330 minutes, 10:00 UTC becomes 15:30. The slice below then removes the
  // milliseconds and the "Z".
  const local = new Date(at - new Date(at).getTimezoneOffset() * MINUTE).toISOString();
  // The defaults come first, so what the message itself sets replaces them.
  const stored = { id: shop.newId(), kind: 'text', body: '', mine: false, ...message };
  thread.push({ ...stored, at: local.slice(0, 19).replace('T', ' ') });
  return stored.id;
}

function earlierMessages(shop: ShopState, user: Customer, ccode?: string): ChatMessage[] {
  // Needs a piece with at least two photos, because the second one is sent below as the view from
  // the side.
  const piece = allPieces().find(({ photos }) => photos > 1)!;
  const { title, code } = piece.design;
  const quotation = bookOf(shop, user)?.quotations[0];
  const question = 'Can this be made in rose gold?';
  // Without a quotation this is undefined, and the card message goes out without its details.
  const card = quotation && {
    title: 'Quotation',
    ref: quotation.no,
    doc_id: quotation.id,
    status: 'Sent',
    amount: accountSymbol(user, ccode) + valueOf(quotation.lines).toLocaleString('en'),
    note: 'Valid for 30 days',
    decision: 'approve',
  };
  return [
    { kind: 'system', body: 'Meera from the showroom joined the chat' },
    { mine: true, body: question, meta: { context: { kind: 'product', label: title, code } } },
    {
      body: 'Yes, in about three weeks. Here it is from the side.',
      meta: { reply_text: question },
    },
    { kind: 'image', attachment_url: photo(piece, 1, 640) },
    { mine: true, deleted: true },
    { mine: true, body: 'Lovely. Please quote for it with the rest of my list.' },
    { kind: 'card', meta: card },
    {
      kind: 'file',
      attachment_name: 'Care guide.pdf',
      attachment_url: shop.storeFile(
        pdf('Care guide', ['Store each piece in its own pouch.']),
        'application/pdf',
      ),
    },
    { kind: 'meeting', meta: { link: 'https://meet.example/meera' } },
    { body: GREETING },
  ];
}

/**
 * The first rule that fits decides. Photos and requests for a call are answered without a piece;
 * the rules below them need the piece that the message was sent about.
 */
function replyTo(
  user: Customer,
  { kind, body = '', meta }: ChatMessage,
  ccode?: string,
): ChatMessage {
  // The piece comes from the context attached to the message, not from its words.
  const piece = pieceOfId((meta?.context as Body | undefined)?.stock_id);
  if (kind === 'image')
    return { body: 'Thank you for the photo. We will look for something close to it.' };
  if (/call back/i.test(body)) return { body: `Of course. Meera will call you on ${user.phone}.` };
  if (!piece)
    return { body: `Thank you, ${user.firstname}. We are looking into it and will reply here.` };
  if (/photo/i.test(body) && piece.photos) {
    // Photos are counted from 0, so this is the last one.
    return { kind: 'image', attachment_url: photo(piece, piece.photos - 1, 640) };
  }
  if (/reserve/i.test(body)) {
    return {
      body: mayOrder(user)
        ? 'With pleasure. Tap "Hold 24 h" on the piece and it is yours for a day.'
        : 'With pleasure. When would you like to see it in the showroom?',
    };
  }
  // Without a price for this user, the reply offers a quotation in place of an amount.
  const price = tradePrice(piece, user, ccode);
  const stock = piece.stock ? 'is in stock' : 'is made to order in three weeks';
  const offer = price
    ? `Your price is ${accountSymbol(user, ccode)}${price.toLocaleString('en')}.`
    : 'We will gladly send you a quotation.';
  return {
    body: `${piece.design.code} ${stock}: ${piece.karat}, ${piece.gross.toFixed(2)} g. ${offer}`,
  };
}

/** The support chat. */
export function chat(shop: ShopState, app: FastifyInstance) {
  const own = storefront(shop, app);

  // Only messages with a greater id than "after" are sent, which relies on ids that grow. Without
  // the parameter the whole thread comes back.
  own.get('/chat', ({ user, query }) => ({
    messages: threadOf(shop, user, query.ccode).filter(({ id }) => id > Number(query.after ?? 0)),
  }));

  own.post('/chat/send', ({ user, body, query }) => {
    // The sender is set here and not read from the body, so a message sent this way always counts
    // as the customer's.
    const message = {
      mine: true,
      kind: text(body.kind),
      body: text(body.body),
      attachment_url: text(body.attachment_url),
      attachment_name: text(body.attachment_name),
      meta: body.meta as Body | undefined,
    };
    // Either words or an attachment is enough.
    if (!message.body && !message.attachment_url) refuse('The message is empty.');
    // The reply is worked out when the delay has passed, so it gives the price and the stock of
    // that moment.
    shop.after(REPLYING, () => addMessage(shop, user, replyTo(user, message, query.ccode)));
    return { id: addMessage(shop, user, message) };
  });

  // A text without a known translation comes back unchanged, still marked as ok.
  own.post('/chat/translate', ({ body }) => ({
    ok: true,
    text: TRANSLATIONS.get(text(body.text)) ?? text(body.text),
  }));
}
