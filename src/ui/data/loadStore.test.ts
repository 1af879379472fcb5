import { describe, expect, it, vi } from 'vitest';

import { createLoad } from './loadStore';
import { createPages } from './pagesStore';
import { Failure, failureOf } from './unwrap';
import { createWrite } from './writeStore';

vi.mock('@/diagnostics/errors', () => ({ reportError: vi.fn() }));

/** A server whose answers come when the test says so. */
function slowServer<Answer>() {
  const calls: { reply: (answer: Answer) => Promise<void>; fail: (why: Error) => Promise<void> }[] =
    [];
  const settle = () => new Promise<void>((done) => setTimeout(done));
  const ask = () =>
    new Promise<Answer>((resolve, reject) => {
      calls.push({
        reply: (answer) => (resolve(answer), settle()),
        fail: (why) => (reject(why), settle()),
      });
    });
  const call = (at: number) => calls[at] ?? expect.fail(`Nobody asked ${at + 1} times`);
  return { ask, call, count: () => calls.length };
}

it.each([
  [{ success: true, items: [] }, null],
  [{ success: false, message: 'Not on your account.' }, 'Not on your account.'],
  [{ error: 'HTTP 500', _status: 500 }, 'HTTP 500'],
  [{ error: '' }, null],
  [{ _network: true, message: 'No connection' }, 'No connection'],
  [{ success: false, message: { odd: 1 } }, 'Something went wrong. Please try again.'],
  [null, 'Something went wrong. Please try again.'],
  [[], null],
])('reads of %j what failed', (answer, message) => {
  expect(failureOf(answer)).toBe(message);
});

describe('loading', () => {
  const opened = (deps: unknown[] = [1], options = {}) => {
    const server = slowServer<{ name?: string; success?: boolean; message?: string }>();
    const load = createLoad<{ name?: string }, string>();
    const draw = (deps: unknown[], more = {}) =>
      load.update({
        fetcher: server.ask,
        parse: ({ name }) => name!.trim(),
        deps,
        enabled: true,
        keepPrevious: false,
        ...options,
        ...more,
      });
    draw(deps);
    return { server, load, draw, shown: load.store.get };
  };

  it('asks once however often the page is drawn, and drops the answer to an older question', async () => {
    const { server, draw, shown } = opened([1]);
    draw([1]);
    draw([2]);
    expect(server.count()).toBe(2);
    await server.call(1).reply({ name: 'new' });
    await server.call(0).reply({ name: 'old' });
    expect(shown()).toMatchObject({ data: 'new', loading: false });
  });

  it('keeps what it shows while the same is asked again, also when that fails', async () => {
    const { server, load, shown } = opened();
    await server.call(0).reply({ name: 'ring' });
    const again = load.reload();
    expect(shown()).toMatchObject({ data: 'ring', loading: true });
    const refusal = { success: false, message: 'Closed for today.' };
    await server.call(1).reply(refusal);
    await again;
    expect(shown()).toEqual({
      data: 'ring',
      loading: false,
      error: 'Closed for today.',
      errorResponse: refusal,
    });
  });

  it('never passes an old answer off as the answer to a new question', async () => {
    const { server, draw, shown } = opened([1]);
    await server.call(0).reply({ name: 'ring 1' });
    draw([2]);
    expect(shown().data).toBeUndefined();

    const kept = opened([1], { keepPrevious: true });
    await kept.server.call(0).reply({ name: 'rings' });
    kept.draw([2]);
    expect(kept.shown()).toMatchObject({ data: 'rings', loading: true });
    await kept.server.call(1).reply({ success: false });
    expect(kept.shown()).toMatchObject({ data: undefined, loading: false });
  });

  it('ends an answer that nobody can read as a failure', async () => {
    const { server, shown } = opened();
    await server.call(0).reply({});
    expect(shown().error).toBe('Something went wrong. Please try again.');
  });

  it('forgets all when there is nothing to ask any more, and asks again when there is', async () => {
    const { server, draw, shown } = opened();
    await server.call(0).reply({ name: 'private' });
    draw([1], { enabled: false });
    expect(shown().data).toBeUndefined();
    draw([1]);
    await server.call(1).reply({ name: 'of another person' });
    expect(shown().data).toBe('of another person');
  });

  it('lets a page that has gone alone', async () => {
    const { server, load, shown } = opened();
    load.cancel();
    await server.call(0).reply({ name: 'late' });
    expect(shown().data).toBeUndefined();
  });
});

