/*
 * Tests the stores behind loading, paging and writing without rendering a component. Each test
 * calls `update` as a render would, then answers the recorded requests by index and in the order
 * it chooses, which makes races repeatable. State is read straight from the store after each
 * answer. The session, the alert mock and the clock are shared by the whole file, so tests that
 * touch them clear or restore what matters to the next one.
 */
import { describe, expect, it, vi } from 'vitest';

import { onSignIn } from '@/context/reloadEvents';
import { session } from '@/context/session/session';
import { showAlert } from '@/platform/alerts';

import { createLoad } from './loadStore';
import { createPages } from './pagesStore';
import { Failure, failureOf } from './unwrap';
import { createWrite } from './writeStore';

// Vitest hoists this above the imports, so the stores already get the mock when they load.
vi.mock('@/platform/alerts', () => ({ showAlert: vi.fn() }));

// Some tests fail on purpose; the mock keeps those errors from being reported.
vi.mock('@/diagnostics/errors', () => ({ reportError: vi.fn() }));

/** A server that responds when the test says so. */
function slowServer<Body>() {
  // In order of the requests, so index 0 is the first one made.
  const calls: {
    reply: (response: Body) => Promise<void>;
    fail: (error: Error) => Promise<void>;
  }[] = [];
  // A timer fires after the pending promise callbacks, so the store has handled the answer once
  // this resolves. The tests fake the date but not `setTimeout`, or this would hang.
  const settle = () => new Promise<void>((done) => setTimeout(done));
  const fetcher = () =>
    new Promise<Body>((resolve, reject) => {
      calls.push({
        reply: (response) => (resolve(response), settle()),
        fail: (error) => (reject(error), settle()),
      });
    });
  // Fails with a clear message if the store never made the request the test wants to answer.
  const call = (index: number) =>
    calls[index] ?? expect.fail(`Request ${index + 1} was never made`);
  return { fetcher, call, count: () => calls.length };
}

// An empty `error` and an empty array count as no failure, while null does. A message that isn't
// text is replaced by the general one.
it.each([
  [{ success: true, items: [] }, null],
  [{ success: false, message: 'Not on your account.' }, 'Not on your account.'],
  [{ error: 'HTTP 500', _status: 500 }, 'HTTP 500'],
  [{ error: '' }, null],
  [{ _network: true, message: 'No connection' }, 'No connection'],
  [{ success: false, message: { odd: 1 } }, 'Something went wrong. Please try again.'],
  [null, 'Something went wrong. Please try again.'],
  [[], null],
])('reads the failure message of %j', (response, message) => {
  expect(failureOf(response)).toBe(message);
});

