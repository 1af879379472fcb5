import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';

vi.mock('@/platform/appInfo', () => ({
  packageId: 'com.quenza.customer',
  pageOrigin: () => '',
  buildExtra: {
    embed: '1',
    servers: { QUENZA_SERVER_ROOT: 'https://staff.test', QUENZA_ERP_ALT_HOST: 'office.test' },
  },
}));
const { getEmbedContext, waitEmbedToken } = await import('./embed');

const PAGE = 'https://app.test/';
const parent = { postMessage: vi.fn() };
let page: EventTarget;

/** Opens the app's page, as a frame in the page at `referrer`. */
function frame(address: string, referrer = '') {
  page = Object.assign(new EventTarget(), {
    parent,
    location: new URL(address),
    document: { referrer },
  });
  vi.stubGlobal('window', page);
}
const inStaffSite = (base: string) => `${PAGE}?erpBase=${encodeURIComponent(base)}`;

describe('the page around the app', () => {
  const staff = {
    parentOrigin: 'https://staff.test',
    erpOrigin: 'https://staff.test',
    local: false,
  };
  const office = {
    parentOrigin: 'https://office.test',
    erpOrigin: 'https://office.test',
    local: false,
  };
  const here = { parentOrigin: 'http://localhost:8000', erpOrigin: null, local: true };

  it.each([
    [staff, inStaffSite('https://staff.test'), 'https://staff.test/marketing?x=1'],
    [office, inStaffSite('https://office.test/'), ''],
    [null, inStaffSite('https://staff.test'), 'https://elsewhere.test/'],
    [null, inStaffSite('https://elsewhere.test'), 'https://elsewhere.test/'],
    [null, inStaffSite('http://staff.test'), ''],
    [null, inStaffSite('https://staff.test:8443'), ''],
    [null, inStaffSite('https://staff.test/x'), ''],
    [null, inStaffSite('https://staff.test?x=1'), ''],
    [null, inStaffSite('https://me@staff.test'), ''],
    [null, PAGE, 'https://staff.test/'],
    [here, 'http://127.0.0.1:81/', 'http://localhost:8000/x'],
    [null, 'http://127.0.0.1:81/?erpBase=https://staff.test', 'http://localhost:8000/x'],
    [null, 'http://127.0.0.1:81/', 'https://staff.test/'],
  ])('is %j for %s in "%s"', (expected, address, referrer) => {
    frame(address, referrer);
    expect(getEmbedContext()).toEqual(expected);
  });
});

describe('its session', () => {
  beforeEach(() => {
    vi.useFakeTimers();
    parent.postMessage.mockClear();
    frame(inStaffSite('https://staff.test'));
  });
  afterEach(() => vi.useRealTimers());

  const say = (data: unknown, from: object = {}) =>
    page.dispatchEvent(
      Object.assign(new Event('message'), {
        data,
        source: parent,
        origin: 'https://staff.test',
        ...from,
      }),
    );
  const auth = (token: unknown) => ({ type: 'qv-mkt-auth', token });

  it('is asked for until that page, and nobody else, hands it over', async () => {
    const heard = vi.fn();
    const token = waitEmbedToken().then(heard);
    await vi.advanceTimersByTimeAsync(1500);
    expect(parent.postMessage.mock.calls).toEqual(
      Array(3).fill([{ type: 'qv-mkt-ready' }, 'https://staff.test']),
    );
    say(auth('stolen'), { origin: 'https://elsewhere.test' });
    say(auth('stolen'), { source: {} });
    for (const bad of [auth('  '), auth('x'.repeat(16_385)), auth(5), { token: 'x' }, null])
      say(bad);
    await vi.advanceTimersByTimeAsync(0);
    expect(heard).not.toHaveBeenCalled();
    say(auth(' mine '));
    await token;
    expect(heard).toHaveBeenCalledExactlyOnceWith('mine');
    expect(vi.getTimerCount()).toBe(0);
  });

  it.each([
    [undefined, 8000],
    [0, 8000],
    [60_000, 30_000],
  ])('asked for with a limit of %s is waited for %i ms', async (limit, ms) => {
    const heard = vi.fn();
    void waitEmbedToken(limit).then(heard);
    await vi.advanceTimersByTimeAsync(ms - 1);
    expect(heard).not.toHaveBeenCalled();
    await vi.advanceTimersByTimeAsync(1);
    expect(heard).toHaveBeenCalledWith(null);
  });

  it('is no longer waited for once the app is closed', async () => {
    const closing = new AbortController();
    const token = waitEmbedToken(8000, closing);
    closing.abort();
    expect([await token, await waitEmbedToken(8000, closing)]).toEqual([null, null]);
  });
});
