/*
 * Checks how raw records from the portal become the texts, filter results and percentages of the
 * order-status screen. Each case first sends a partial record through one of the readers, so the
 * handling of missing or textual values is tested together with the function that uses them.
 * Nothing is mocked; the one function that depends on the clock is given a fixed time.
 */
import { describe, expect, it } from 'vitest';

import {
  benchLine,
  dispatchLine,
  passesFilter,
  readLine,
  specification,
  STATUS_FILTERS,
} from './lines';
import { isLate, poHead, progressSegments, readOrder, readOrderStatus } from './orders';

describe('a purchase order', () => {
  // The first two cases differ only in `not_started`: once that is sent, even as 0,
  // `in_production` no longer counts as work. In the third, '1' ready and 1 invoiced make 2 of 4,
  // or 50, while 9 delivered of 4 is capped at 100. With nothing ordered the percentage is 0, but
  // the segment stays.
  it.each([
    [{ ordered: 4, wip: 0, in_production: 3 }, [['WIP', 75]]],
    [{ ordered: 4, wip: 0, in_production: 3, not_started: 0 }, []],
    [
      { ordered: 4, ready: '1', invoiced: 1, delivered: 9 },
      [
        ['Ready', 50],
        ['Delivered', 100],
      ],
    ],
    [{ ordered: 0, dispatched: 2 }, [['Dispatched', 0]]],
  ])('shows the progress of %j', (order, expected) => {
    const segments = progressSegments(readOrder(order));
    expect(segments.map(({ label, percent }) => [label, percent])).toEqual(expected);
  });

  // A due date equal to today's isn't late yet, and a time after the date is ignored. In the
  // second case the derived status wins over `status` and matches despite its capitals.
  it.each([
    [{ due_date: '2026-03-04', derived_status: 'Partly dispatched' }, true],
    [{ due_date: '2026-03-04', derived_status: 'DELIVERED', status: 'Pending' }, false],
    [{ due_date: '2026-03-05 00:00' }, false],
    [{}, false],
  ])('is late on 5 March: %j', (order, late) => {
    expect(isLate(readOrder(order), new Date('2026-03-05T23:30:00Z'))).toBe(late);
  });

  // A count of 0 is left out, and invoiced pieces aren't mentioned at all.
  it('is headed by its counts only while it is pending', () => {
    const counts = { wip: 2, ready: 0, invoiced: 4, not_started: 1 };
    expect(poHead(readOrder(counts))).toBe('Pending · 2 in WIP · 1 not started');
    expect(poHead(readOrder({ ...counts, status: 'On hold' }))).toBe('On hold');
  });

  it('counts pages of 20 unless told otherwise', () => {
    // 41 at 20 a page is 2.05, rounded up to 3. A page size of 0 falls back to 20 as well, and a
    // missing total still makes one page.
    const responses = [{}, { total: 41, per_page: 0 }, { total: 41, per_page: 50 }];
    expect(responses.map((response) => readOrderStatus(response).pages)).toEqual([1, 3, 1]);
  });
});

describe('an order line', () => {
  it.each([
    [undefined, ['all', 'pending']],
    ['not_started', ['all', 'wip', 'pending']],
    ['invoiced', ['all', 'ready', 'pending']],
    ['dispatched', ['all', 'dispatched']],
  ])('in state %s passes %j', (state, filters) => {
    const all = STATUS_FILTERS.map(([filter]) => filter);
    expect(all.filter((filter) => passesFilter(readLine({ state }), filter))).toEqual(filters);
  });

  // An absent part must take its separator with it, yet 0 days has to survive as a real value.
  it.each([
    [specification, { gold_wt: '5.250', dia_pcs: 12, dia_wt: 'n/a' }, 'Gold 5.25 g · Dia 12 pcs'],
    [benchLine, { state: 'wip', days_in_wip: 0 }, '0 days in WIP'],
    [benchLine, { state: 'ready', stage: 'Setting', days_in_wip: 3 }, ''],
    [dispatchLine, { invoice_no: 7, tracking_no: 'A1' }, 'Inv 7 · #A1'],
  ])('leaves out what is missing: %#', (describeLine, line, text) => {
    expect(describeLine(readLine(line))).toBe(text);
  });
});