describe('a list that grows', () => {
  type Answer = { items: string[]; success?: boolean; message?: string };
  const opened = async () => {
    const server = slowServer<Answer>();
    const asked: number[][] = [];
    const pages = createPages<Answer, string>();
    const draw = (deps: unknown[]) =>
      pages.update({
        fetcher: (...where) => (asked.push(where), server.ask()),
        parse: ({ items }) => ({ items, more: true }),
        deps,
        enabled: true,
        keepPrevious: false,
      });
    draw([1]);
    await server.call(0).reply({ items: ['a', 'b'] });
    return { server, asked, pages, draw, shown: pages.store.get };
  };

  it('asks for one page at a time, and shows no item twice', async () => {
    const { server, asked, pages, shown } = await opened();
    void pages.loadMore();
    void pages.loadMore();
    expect(shown().loadingMore).toBe(true);
    await server.call(1).reply({ items: ['b', 'c'] });
    expect(shown()).toMatchObject({ data: { items: ['a', 'b', 'c'] }, loadingMore: false });
    expect(asked).toEqual([
      [1, 0],
      [2, 2],
    ]);
  });

  it('keeps the list when a page fails, and tries that page again', async () => {
    const { server, asked, pages, shown } = await opened();
    void pages.loadMore();
    await server.call(1).reply({ items: [], success: false, message: 'No connection' });
    expect(shown()).toMatchObject({ data: { items: ['a', 'b'] }, loadMoreError: 'No connection' });
    void pages.loadMore();
    await server.call(2).reply({ items: ['c'] });
    expect(shown()).toMatchObject({ data: { items: ['a', 'b', 'c'] }, loadMoreError: null });
    expect(asked.map(([page]) => page)).toEqual([1, 2, 2]);
  });

  it('drops a page that comes after the list was asked for anew', async () => {
    const { server, pages, shown } = await opened();
    void pages.loadMore();
    void pages.reload();
    expect(shown().loadingMore).toBe(false);
    await server.call(2).reply({ items: ['x'] });
    await server.call(1).reply({ items: ['c'] });
    expect(shown().data?.items).toEqual(['x']);
    void pages.loadMore();
    await server.call(3).reply({ items: [] });
    expect(shown().data).toMatchObject({ items: ['x'], more: false });
  });
});

describe('saving', () => {
  const opened = () => {
    const server = slowServer<{ success: boolean; message?: string }>();
    const write = createWrite<[], { success: boolean }>();
    const ends = { onDone: vi.fn(), onFailed: vi.fn() };
    write.update(server.ask, ends);
    return { server, write, ends };
  };

  it('runs one at a time, and tells only a confirmed success as one', async () => {
    const { server, write, ends } = opened();
    const first = write.run();
    expect(await write.run()).toBe(false);
    expect(server.count()).toBe(1);
    expect(write.shown.get().busy).toBe(true);
    await server.call(0).reply({ success: false, message: 'Already sold.' });
    expect(await first).toBe(false);
    expect(ends.onDone).not.toHaveBeenCalled();
    expect(ends.onFailed).toHaveBeenCalledWith('Already sold.', {
      success: false,
      message: 'Already sold.',
    });
    expect(write.shown.get()).toEqual({ busy: false, error: 'Already sold.' });

    const second = write.run();
    await server.call(1).reply({ success: true });
    expect(await second).toBe(true);
    expect(ends.onDone).toHaveBeenCalledOnce();
  });

  it('tells nobody once the page has gone, and the words of a step that failed', async () => {
    const { server, write, ends } = opened();
    const run = write.run();
    await server.call(0).fail(new Failure('The photo is too large.'));
    await run;
    expect(ends.onFailed).toHaveBeenCalledWith('The photo is too large.', undefined);

    const late = write.run();
    write.leave();
    await server.call(1).reply({ success: true });
    expect(await late).toBe(true);
    expect(ends.onDone).not.toHaveBeenCalled();
  });
});
