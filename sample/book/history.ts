/** Two and a half years of trade, up to today. */
import { DAY, STAGES, valueOf } from './book';
import type { Book, Invoice, Job, Order, OrderLine } from './book';
import {
  addInvoice,
  addOrder,
  addPayment,
  addQuotation,
  addReturn,
  priced,
  stillOpen,
} from './entries';
import type { Customer } from '../data/people';
import { allPieces, pieceOfId } from '../data/pieces';
import { seededRandom, type Random } from '../data/random';
import type { ShopState } from '../state';

/** All numbers are days before today. */
interface Delivery {
  invoiced: number;
  dispatched?: number;
  delivered?: number;
  /** The fraction of the bill that has been paid; 1 by default. */
  paid?: number;
}

/**
 * Lines that hold the same `Delivery` object share one invoice; equal but separate objects would
 * be billed apart.
 */
interface OrderPlan {
  placed: number;
  /** For each line, its delivery, its number of finished stages, or why it has none. */
  lines: (Delivery | number | 'unconfirmed' | 'waiting' | 'cancelled')[];
}

/**
 * Invoiced 149 days ago means dispatched 148 and delivered 145 days ago. If `paid` is left out,
 * `deliver` takes it as 1.
 */
const delivered = (invoiced: number, paid?: number): Delivery => ({
  invoiced,
  dispatched: invoiced - 1,
  delivered: invoiced - 4,
  paid,
});
/**
 * Repeats the very same item, not copies. `place` relies on this to bill the lines of one delivery
 * together.
 */
const times = <T>(count: number, item: T) => Array.from({ length: count }, () => item);

/** The customer's converted purchase-order request, if there is one, became this order. */
const REQUESTED: OrderPlan = {
  placed: 23,
  lines: [delivered(13, 0), { invoiced: 3, dispatched: 2, paid: 0 }],
};

/** Oldest first. They include a bill of every age group and a piece in every state. */
const RECENT: OrderPlan[] = [
  { placed: 178, lines: times(2, delivered(149, 0.8)) },
  { placed: 146, lines: times(2, delivered(118, 0.6)) },
  { placed: 121, lines: times(3, delivered(92, 0.5)) },
  { placed: 104, lines: times(4, delivered(76)) },
  { placed: 86, lines: [...times(2, delivered(57, 0)), 'cancelled'] },
  { placed: 62, lines: times(3, delivered(33, 0.4)) },
  { placed: 39, lines: [...times(2, { invoiced: 4, dispatched: 3, paid: 0 }), 4] },
  { placed: 31, lines: [{ invoiced: 1, paid: 0 }, STAGES.length, 5, 3] },
  REQUESTED,
  { placed: 14, lines: [2, 1, 1, 'waiting'] },
  { placed: 6, lines: [0, 0, 'waiting'] },
  { placed: 2, lines: times(2, 'unconfirmed') },
];

const NOTES = ['Hallmark with our initials', 'Matte finish inside', 'For a wedding: no delays'];
const COURIERS = ['Bullion Express', 'SecureAir', 'Vaultline'];

function olderPlans(random: Random) {
  const plans: OrderPlan[] = [];
  // Counts down in days before today and stops at 195, so that all these orders are older than the
  // first of `RECENT`, at 178.
  for (let placed = 900; placed > 195; placed -= random.whole(18, 38)) {
    const delivery = delivered(placed - random.whole(27, 33));
    plans.push({ placed, lines: times(random.whole(2, 5), delivery) });
  }
  return plans;
}

/**
 * Replays the plans through the same functions that later requests use, then adds quotations and
 * memos, and finally sorts and renumbers. The steps depend on each other's order, since ids,
 * random numbers and open amounts build on what came before.
 */