describe('createLoad', () => {
  // `options` hold for each render of a test; `more` is spread last, so a single render can
  // override them.
  const setup = (deps: unknown[] = [1], options = {}) => {
    const server = slowServer<{ name?: string; success?: boolean; message?: string }>();
    const load = createLoad<{ name?: string }, string>();
    const render = (deps: unknown[], more = {}) =>
      load.update({
        fetcher: server.fetcher,
        // Throws when the name is missing, which the test of an unparseable response relies on.
        parse: ({ name }) => name!.trim(),
        deps,
        enabled: true,
        keepPrevious: false,
        ...options,
        ...more,
      });
    render(deps);
    return { server, load, render, state: load.store.get };
  };

  // The same deps cause no second request, new ones do. The answers arrive in reverse, and the one
  // for the old deps must not overwrite "new".
  it('requests once however often it renders, and drops a stale response', async () => {
    const { server, render, state } = setup([1]);
    render([1]);
    render([2]);
    expect(server.count()).toBe(2);
    await server.call(1).reply({ name: 'new' });
    await server.call(0).reply({ name: 'old' });
    expect(state()).toMatchObject({ data: 'new', loading: false });
  });

  // A failed reload leaves "ring" in place and sets the error next to it, so a screen can show
  // both. The whole response is kept as well, not just its message.
  it('keeps its data during a reload, also when that fails', async () => {
    const { server, load, state } = setup();
    await server.call(0).reply({ name: 'ring' });
    const again = load.reload();
    expect(state()).toMatchObject({ data: 'ring', loading: true });
    const rejection = { success: false, message: 'Closed for today.' };
    await server.call(1).reply(rejection);
    await again;
    expect(state()).toEqual({
      data: 'ring',
      loading: false,
      error: 'Closed for today.',
      errorResponse: rejection,
    });
  });

  // Without `keepPrevious` the old data goes as soon as the deps change, before any answer.
  it('never shows old data as the result for new deps', async () => {
    const { server, render, state } = setup([1]);
    await server.call(0).reply({ name: 'ring 1' });
    render([2]);
    expect(state().data).toBeUndefined();

    // With it the old data stays while loading, but a failure removes it: from then on it would
    // pass for the result of the new deps.
    const keeping = setup([1], { keepPrevious: true });
    await keeping.server.call(0).reply({ name: 'rings' });
    keeping.render([2]);
    expect(keeping.state()).toMatchObject({ data: 'rings', loading: true });
    await keeping.server.call(1).reply({ success: false });
    expect(keeping.state()).toMatchObject({ data: undefined, loading: false });
  });

  // The error thrown by `parse` ends up as the general message in the state instead of escaping to
  // the caller.
  it('treats an unparseable response as a failure', async () => {
    const { server, state } = setup();
    await server.call(0).reply({});
    expect(state().error).toBe('Something went wrong. Please try again.');
  });

  // Disabling clears the data at once, and enabling with the same deps still makes a new request,
  // so nothing of the earlier user is shown again.
  it('drops its data when disabled, and requests again when enabled', async () => {
    const { server, render, state } = setup();
    await server.call(0).reply({ name: 'private' });
    render([1], { enabled: false });
    expect(state().data).toBeUndefined();
    render([1]);
    await server.call(1).reply({ name: 'of another user' });
    expect(state().data).toBe('of another user');
  });

  // `cancel` stands for the unmount here; the request itself still completes, but its answer is
  // ignored.
  it('ignores a response that arrives after unmount', async () => {
    const { server, load, state } = setup();
    load.cancel();
    await server.call(0).reply({ name: 'late' });
    expect(state().data).toBeUndefined();
  });

  // Unlike a reload, a refresh neither sets `loading` nor reports its failure.
  it('refreshes silently what has grown old, and keeps it when that fails', async () => {
    const { server, load, state } = setup();
    await server.call(0).reply({ name: 'yesterday' });
    // The data has just arrived, so this makes no request.
    void load.refresh();
    expect(server.count()).toBe(1);

    // Eleven minutes on, the data counts as old. Only the date is faked, so the server's timers
    // keep running.
    vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 11 * 60_000 });
    void load.refresh();
    expect(state()).toMatchObject({ data: 'yesterday', loading: false });
    await server.call(1).reply({ success: false, message: 'No connection' });
    expect(state()).toMatchObject({ data: 'yesterday', error: null });
    // The failed attempt didn't make the data count as fresh: this requests again although the
    // clock stands still.
    void load.refresh();
    await server.call(2).reply({ name: 'today' });
    expect(state().data).toBe('today');
    // After a success it does count as fresh, so the number of requests stays at three.
    void load.refresh();
    expect(server.count()).toBe(3);
    vi.useRealTimers();
  });

  // An answer may have been put together before the local change, so it must not undo that change.
  it('keeps what was changed while a response was on its way', async () => {
    const { server, load, state } = setup();
    await server.call(0).reply({ name: 'yesterday' });
    vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 11 * 60_000 });
    void load.refresh();
    load.setData(() => 'changed');
    await server.call(1).reply({ name: 'yesterday' });
    expect(state().data).toBe('changed');
    vi.useRealTimers();

    // A reload has to end with data from the server. The answer to request 2 is dropped because of
    // the change, and `loading` stays true until request 3 brings a newer one.
    void load.reload();
    load.setData(() => 'changed again');
    await server.call(2).reply({ name: 'changed' });
    expect(state()).toMatchObject({ data: 'changed again', loading: true });
    await server.call(3).reply({ name: 'changed again' });
    expect(state()).toMatchObject({ data: 'changed again', loading: false });
  });

  // `isFailed` marks parsed data that itself describes a failure. A refresh then keeps the earlier
  // data, whereas a reload shows the failure.
  it('keeps earlier data when a refresh brings a failure as data', async () => {
    const { server, load, state } = setup([1], { isFailed: (data: string) => data === 'failed' });
    await server.call(0).reply({ name: 'yesterday' });
    vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 11 * 60_000 });
    void load.refresh();
    await server.call(1).reply({ name: 'failed' });
    expect(state().data).toBe('yesterday');
    void load.reload();
    await server.call(2).reply({ name: 'failed' });
    expect(state().data).toBe('failed');
    // Failed data never counts as fresh, so this requests at once, with no time having passed
    // since the reload.
    void load.refresh();
    await server.call(3).reply({ name: 'today' });
    expect(state().data).toBe('today');
    vi.useRealTimers();
  });
});

