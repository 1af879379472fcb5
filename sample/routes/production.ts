/*
 * Answers a customer's questions about orders being made: piece counts by state, the jobs in work,
 * the drawings to approve, the gold they contain and the day's metal rates. Handlers wrapped by
 * withBook are given a Book and work out states, stages and totals from its lines on each request,
 * so no count is stored that could go stale. The one write is the review of a drawing, which
 * changes the job itself, and the stage shown by the other routes follows from that. The rates
 * alone need no book.
 */
import type { FastifyInstance } from 'fastify';

import { activeLines, day, daysBetween, lineState, piecesIn, STAGES, sumOf } from '../book/book';
import type { Book, Job, LineState, Order, OrderLine } from '../book/book';
import { withBook } from '../book/lookup';
import { mentions, pageOf } from '../book/paging';
import { orderStatus, pieceFields, shipmentFields } from '../book/records';
import { COLOURS, type Piece } from '../data/pieces';
import { exchange, photo, photos } from '../records';
import { portal, refuse, text } from '../router';
import type { ShopState } from '../state';

/**
 * The sets overlap on purpose of the lookup: pending contains everything that wip and ready
 * contain. A request without a status finds no entry here, and the order list then lets every
 * state through.
 */
const FILTERS: Record<string, LineState[]> = {
  wip: ['not_started', 'wip'],
  ready: ['ready', 'invoiced'],
  pending: ['not_started', 'wip', 'ready', 'invoiced'],
  dispatched: ['dispatched'],
  delivered: ['delivered'],
};

/** Fine gold, in US dollars. The price list's 18 karat gold costs three quarters of this. */
const GOLD_PER_GRAM = 112;
/**
 * Grams in a troy ounce, the unit for gold prices. At 112 dollars a gram an ounce comes to 112 ×
 * 31.1035 = 3483.592, which the rates show as 3483.6.
 */
const GRAMS_PER_OUNCE = 31.1035;

/**
 * The number of finished stages is also the index of the current one: with two dates in finished,
 * the job is at STAGES[2]. Once all stages are finished the index is past the end, and the
 * fallback applies.
 */
const stageOf = ({ finished }: Job) => STAGES[finished.length] ?? 'Finished';

/**
 * Two figures are found by difference. Pending is what was ordered less what is dispatched or
 * delivered, so an invoiced line that hasn't left still counts as pending. Cancelled is the count
 * over all lines less the count over the active ones: 10 in all and 8 active gives 2.
 */
function countsOf(orders: Order[]) {
  const lines = orders.flatMap(activeLines);
  // A line has one state, so it's counted once however many states are asked for.
  const inState = (...states: LineState[]) =>
    piecesIn(lines.filter((line) => states.includes(lineState(line))));
  const ordered = piecesIn(lines);
  const confirmed = piecesIn(lines.filter((line) => line.confirmed));
  return {
    ordered,
    confirmed,
    unconfirmed: ordered - confirmed,
    not_started: inState('not_started'),
    wip: inState('wip'),
    ready: inState('ready'),
    invoiced: inState('invoiced'),
    dispatched: inState('dispatched'),
    delivered: inState('delivered'),
    pending: ordered - inState('dispatched', 'delivered'),
    cancelled: piecesIn(orders.flatMap((order) => order.lines)) - ordered,
  };
}

/**
 * The spreads come first, so a field written out below them wins over one of the same name.
 * Without a job, the worksheet number, stage and days are left out altogether, because spreading
 * undefined adds nothing. The gold weight is that of the piece and isn't multiplied by qty, unlike
 * in goldIn.
 */
function orderLineRecord(line: OrderLine, now: number) {
  const { piece, job, confirmed } = line;
  return {
    ...pieceFields(piece),
    ...shipmentFields(line.invoice),
    po_item_id: line.id,
    qty: line.pcs,
    note: line.note,
    state: lineState(line),
    gold_color: COLOURS[piece.colour],
    size: piece.size,
    gold_wt: piece.net,
    dia_pcs: piece.diamonds.count,
    dia_wt: piece.diamonds.carats,
    ...(job && {
      worksheet_no: job.no,
      stage: stageOf(job),
      days_in_wip: daysBetween(job.started, now),
    }),
    cancelled: !!line.cancelled,
    confirmed: !!confirmed,
    confirm_date: confirmed && day(confirmed),
  };
}

