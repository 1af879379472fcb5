/*
 * Keeps the requests of trade customers, from the moment they are placed to the record that the
 * portal shows. A new request goes to the front of `shop.enquiries` as 'new', turns 'open' on a
 * timer and becomes 'answered' once `answer` runs. Both of these later steps change the stored
 * object in place and then emit an event, so that the customer's app can fetch the new state.
 * Times are held in milliseconds and become text only in the record. The seeded requests are built
 * directly in their final states, without timers or events.
 */
import { day, DAY } from './book/book';
import { allPieces, pieceOfId } from './data/pieces';
import { notify } from './routes/notifications';
import type { ShopState } from './state';

/**
 * One piece of a request. Code and name are copied in when the line is made, so the text of the
 * request needs no further lookup.
 */
interface Line {
  piece: number;
  code: string;
  name: string;
  qty: number;
  comment: string;
  status: 'pending' | 'converted' | 'dispatched' | 'delivered';
  /**
   * Extra fields for the portal, such as a tracking number. `enquiryRecord` spreads them last, so
   * a key like `status` in here would replace the line's own.
   */
  more?: Record<string, string>;
}

/** A trade customer's request, with its replies. */
export interface Enquiry {
  id: number;
  customer: number;
  kind: string;
  status: string;
  subject: string;
  at: number;
  note: string;
  /** Further lines of the request that name no pieces. */
  text: string[];
  lines: Line[];
  replies: { at: number; text: string }[];
  /**
   * May be filled before the reply is sent; `answer` then sends this text instead of the usual
   * one. It is '' when there is none.
   */
  answer: string;
  answered?: number;
  /**
   * The number of the order that came of the request. Its presence alone makes the record say
   * `converted`, whatever `status` holds.
   */
  order?: string;
}

/** How long a reply takes, in ms. */
export const ANSWERING = 45_000;

/**
 * A kind without an entry gets the subject 'Request'.
 */
const SUBJECTS: Record<string, string> = {
  quotation: 'Quotation request',
  purchase_order: 'Purchase order',
  custom_order: 'Custom order',
  reorder: 'Reorder',
  repair: 'Repair',
  return: 'Return',
  payment: 'Payment proof',
  memo_keep: 'Memo: pieces to keep',
  memo_return: 'Memo: pieces to return',
};
/**
 * Kinds that are missing here, such as 'repair', get the general reply in `answer`.
 */
const ANSWERS: Record<string, string> = {
  quotation: 'Thank you. The pieces are in stock; your quotation is among your documents.',
  payment: 'Thank you, we have received the payment. It is in your ledger.',
  reorder: 'Thank you. The new order is among your documents.',
  memo_keep: 'Thank you. The invoice is among your documents.',
  memo_return: 'We have collected the pieces that were still on your memo.',
  purchase_order:
    'Thank you for the order. We are preparing it and will send you the tracking number.',
};

type Asked = Pick<Enquiry, 'kind'> & Partial<Pick<Enquiry, 'note' | 'text' | 'lines'>>;

/**
 * The defaults come first and `asked` last, so whatever the caller gives wins. A field given as
 * undefined would also replace its default, so leave it out instead.
 */
const made = (id: number, customer: number, at: number, asked: Asked): Enquiry => ({
  id,
  customer,
  at,
  status: 'new',
  note: '',
  text: [],
  lines: [],
  replies: [],
  answer: '',
  subject: SUBJECTS[asked.kind] ?? 'Request',
  ...asked,
});

/** Adds a request; `fulfilLater` answers it. */
export function enquire(shop: ShopState, customer: number, asked: Asked) {
  const enquiry = made(shop.newId(), customer, shop.now(), asked);
  // The newest request comes first, the same order that `seededEnquiries` returns.
  shop.enquiries.unshift(enquiry);
  // 45,000 / 3 gives 15 seconds, so the request shows as 'open' well before a reply that takes the
  // full `ANSWERING`.
  shop.after(ANSWERING / 3, () => changed(shop, enquiry, { status: 'open' }));
  return enquiry;
}

/** Sends the reply that is already in `answer`, or else the usual one. */
export function answer(shop: ShopState, enquiry: Enquiry) {
  // `||` rather than `??`, because an unset `answer` is '' and has to fall through to the next
  // choice.
  const said =
    enquiry.answer ||
    ANSWERS[enquiry.kind] ||
    'Thank you, we are looking into it and will call you.';
  // Status, text and time change in one call, so the customer gets one event and never sees half
  // an answer.
  changed(shop, enquiry, { status: 'answered', answer: said, answered: shop.now() });
  const customer = shop.customers.find(({ id }) => id === enquiry.customer);
  // Without a matching customer the request still counts as answered; only the notification is
  // left out.
  if (customer) notify(shop, customer, `${enquiry.subject}: our answer`, said);
}