describe('after signing in again', () => {
  // The same user comes back, so the id alone doesn't tell that anything changed; the sign-in
  // event has to trigger the second request.
  it('loads again what the expired session was refused', async () => {
    session.patch({ side: 'customer', user: { id: 1 } });
    const server = slowServer<{ success: boolean }>();
    const load = createLoad<{ success: boolean }, boolean>();
    const unsubscribe = onSignIn(load.reloadForUser);
    load.update({ fetcher: server.fetcher, parse: ({ success }) => success, deps: [] });
    await server.call(0).reply({ success: false });
    session.patch({ user: null });
    session.patch({ user: { id: 1 } });
    await server.call(1).reply({ success: true });
    expect(load.store.get().data).toBe(true);
    // The session outlives this test, and later tests sign users in; without this they would make
    // this load request again.
    unsubscribe();
  });
});

describe('createPages', () => {
  type Body = { items: string[]; more?: boolean; success?: boolean; message?: string };
  // Loads the first page before it returns, so each test starts with a and b, and its own requests
  // begin at index 1.
  const setup = async () => {
    const server = slowServer<Body>();
    const requests: number[][] = [];
    const pages = createPages<Body, string>();
    const render = (deps: unknown[]) =>
      pages.update({
        // Records the page number and how many items the store passed along, so tests can check
        // both.
        fetcher: (page, { items }) => (requests.push([page, items.length]), server.fetcher()),
        // `more` defaults to true; a test names it only to end the list.
        parse: ({ items, more = true }) => ({ items, more }),
        deps,
        enabled: true,
        keepPrevious: false,
      });
    render([1]);
    await server.call(0).reply({ items: ['a', 'b'] });
    return { server, requests, pages, render, state: pages.store.get };
  };

  // The second call is ignored while the first is under way. The new page repeats b, which stays
  // in the list once.
  it('requests one page at a time, and shows no item twice', async () => {
    const { server, requests, pages, state } = await setup();
    void pages.loadMore();
    void pages.loadMore();
    expect(state().loadingMore).toBe(true);
    await server.call(1).reply({ items: ['b', 'c'] });
    expect(state()).toMatchObject({ data: { items: ['a', 'b', 'c'] }, loadingMore: false });
    expect(requests).toEqual([
      [1, 0],
      [2, 2],
    ]);
  });

  // The failure has a field of its own, and the page number doesn't advance: the requests are for
  // pages 1, 2 and 2 again.
  it('keeps the list when a page fails, and tries that page again', async () => {
    const { server, requests, pages, state } = await setup();
    void pages.loadMore();
    await server.call(1).reply({ items: [], success: false, message: 'No connection' });
    expect(state()).toMatchObject({ data: { items: ['a', 'b'] }, loadMoreError: 'No connection' });
    void pages.loadMore();
    await server.call(2).reply({ items: ['c'] });
    expect(state()).toMatchObject({ data: { items: ['a', 'b', 'c'] }, loadMoreError: null });
    expect(requests.map(([page]) => page)).toEqual([1, 2, 2]);
  });

  // Two pages are shown, so two are requested, one after the other. Page 2 is asked for with the
  // two items of the new page 1, not with the three on screen.
  it('refreshes as many pages as are shown', async () => {
    const { server, requests, pages, state } = await setup();
    void pages.loadMore();
    await server.call(1).reply({ items: ['c'] });
    vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 11 * 60_000 });
    pages.refresh();
    await server.call(2).reply({ items: ['x', 'a'] });
    // The old list stays until both pages are in; otherwise it would shrink for a moment.
    expect(state().data?.items).toEqual(['a', 'b', 'c']);
    await server.call(3).reply({ items: ['b', 'c'] });
    expect(state().data).toMatchObject({ items: ['x', 'a', 'b', 'c'], page: 2 });
    expect(requests.slice(2)).toEqual([
      [1, 0],
      [2, 2],
    ]);
    vi.useRealTimers();
  });

  // Both would change the same list, so the refresh makes no request and the count stays at two.
  it('is not refreshed while the next page loads', async () => {
    const { server, pages, state } = await setup();
    void pages.loadMore();
    vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 11 * 60_000 });
    pages.refresh();
    vi.useRealTimers();
    await server.call(1).reply({ items: ['c'] });
    expect(state()).toMatchObject({ data: { items: ['a', 'b', 'c'] }, loadingMore: false });
    expect(server.count()).toBe(2);
  });

  // The refresh is request 1 and the next page request 2, which fails first. Once the refresh
  // reports that there is no more, an error about a further page has lost its meaning.
  it('forgets a failed page when a refresh brings the whole list', async () => {
    const { server, pages, state } = await setup();
    vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 11 * 60_000 });
    pages.refresh();
    vi.useRealTimers();
    void pages.loadMore();
    await server.call(2).reply({ items: [], success: false, message: 'No connection' });
    expect(state().loadMoreError).toBe('No connection');
    await server.call(1).reply({ items: ['a'], more: false });
    expect(state()).toMatchObject({ data: { items: ['a'] }, loadMoreError: null });
  });

  // Removing a shifts what follows: page 2 was asked for with two items shown, but one is left.
  // Accepting d would skip c, so the answer is dropped and the page requested again with one item.
  it('requests the next page again when the list has changed meanwhile', async () => {
    const { server, requests, pages, state } = await setup();
    void pages.loadMore();
    pages.setItems(([, ...rest]) => rest);
    await server.call(1).reply({ items: ['d'] });
    expect(state()).toMatchObject({ data: { items: ['b'] }, loadingMore: true });
    await server.call(2).reply({ items: ['c'] });
    expect(state()).toMatchObject({ data: { items: ['b', 'c'] }, loadingMore: false });
    expect(requests.slice(1)).toEqual([
      [2, 2],
      [2, 1],
    ]);
  });

  // The reload starts the list over, so `loadingMore` ends at once and the late c is not added to
  // x.
  it('drops a page that arrives after a reload', async () => {
    const { server, pages, state } = await setup();
    void pages.loadMore();
    void pages.reload();
    expect(state().loadingMore).toBe(false);
    await server.call(2).reply({ items: ['x'] });
    await server.call(1).reply({ items: ['c'] });
    expect(state().data?.items).toEqual(['x']);
    // An empty page ends the list, even though `parse` says here that there is more.
    void pages.loadMore();
    await server.call(3).reply({ items: [] });
    expect(state().data).toMatchObject({ items: ['x'], more: false });
  });
});