/**
 * Keeps the order and the line beside each job, since callers need the due date and the piece too.
 * A line without a job gives an empty array, which flatMap drops, so callers needn't check for a
 * missing job.
 */
const jobsOf = ({ orders }: Book) =>
  orders.flatMap((order) =>
    order.lines.flatMap((line) => (line.job ? { order, line, job: line.job } : [])),
  );

/** The jobs whose pieces have not been billed yet. */
const openJobs = (book: Book) => jobsOf(book).filter(({ line }) => !line.invoice);

/**
 * Any state other than wip reads as Completed here. The minus sign turns days since the due date
 * into days left: an order three days late gives 3 and is shown as -3. At most three photos are
 * sent.
 */
function jobRecord({ order, line, job }: ReturnType<typeof jobsOf>[number], now: number) {
  const { piece } = line;
  return {
    ...pieceFields(piece),
    id: job.id,
    job_no: job.no,
    po_no: order.no,
    stage: stageOf(job),
    status: lineState(line) === 'wip' ? 'In production' : 'Completed',
    color: COLOURS[piece.colour],
    size: piece.size,
    qty: line.pcs,
    note: line.note,
    photos: photos(piece, 480).slice(0, 3),
    order_date: day(order.at),
    due_date: day(order.due),
    due_in_days: -daysBetween(order.due, now),
    days_in_production: daysBetween(job.started, now),
  };
}

/**
 * parseInt stops at the K, so 18K gives 18 / 24 = 0.75. A metal whose karat doesn't end in K gives
 * 0 and so adds nothing to the fine gold.
 */
const fineness = ({ karat }: Piece) => (karat.endsWith('K') ? parseInt(karat) / 24 : 0);
/**
 * The weight of the alloy: a net weight of 3.5 with 2 pieces gives 7. At 18K, fineGoldIn makes 7 ×
 * 0.75 = 5.25 of it, line by line because each piece may have another karat.
 */
const goldIn = (lines: OrderLine[]) => sumOf(lines, ({ piece, pcs }) => piece.net * pcs);
const fineGoldIn = (lines: OrderLine[]) =>
  sumOf(lines, (line) => goldIn([line]) * fineness(line.piece));