export function seededBook(shop: ShopState, owner: Customer): Book {
  // The first id depends on the owner: 101 gives 1000 + 1 * 1000 = 2000, so numbering begins at
  // 2001.
  const book: Book = {
    owner,
    paymentDays: 45,
    lastId: 1000 + (owner.id % 100) * 1000,
    quotations: [],
    orders: [],
    invoices: [],
    returns: [],
    payments: [],
    memos: [],
  };
  // One generator, seeded with the owner's id, feeds all choices. An added, removed or moved call
  // changes everything drawn after it.
  const random = seededRandom(owner.id);
  const now = shop.now();
  const ago = (days: number) => now - days * DAY;
  // A piece without a price counts as 0 here and so passes the limit.
  const photographed = allPieces().filter(({ photos, price }) => photos && (price ?? 0) < 9000);
  const certified = photographed.filter(({ reports }) => reports.length);
  const anyLine = () =>
    priced(book, random.one(random.is(0.25) ? certified : photographed), random.whole(1, 3));
  const requests = shop.enquiries.filter(({ customer }) => customer === owner.id);
  // Expects every requested id to belong to a piece, unlike `fulfil`, which drops unknown ones.
  const requestedLines = (request: (typeof requests)[number]) =>
    request.lines.map(({ piece, qty }) => priced(book, pieceOfId(piece)!, qty));

  function startJob(order: Order, line: OrderLine, stagesDone: number, until: number): Job {
    const started = order.at + 2 * DAY;
    // Dividing by one more than the stages done leaves a step before `until`. An order from 31
    // days ago with 5 stages starts 29 days ago, has steps of 29 / 6 days, and finished its last
    // stage about 4.8 days ago.
    const step = (until - started) / (stagesDone + 1);
    const finished = times(stagesDone, 0).map((_, stage) => started + (stage + 1) * step);
    // The first stage is the CAD, so its end dates the approval. A job with no finished stage has
    // a pending design from yesterday.
    const cad: Job['cad'] = {
      at: finished[0] ?? ago(1),
      decision: stagesDone ? 'approve' : 'pending',
      note: '',
    };
    return { id: line.id, no: `J-${line.id}`, started, finished, cad };
  }

  function deliver(lines: OrderLine[], { invoiced, dispatched, delivered, paid = 1 }: Delivery) {
    const charges = 40 + Math.round(valueOf(lines) * 0.004);
    const invoice = addInvoice(book, ago(invoiced), lines, charges);
    // Completes the link in both directions: the invoice already holds these lines, and
    // `lineState` reads the invoice from the line.
    for (const line of lines) line.invoice = invoice;
    if (dispatched !== undefined) {
      invoice.shipment = {
        courier: random.one(COURIERS),
        tracking: `BX ${random.whole(1000, 9999)} ${random.whole(1000, 9999)}`,
        dispatched: ago(dispatched),
        delivered: delivered === undefined ? undefined : ago(delivered),
      };
    }
    // Must come before the payment, which is worked out from what is still open; the other way
    // round, the returned piece would be both paid and credited.
    if (paid === 1 && book.invoices.length % 7 === 0) returnOnePiece(invoice);
    // Paid up to about 12 days before the due date, but no later than five days ago. A bill from
    // 33 days ago falls due in 12 days, so its payment is dated five days ago.
    const paidAt = Math.min(invoice.due - random.whole(0, 12) * DAY, ago(5));
    // Naming the invoice directs the money to this bill, although older ones may still be open.
    if (paid) addPayment(book, paidAt, Math.round(stillOpen(invoice) * paid), invoice.no);
  }

  function returnOnePiece(invoice: Invoice) {
    addReturn(book, invoice.at + 12 * DAY, invoice, [priced(book, invoice.lines[0]!.piece)]);
  }

  function place(plan: OrderPlan) {
    // Compares by identity, so only the `REQUESTED` plan can take over a request, and only one
    // that already has an order number.
    const request = plan === REQUESTED ? requests.find(({ order }) => order) : undefined;
    const lines = request ? requestedLines(request) : plan.lines.map(anyLine);
    // The request already names the order's number.
    if (request) book.lastId = Number(request.order) - 1;
    // With a request, the counter now stands one below its order number, so this order receives
    // exactly that number.
    const order = addOrder(book, ago(plan.placed), lines);
    const deliveries = new Map<Delivery, OrderLine[]>();
    order.lines.forEach((line, index) => {
      // Matched by position. A requested line beyond the end of the plan has no fate: it is
      // confirmed but gets no job.
      const fate = plan.lines[index];
      if (random.is(0.15)) line.note = random.one(NOTES);
      if (fate === 'cancelled') line.cancelled = true;
      else if (fate !== 'unconfirmed') line.confirmed = order.at + DAY;
      // Tests the type because 0 is a valid fate: a job that has started but finished no stage.
      if (typeof fate === 'number') line.job = startJob(order, line, fate, now);
      if (typeof fate === 'object') {
        line.job = startJob(order, line, STAGES.length, ago(fate.invoiced));
        // Groups by the `Delivery` object itself, in the order in which each first appears.
        deliveries.set(fate, [...(deliveries.get(fate) ?? []), line]);
      }
    });
    // Runs after the loop above, when each delivery has all its lines; otherwise one delivery
    // would be split over several invoices.
    for (const [delivery, shipped] of deliveries) deliver(shipped, delivery);
    request?.lines.forEach(({ more }, index) => {
      // The request's tracking number replaces the random one, so that both show the same
      // shipment.
      const shipment = order.lines[index]?.invoice?.shipment;
      if (shipment && more?.tracking_no) shipment.tracking = more.tracking_no;
    });
  }

  // Oldest first, because each new entry goes to the front of its list and the lists must end up
  // newest first.
  for (const plan of [...olderPlans(random), ...RECENT]) place(plan);
  for (const order of book.orders
    .filter((_, index) => index % 3 === 1)
    .slice(0, 5)
    .reverse()) {
    // Quotes the pieces of five earlier orders, at positions 1, 4, 7, 10 and 13 from the newest,
    // each dated four days before its order.
    const lines = order.lines.map(({ piece, pcs }) => priced(book, piece, pcs));
    addQuotation(book, order.at - 4 * DAY, lines);
  }
  for (const request of requests) {
    // Quotation requests answered within the last day are left out.
    if (request.kind === 'quotation' && request.answered && request.answered < ago(1)) {
      addQuotation(book, request.answered, requestedLines(request));
    }
  }

  // The middle piece has 3 sent and 1 returned, so 2 are still out; the others have 1 each. The
  // two memos take positions 43 to 45 and 40 to 42, so they share no piece.
  const memo = (no: string, days: number, from: number) => ({
    no,
    at: ago(days),
    lines: photographed.slice(from, from + 3).map((piece, index) => ({
      piece,
      ...(index === 1 ? { sent: 3, returned: 1 } : { sent: 1, returned: 0 }),
      kept: 0,
    })),
  });
  book.memos = [memo('322', 5, 43), memo('318', 34, 40)];

  // Payments follow due dates and quotations were added in two rounds, so the order of entry is
  // not the order of time. Orders need no sorting, as the plans run by date.
  for (const list of [book.quotations, book.invoices, book.returns, book.payments]) {
    list.sort((a, b) => b.at - a.at);
  }
  // Sorted, because invoice numbers follow the dates, not the orders.
  const ids = book.invoices.map(({ id }) => id).sort((a, b) => b - a);
  // Deals the same ids out again, the highest to the newest invoice. The objects are changed in
  // place, so payments, credit notes and order lines that refer to them show the new numbers.
  book.invoices.forEach((invoice, index) =>
    Object.assign(invoice, { id: ids[index], no: `INV-${ids[index]}` }),
  );
  return book;
}