/**
 * The change is made before the event goes out, since the event carries only the id and a listener
 * has to read the rest from the shop.
 */
function changed(shop: ShopState, enquiry: Enquiry, change: Partial<Enquiry>) {
  Object.assign(enquiry, change);
  shop.emit(enquiry.customer, 'customer:status', { kind: 'enquiry', id: enquiry.id });
}

/**
 * Cuts the ISO form to the minute, like '2026-01-31 09:30'. The time is in UTC.
 */
const minute = (at: number) => new Date(at).toISOString().slice(0, 16).replace('T', ' ');

/** The whole request as one text. */
const bodyOf = ({ subject, lines, text, note, replies }: Enquiry) =>
  [
    subject,
    ...lines.flatMap(({ code, name, qty, comment }) => [
      `• ${code}${name && ` — ${name}`} × ${qty}`,
      ...(comment ? [`↳ ${comment}`] : []),
    ]),
    ...text,
    ...(note ? [`Note: ${note}`] : []),
  ].join('\n') +
  replies.map(({ at, text: said }) => `\n\n💬 Customer reply (${minute(at)}): ${said}`).join('');

/** An enquiry as the portal lists it. */
export function enquiryRecord(enquiry: Enquiry) {
  const { id, kind, status, subject, at, lines, answered, order } = enquiry;
  // Counts the lines in any of the given states. A line has only its latest state, so `progress`
  // names the later ones too: one delivered and one dispatched line give converted 2, dispatched
  // 2, delivered 1.
  const reached = (...states: Line['status'][]) =>
    lines.filter((line) => states.includes(line.status)).length;
  return {
    id,
    kind,
    status,
    subject,
    at: minute(at),
    body: bodyOf(enquiry),
    answer: enquiry.answer,
    answered_at: answered && new Date(answered).toISOString(),
    ref: lines.map(({ piece }) => piece).join(','),
    converted: !!order,
    converted_ref: order,
    items: lines.map(({ piece, code, status: state, more }) => ({
      stock_id: piece,
      code,
      status: state,
      ...more,
    })),
    progress: {
      total: lines.length,
      converted: reached('converted', 'dispatched', 'delivered'),
      dispatched: reached('dispatched', 'delivered'),
      delivered: reached('delivered'),
    },
  };
}

/**
 * A piece that can't be found still gets a line, with a code like '#57' and an empty name, and
 * `bodyOf` then leaves out the dash.
 */
export const lineOf = (piece: number, qty = 1, comment = ''): Line => {
  const { code, title } = pieceOfId(piece)?.design ?? { code: `#${piece}`, title: '' };
  return { piece, code, name: title, qty, comment, status: 'pending' };
};

/** The first customer's requests from before the shop started. */
export function seededEnquiries(shop: ShopState): Enquiry[] {
  const now = shop.now();
  // The lines below rely on there being at least five pieces.
  const [a, b, c, d, e] = allPieces().map(({ id }) => id);
  // Dates the request back by whole days from one shared `now`, so the replies and answers below
  // keep their distance from it.
  const asked = (days: number, more: Partial<Enquiry> & Asked): Enquiry => ({
    ...made(shop.newId(), 101, now - days * DAY, more),
    ...more,
  });
  return [
    asked(1, {
      kind: 'quotation',
      status: 'open',
      note: 'Needed before the wedding on the 20th.',
      lines: [lineOf(b!), lineOf(c!, 2, 'In rose gold, please')],
    }),
    asked(6, {
      kind: 'quotation',
      status: 'answered',
      lines: [lineOf(a!, 1, 'One size smaller, please')],
      replies: [{ at: now - 5 * DAY, text: 'Could it be ready in two weeks?' }],
      answer: 'Yes, it can. The price includes the change of size.',
      answered: now - 4.8 * DAY,
    }),
    asked(24, {
      kind: 'purchase_order',
      status: 'converted',
      order: '2291',
      answer: 'Thank you, the order is on its way.',
      answered: now - 23 * DAY,
      lines: [
        { ...lineOf(d!, 2), status: 'delivered', more: { delivered_on: day(now - 9 * DAY) } },
        { ...lineOf(e!), status: 'dispatched', more: { tracking_no: 'BX 4410 7782' } },
      ],
    }),
    asked(31, {
      kind: 'custom_order',
      status: 'working',
      text: ['design: Halo ring around an old-cut stone', 'metal: 18K Rose gold', 'size: 12'],
      answer: 'Our designer is drawing two versions; you will have both with prices.',
      answered: now - 30 * DAY,
    }),
    asked(58, {
      kind: 'repair',
      status: 'closed',
      text: ['repair type: Stone missing / loose'],
      lines: [{ ...lineOf(a!), status: 'delivered', more: { delivered_on: day(now - 44 * DAY) } }],
      answer: 'We have reset the stone and checked all prongs, free of charge.',
      answered: now - 47 * DAY,
    }),
  ];
}