/** A customer's orders in production, and the gold that they contain. */
export function production(shop: ShopState, app: FastifyInstance) {
  const own = portal(shop, app);

  own.get(
    '/order-status',
    withBook(shop, ({ orders }, { query }) => {
      const states = FILTERS[query.status ?? ''];
      // State and search must match on the same line; a match on one line and a state on another
      // don't add up. An order without active lines is never found, even with no filter set.
      const found = orders.filter((order) =>
        activeLines(order).some(
          (line) =>
            (states?.includes(lineState(line)) ?? true) &&
            mentions(query.q, order.no, line.piece.design.code, line.job?.no),
        ),
      );
      const { rows, total, per } = pageOf(found, query.page);
      // The summary covers all the customer's orders, whatever the filter, while each row counts
      // its own order. The items also include cancelled lines, which carry their own flag.
      return {
        summary: { pos: orders.length, ...countsOf(orders) },
        total,
        per_page: per,
        pos: rows.map((order) => ({
          id: order.id,
          no: order.no,
          date: day(order.at),
          due_date: day(order.due),
          derived_status: orderStatus(order),
          ...countsOf([order]),
          items: order.lines.map((line) => orderLineRecord(line, shop.now())),
        })),
      };
    }),
  );

  own.get(
    '/production',
    withBook(shop, (book, { query }) => {
      // The earliest due date comes first, and sorting before paging puts the most urgent jobs on
      // the first page.
      const found = openJobs(book)
        .filter(({ order, line, job }) =>
          mentions(query.q, job.no, order.no, line.piece.design.code),
        )
        .sort((a, b) => a.order.due - b.order.due);
      const { rows, total, pages } = pageOf(found, query.page);
      return { total, pages, jobs: rows.map((row) => jobRecord(row, shop.now())) };
    }),
  );

  // Ids are compared as text, because one route takes the id from the query and the other from the
  // body. The search covers all jobs, not just open ones, so a billed job can still be looked up.
  // Callers need no check, since a missing job ends in a refusal.
  const jobWithId = (book: Book, id: unknown) =>
    jobsOf(book).find(({ job }) => String(job.id) === text(id))?.job ??
    refuse('There is no such job.', 404);

  own.get(
    '/production/job',
    withBook(shop, (book, { query }) => {
      const { started, finished } = jobWithId(book, query.id);
      // A stage starts when the one before it finishes, so one list of dates serves for both. With
      // one finished stage there are two dates: the first stage has a start and an end, the second
      // only a start, and later stages have neither.
      const starts = [started, ...finished].map(day);
      return {
        stages: STAGES.map((stage, index) => ({
          stage,
          done: index < finished.length,
          started: starts[index],
          completed: starts[index + 1],
        })),
      };
    }),
  );

  // Lists the drawings of jobs not yet billed, whatever their decision. Jobs without a drawing
  // drop out through the empty array.
  own.get(
    '/cad',
    withBook(shop, (book) => ({
      files: openJobs(book).flatMap(({ line: { piece }, job: { id, no, cad } }) =>
        cad
          ? {
              id,
              job_no: no,
              design: piece.design.code,
              name: `${no}.jpg`,
              at: day(cad.at),
              decision: cad.decision,
              url: photo(piece, piece.photos - 1, 480),
              mime: 'image/jpeg',
            }
          : [],
      ),
    })),
  );

  own.post(
    '/cad/review',
    withBook(shop, (book, { body }) => {
      // Both checks below come before the first write, so a refused review leaves the job as it
      // was.
      const { cad, finished } = jobWithId(book, body.id);
      const { decision } = body;
      // A job without a drawing is refused here too, as its decision is undefined. Either decision
      // ends the pending state, so a second review gets the 409.
      if (cad?.decision !== 'pending') refuse('This drawing has already been reviewed.', 409);
      if (decision !== 'approve' && decision !== 'changes') refuse('Approve, or ask for changes.');
      Object.assign(cad, { decision, note: text(body.note) });
      // Approval finishes a stage: the new date moves stageOf on by one. Asking for changes leaves
      // the job at the same stage.
      if (decision === 'approve') finished.push(shop.now());
    }),
  );

  own.get(
    '/metal',
    withBook(shop, (book) => {
      const lines = book.orders.flatMap(activeLines);
      // Lines with a fineness of 0 are left out, or their metal would get a row of its own in
      // by_karat.
      const delivered = lines.filter(
        (line) => lineState(line) === 'delivered' && fineness(line.piece),
      );
      // Not filtered by fineness: other metals count as jobs here but add 0 to the gold. The count
      // is of lines, not pieces.
      const onBench = lines.filter((line) => lineState(line) === 'wip');
      const karats = [...new Set(delivered.map(({ piece }) => piece.karat))];
      return {
        delivered_fine_gold: fineGoldIn(delivered),
        in_production_fine_gold: fineGoldIn(onBench),
        jobs_in_production: onBench.length,
        by_karat: karats
          .sort((a, b) => parseInt(b) - parseInt(a))
          .map((karat) => {
            // The two weights differ by the fineness: 40 of 18K gold is 30 of fine gold.
            const ofKarat = delivered.filter(({ piece }) => piece.karat === karat);
            return { karat, fine: fineGoldIn(ofKarat), gold: goldIn(ofKarat) };
          }),
      };
    }),
  );

  // Note the types: toFixed returns text, so usd_thb goes out as a string with two decimals, while
  // gold_usd_oz is turned back into a number.
  own.get('/rates', () => ({
    rates: {
      date: day(shop.now()),
      gold_24k_gram_thb: Math.round(exchange(GOLD_PER_GRAM, 'THB')),
      gold_usd_oz: Number((GOLD_PER_GRAM * GRAMS_PER_OUNCE).toFixed(1)),
      platinum_usd_gram: 48.4,
      usd_thb: exchange(1, 'THB').toFixed(2),
    },
  }));
}