// `run` resolves to whether the write was confirmed, and the callbacks and the store's state tell
// the same outcome in more detail.
describe('createWrite', () => {
  const setup = () => {
    const server = slowServer<{ success: boolean; message?: string }>();
    const write = createWrite<[], { success: boolean }>();
    const callbacks = { onDone: vi.fn(), onFailed: vi.fn() };
    write.update(server.fetcher, callbacks);
    return { server, write, callbacks };
  };

  // The second call resolves to false without a request, since the first is still busy. A refusal
  // sets the error and calls `onFailed` with the message and the response; only `success: true`
  // leads to `onDone`.
  it('runs one at a time, and reports only a confirmed success as one', async () => {
    const { server, write, callbacks } = setup();
    const first = write.run();
    expect(await write.run()).toBe(false);
    expect(server.count()).toBe(1);
    expect(write.store.get().busy).toBe(true);
    await server.call(0).reply({ success: false, message: 'Already sold.' });
    expect(await first).toBe(false);
    expect(callbacks.onDone).not.toHaveBeenCalled();
    expect(callbacks.onFailed).toHaveBeenCalledWith('Already sold.', {
      success: false,
      message: 'Already sold.',
    });
    expect(write.store.get()).toEqual({ busy: false, error: 'Already sold.' });

    const second = write.run();
    await server.call(1).reply({ success: true });
    expect(await second).toBe(true);
    expect(callbacks.onDone).toHaveBeenCalledOnce();
  });

  // A thrown `Failure` carries its own message, and there is no response to pass on, hence
  // undefined.
  it('reports the message of a failed step, and the outcome after unmount', async () => {
    const { server, write, callbacks } = setup();
    const run = write.run();
    await server.call(0).fail(new Failure('The photo is too large.'));
    await run;
    expect(callbacks.onFailed).toHaveBeenCalledWith('The photo is too large.', undefined);

    const late = write.run();
    // The write may still succeed on the server after the unmount, so its outcome is reported as
    // usual.
    write.detach();
    await server.call(1).reply({ success: true });
    expect(await late).toBe(true);
    expect(callbacks.onDone).toHaveBeenCalledOnce();
  });

  // Without an answer nobody knows whether the write took effect, and calling it failed would
  // invite a repeat. The given text therefore replaces the server's message, and `onFailed` stays
  // silent.
  it('that got no answer says what may have happened, in place of the failure', async () => {
    const { server, write, callbacks } = setup();
    const unconfirmed = 'The order may have been sent.';
    const lost = { success: false, message: 'No connection', _unanswered: true };
    write.update(server.fetcher, { ...callbacks, unconfirmed });
    const run = write.run();
    await server.call(0).reply(lost);
    expect(await run).toBe(false);
    expect(write.store.get().error).toBe(unconfirmed);
    expect(showAlert).toHaveBeenLastCalledWith('Not confirmed', unconfirmed);
    expect(callbacks.onFailed).not.toHaveBeenCalled();
  });

  it('that fails after a sign-out says nothing to the next user', async () => {
    const { server, write, callbacks } = setup();
    // The mock is shared, and the test before this one raised an alert.
    vi.mocked(showAlert).mockClear();
    session.patch({ side: 'customer', user: { id: 1 } });
    write.update(server.fetcher, { ...callbacks, unconfirmed: 'The order may have been sent.' });
    const run = write.run();
    // Another user takes over while the request is under way, so the run ends with false, no error
    // and no alert.
    session.patch({ user: { id: 2 } });
    const lost = { success: false, _unanswered: true };
    await server.call(0).reply(lost);
    expect(await run).toBe(false);
    expect(write.store.get()).toEqual({ busy: false, error: null });
    expect(showAlert).not.toHaveBeenCalled();
  });

  // Here `unconfirmed` is set, so a repeat with the same argument right after a success is
  // refused. "ring 2" is a different write and goes through, which makes two requests.
  it('that creates something ignores the second of two quick taps', async () => {
    const server = slowServer<{ success: boolean }>();
    const write = createWrite<[string], { success: boolean }>();
    write.update(server.fetcher, { unconfirmed: 'It may have been sent.' });
    const run = write.run('ring 1');
    await server.call(0).reply({ success: true });
    expect(await run).toBe(true);
    expect(await write.run('ring 1')).toBe(false);
    void write.run('ring 2');
    expect(server.count()).toBe(2);
  });

  it('that creates something can be repeated after the clock was put back', async () => {
    const server = slowServer<{ success: boolean }>();
    const write = createWrite<[], { success: boolean }>();
    write.update(server.fetcher, { unconfirmed: 'It may have been sent.' });
    // Faked before the first run, so that both runs read the same clocks.
    vi.useFakeTimers({ toFake: ['Date', 'performance'] });
    const run = write.run();
    await server.call(0).reply({ success: true });
    await run;
    // The date goes back an hour, then one second passes. Measured by the date, the second run
    // would come 3,599 seconds before the first and could be refused for an hour.
    vi.setSystemTime(Date.now() - 3_600_000);
    vi.advanceTimersByTime(1000);
    void write.run();
    vi.useRealTimers();
    expect(server.count()).toBe(2);
  });

  // An open form has the error in its state and needs no alert. A hidden or unmounted one can't
  // show it, so an alert is raised instead.
  it.each([
    ['open', 0],
    ['hidden', 1],
    ['unmounted', 1],
  ])('a failure on a form that is %s raises %i alerts', async (form, alerts) => {
    const { server, write } = setup();
    vi.mocked(showAlert).mockClear();
    const run = write.run();
    // Changes the options during the run: what counts is whether the form is visible when the
    // answer arrives.
    write.update(server.fetcher, { visible: form !== 'hidden' });
    if (form === 'unmounted') write.detach();
    await server.call(0).reply({ success: false, message: 'Already sold.' });
    await run;
    expect(showAlert).toHaveBeenCalledTimes(alerts);
  });
});
