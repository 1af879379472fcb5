import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';

import { api } from '@/net/storefront';
import type { PriceFormula } from '@/net/storefront/formulas';
import { showAlert } from '@/platform/alerts';
import { copiesOf, readRegisterPiece, registerItem } from '@/screens/staffPieces';

import { createCounter, type Counter } from './counter';
import { readCreatedCustomer, readRegisterCustomer } from './customers/customer';
import { breakdownOf, priceOf, priceStateOf } from './pricing/prices';
import { normFacet, searchRegister } from './search/findPieces';
import { scanHandlers } from './search/scanLookup';

vi.mock('@/platform/alerts', () => ({ showAlert: vi.fn() }));
// The scanner's screen needs a device; its pure functions don't.
vi.mock('@/screens/scanning/scanner/TagScanner', () => ({}));
vi.mock('@/ui/overlays/Toast', () => ({ showToast: vi.fn() }));

const row = (id: number, matricola: string, prezzo_vendita = 1234) => ({
  id: id + 900,
  matricola,
  prezzo_vendita,
  codice_modello: `SD${id}`,
  descrizione: 'Ring',
  riga: { oggetto_id: id, quantita: 1, extra: 'kept' },
});
const piece = (id: number, fromRegister = true) => ({
  ...registerItem(readRegisterPiece(row(id, `A${id}`)))!,
  fromRegister,
});
const formula = (id: number) => ({ id, codice: `F${id}`, nome: 'Fiera' }) as PriceFormula;
const CUSTOMER = readRegisterCustomer({ id: 7, codice: 'C001', ragione_sociale: 'Bellandi' })!;

function later<T>() {
  let resolve!: (value: T) => void;
  return { promise: new Promise<T>((done) => (resolve = done)), resolve };
}

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

describe('search', () => {
  const options = { filters: {}, isOvertaken: () => false };

  it('asks again for unavailable pieces, then for the other forms, and lists a piece once', async () => {
    const search = vi.spyOn(api, 'hvOggettiSearch').mockImplementation(async (q, _, __, more) => ({
      success: true,
      data: {
        '006699': more?.all ? [row(1, '1A2B')] : [],
        '1A2B': [row(1, '1A2B'), row(2, '1A2B0')],
      }[q],
    }));
    const { pieces } = await searchRegister('006699', options);
    expect(search.mock.calls.map(([q, , , more]) => [q, more?.all])).toEqual([
      ['006699', false],
      ['006699', true],
      ['6699', false],
      ['1A2B', false],
    ]);
    expect(pieces.map(({ id, price }) => [id, price])).toEqual([
      [1, 1300],
      [2, 1300],
    ]);
  });

  it('says that there is more, and that the register could not be reached', async () => {
    const data = Array.from({ length: 30 }, (_, id) => row(id, `A${id}`));
    vi.spyOn(api, 'hvOggettiSearch').mockResolvedValue({ success: true, data, stale: true });
    expect(await searchRegister('ring', options)).toMatchObject({ isCut: true, isStale: true });
  });

  it('reads facets of either form', () => {
    expect(normFacet([2024, null, {}, { id: 3, name: 'Rings', count: 9 }])).toEqual([
      { value: '2024', label: '2024', count: null },
      { value: '3', label: 'Rings', count: 9 },
    ]);
  });

  it('selects a submitted code on a connection slower than the debounce', async () => {
    const response = later<object>();
    const search = vi.spyOn(api, 'exhibitionProducts').mockReturnValue(response.promise);
    const counter = createCounter('storefront');
    counter.search.setText('P1');
    const submitted = counter.submissions.submit();
    await vi.advanceTimersByTimeAsync(1000);
    response.resolve({ success: true, items: [{ id: 1, price: 12_345 }] });
    await submitted;
    expect(search).toHaveBeenCalledOnce();
    expect(counter.selection.list()).toMatchObject([{ id: 1, price: 12_400 }]);
    expect(counter.search.state.get()).toMatchObject({ text: '', results: [] });
  });

  it('goes on when an interrupted order continues', async () => {
    const items = [{ id: 1 }];
    const search = vi.spyOn(api, 'exhibitionProducts').mockReturnValue(new Promise(() => {}));
    const counter = createCounter('storefront');
    const leave = counter.search.start();
    counter.search.setText('P1');
    await vi.advanceTimersByTimeAsync(1000);
    leave();
    search.mockResolvedValue({ success: true, items });
    counter.search.start();
    await vi.advanceTimersByTimeAsync(1000);
    expect(counter.search.state.get()).toMatchObject({ isSearching: false, results: items });
  });

  it('takes the exact piece of a scan, and else hands the code to the search box', async () => {
    const items = [1, 2].map((id) => ({ id, design: `P1${id}` }));
    vi.spyOn(api, 'exhibitionProducts').mockResolvedValue({ success: true, items });
    const counter = createCounter('storefront');
    const close = vi.fn();
    const { resolveScan } = scanHandlers(counter, close);
    expect(await resolveScan('p12', null)).toMatchObject({ piece: { id: 2 }, price: '' });
    expect(await resolveScan('P1', null)).toBeNull();
    expect(counter.search.state.get().text).toBe('P1');
    expect(close).toHaveBeenCalledOnce();
  });

  it('takes a piece out when its code is entered again, but not when it is entered twice at once', async () => {
    vi.spyOn(api, 'exhibitionProducts').mockResolvedValue({ success: true, items: [{ id: 1 }] });
    const { search, submissions, selection } = createCounter('storefront');
    for (const count of [1, 0]) {
      search.setText('P1');
      await Promise.all([submissions.submit(), submissions.submit()]);
      expect(selection.list()).toHaveLength(count);
    }
  });

  it('is a text input again once a submitted text has been looked up', async () => {
    vi.spyOn(api, 'exhibitionProducts').mockImplementation(async (text) => ({
      success: true,
      items: text === 'P1' ? [{ id: 1 }] : [],
    }));
    const { search, submissions, selection } = createCounter('storefront');
    const type = (text: string) => {
      for (let end = 1; end <= text.length; end++) submissions.type(text.slice(0, end));
    };
    for (const text of ['P1', 'ring']) {
      type(text);
      await submissions.submit();
      type(`${text}s`);
      expect(search.state.get().text).toBe(`${text}s`);
    }
    expect(selection.state.get()).toMatchObject({ pieces: { 1: {} }, missed: [] });

    // A word can be continued while it is still being looked up.
    search.setText('');
    type('ring');
    const lookup = submissions.submit();
    type('rings');
    await lookup;
    expect(search.state.get().text).toBe('rings');
    expect(selection.state.get().missed).toEqual([]);
  });

  /** Presses the keys and then the search key. A person takes longer for each than a scanner. */
  const enter = async ({ search, submissions }: Counter, keys: string, keyMs: number) => {
    const { text } = search.state.get();
    for (let end = 1; end <= keys.length; end++) {
      submissions.type(text + keys.slice(0, end));
      await vi.advanceTimersByTimeAsync(keyMs);
    }
    await submissions.submit();
  };

  it('looks up each code of a row of scans by itself, in order', async () => {
    const search = vi.spyOn(api, 'exhibitionProducts').mockImplementation(async (text) => {
      await new Promise((done) => setTimeout(done, 2000));
      return { success: true, items: text === 'X9' ? [] : [{ id: Number(text.slice(1)) }] };
    });
    const counter = createCounter('storefront');
    const { submissions, selection } = counter;
    const scan = async (code: string) => {
      for (let end = 1; end <= code.length; end++) submissions.type(code.slice(0, end));
      void submissions.submit();
      void submissions.submit();
      await vi.advanceTimersByTimeAsync(500);
    };
    for (const code of ['P1', 'X9', 'P12', 'P3']) await scan(code);
    counter.customers.select(CUSTOMER);
    await counter.generation.doGenerate();
    expect(counter.messages.shown.get().text).toMatch(/still being looked up/);
    await vi.advanceTimersByTimeAsync(8000);
    expect(search.mock.calls).toEqual([['P1'], ['X9'], ['P12'], ['P3']]);
    expect(selection.state.get()).toMatchObject({ missed: ['X9'], waiting: [] });
    expect(selection.list().map(({ id }) => id)).toEqual([1, 3, 12]);
    expect(counter.search.state.get().text).toBe('');

    await scan('P4');
    counter.generation.clear();
    await vi.advanceTimersByTimeAsync(2000);
    expect(selection.state.get()).toMatchObject({ pieces: {}, missed: [] });
  });

  it('takes a scanned code by itself, and a typed one as what the search box shows', async () => {
    const codes = ['P1', 'P3', 'P45', 'P46', '5', 'R1234567'];
    vi.spyOn(api, 'exhibitionProducts').mockImplementation(async (text) => ({
      success: true,
      items: codes.filter((code) => code.startsWith(text)).map((id) => ({ id })),
    }));
    const counter = createCounter('storefront');
    const { search, submissions, selection } = counter;
    const type = async (keys: string, shown: string) => {
      await enter(counter, keys, 150);
      expect(search.state.get().text).toBe(shown);
    };
    await type('P4', 'P4');
    await type('5', '');
    await type('ring', 'ring');
    await enter(counter, 'P1', 5);
    await type('P4', 'P4');
    await enter(counter, 'X9', 5);
    await enter(counter, 'P3', 5);
    // A person corrects the end of a code that was scanned.
    await enter(counter, 'R123456Z', 5);
    submissions.type('R123456');
    await vi.advanceTimersByTimeAsync(150);
    submissions.type('R1234567');
    await vi.advanceTimersByTimeAsync(150);
    await submissions.submit();
    expect(selection.list().map(({ id }) => id)).toEqual(['P45', 'P1', 'P3', 'R1234567']);
    // Staff have seen what was found for "P4", but perhaps not that the box has shown "X9".
    expect(selection.state.get().missed).toEqual(['X9']);
  });

  const SEARCH_KEY = null;

  it.each([
    ['typed on before the box was emptied', ['P12', 200, SEARCH_KEY, 'P123', 200, 'P1234', 200]],
    ['typed on while the phone was busy', ['P12', 200, SEARCH_KEY, 500, 'P1234', 150]],
    [
      'scanned after a text was deleted',
      ['P4', 200, SEARCH_KEY, 500, 'P46', 200, '', 'P', 'P1234'],
    ],
  ])('looks up the whole of a code that was %s', async (_, steps) => {
    const search = vi.spyOn(api, 'exhibitionProducts').mockResolvedValue({ items: [] });
    const { submissions } = createCounter('storefront');
    for (const step of [...steps, SEARCH_KEY]) {
      if (typeof step === 'string') submissions.type(step);
      else if (step) await vi.advanceTimersByTimeAsync(step);
      else void submissions.submit();
    }
    expect(search).toHaveBeenLastCalledWith('P1234');
  });

  it('adds a tag that was scanned before Android had emptied the search box', async () => {
    vi.spyOn(api, 'exhibitionProducts').mockImplementation(async (text) => ({
      success: true,
      items: /^P[^P]+$/.test(text) ? [{ id: Number(text.slice(1)) }] : [],
    }));
    const { submissions, selection } = createCounter('storefront');
    for (const [shown, code] of [
      ['', 'P1'],
      ['P1', 'P2'],
      ['P1P2', 'P3'],
      ['', 'P34'],
    ] as const) {
      for (let end = 1; end <= code.length; end++) submissions.type(shown + code.slice(0, end));
      await submissions.submit();
    }
    // Built-in scanners enter a code at once. This one begins like the last.
    await vi.advanceTimersByTimeAsync(500);
    submissions.type('P345');
    await submissions.submit();
    // The phone was busy, and only now comes to the keys that were pressed meanwhile.
    const pressedAt = performance.now() + 50;
    await vi.advanceTimersByTimeAsync(500);
    submissions.type('P345P6', pressedAt);
    await submissions.submit(pressedAt + 5);
    expect(selection.list().map(({ id }) => id)).toEqual([1, 2, 3, 6, 34, 345]);
  });

  it('names each code that failed until a search for it has been answered', async () => {
    const respond = vi.spyOn(api, 'exhibitionProducts');
    respond.mockResolvedValue({ success: false, _network: true });
    const counter = createCounter('storefront');
    const { search, submissions, selection } = counter;
    const codes = ['P1', 'P2', 'P3'];
    for (const code of codes) await enter(counter, code, 5);
    const searchForEach = async () => {
      for (const code of codes) {
        submissions.showMissed();
        expect(search.state.get().text).toBe(code);
        await vi.advanceTimersByTimeAsync(300);
      }
    };
    await searchForEach();
    expect(selection.state.get().missed).toEqual(codes);
    respond.mockResolvedValue({ success: true, items: [] });
    await searchForEach();
    expect(selection.state.get().missed).toEqual([]);
  });

  it.each([
    ['another code continues its own', {}, false],
    ['a filter hides it', { serie: 'Fiera' }, false],
    ['it is not available', {}, true],
  ])('adds the piece that was scanned, although %s', async (_, filters, isSold) => {
    const rows = [row(1, '1A2B0'), row(2, '1A2B')];
    vi.spyOn(api, 'hvOggettiSearch').mockImplementation(async (_, __, ___, options) => ({
      data: options?.serie || (isSold && !options?.all) ? rows.slice(0, 1) : rows,
    }));
    const { search, submissions, selection } = createCounter('register');
    search.setFilters(filters);
    for (const code of ['1A2B', '00006699']) {
      selection.clear();
      search.setText(code);
      await submissions.submit();
      expect(selection.list()).toMatchObject([{ id: 2 }]);
    }
  });

  it.each([
    ['352', '160'],
    ['160', '1352'],
  ])('adds no piece if the request for %s has failed and %s is found', async (failing, serial) => {
    vi.spyOn(api, 'hvOggettiSearch').mockImplementation(async (q = '') =>
      q === failing
        ? { success: false, _network: true }
        : { data: serial.includes(q) ? [row(1, serial)] : [] },
    );
    const { search, submissions, selection } = createCounter('register');
    search.setText('352');
    await submissions.submit();
    expect(selection.list()).toEqual([]);
    expect(search.state.get()).toMatchObject({ text: '352', results: [] });
    expect(search.state.get().error).toBeTruthy();
  });

  it('adds the piece that another form of the code finds when the register refuses the code itself', async () => {
    vi.spyOn(api, 'hvOggettiSearch').mockImplementation(async (q) =>
      q === '160' ? { data: [row(1, '160')] } : { success: false, _status: 404 },
    );
    const { search, submissions, selection } = createCounter('register');
    search.setText('352');
    await submissions.submit();
    expect(selection.list()).toMatchObject([{ id: 1 }]);
  });

  it('adds the piece of a certificate number, although a filter hides it', async () => {
    vi.spyOn(api, 'hvOggettiSearch').mockImplementation(async (_, __, ___, options) => ({
      data: options?.serie ? [] : [row(2, '1A2B')],
    }));
    const { search, submissions, selection } = createCounter('register');
    search.setFilters({ serie: 'Fiera' });
    search.setText('GIA 2141438171');
    await submissions.submit();
    expect(selection.list()).toMatchObject([{ id: 2 }]);
  });

  it("leaves the camera's search alone when a tag scanned before it isn't found", async () => {
    const [first, second] = [later<object>(), later<object>()];
    vi.spyOn(api, 'exhibitionProducts')
      .mockReturnValueOnce(first.promise)
      .mockReturnValueOnce(second.promise);
    const counter = createCounter('storefront');
    counter.submissions.type('X9');
    const scanned = counter.submissions.submit();
    const card = scanHandlers(counter, vi.fn()).resolveScan('P1', null);
    first.resolve({ success: true, items: [] });
    await scanned;
    second.resolve({ success: true, items: [{ id: 1 }] });
    expect(await card).toMatchObject({ piece: { id: 1 } });
    expect(counter.selection.state.get().missed).toEqual(['X9']);
  });

  it('returns to the typed text after a scan that found nothing', async () => {
    vi.spyOn(api, 'exhibitionProducts').mockImplementation(async (text) => ({
      success: true,
      items: text === 'ring' ? [{ id: 1 }] : [],
    }));
    const counter = createCounter('storefront');
    counter.search.setText('ring');
    await vi.advanceTimersByTimeAsync(300);
    expect(await scanHandlers(counter, vi.fn()).resolveScan('X9', null)).toBeNull();
    counter.search.repeat();
    await vi.advanceTimersByTimeAsync(0);
    expect(counter.search.state.get()).toMatchObject({
      searchedText: 'ring',
      results: [{ id: 1 }],
    });
  });
});

describe('formula prices', () => {
  it('belong to the formula that asked for them', async () => {
    const slow = later<object>();
    vi.spyOn(api, 'hvPrezzo')
      .mockReturnValueOnce(slow.promise)
      .mockResolvedValueOnce({ prezzo: 2001, calcolo: { formula: 'F2' } });
    const { pricing, toggle } = createCounter('register');
    toggle(piece(1));
    const first = pricing.formulaPrices.choose(formula(1));
    await pricing.formulaPrices.choose(formula(2));
    slow.resolve({ prezzo: 999, calcolo: { formula: 'F1' } });
    await first;
    expect(pricing.formulaPrices.priced()).toMatchObject([{ price: 2100 }]);
    const prices = pricing.formulaPrices.state.get();
    expect(breakdownOf(piece(1), prices)).toMatchObject({ formula: 'F2' });
  });

  it('reach all of 300 pieces when the phone runs five slow requests at a time', async () => {
    const lanes = [0, 0, 0, 0, 0];
    vi.spyOn(api, 'hvPrezzo').mockImplementation(async () => {
      const end = Math.max(lanes.shift()!, Date.now()) + 500;
      lanes.push(end);
      const wait = end - Date.now();
      await new Promise((done) => setTimeout(done, wait));
      return wait > 10_000 ? { success: false, _timeout: true } : { prezzo: 2000 };
    });
    const { pricing, toggle } = createCounter('register');
    for (let id = 1; id <= 300; id++) toggle(piece(id));
    void pricing.formulaPrices.choose(formula(1));
    await vi.runAllTimersAsync();
    const priced = pricing.formulaPrices.priced();
    expect(priced?.filter(({ price }) => price === 2000)).toHaveLength(300);
  });

  it.each([
    [{ prezzo: null }, 'none'],
    [{ prezzo: 0 }, 'none'],
    [{ success: false }, 'failed'],
  ])(
    'that are missing (%j) give way to neither the item price nor the last formula',
    async (...row) => {
      const [response, state] = row;
      vi.spyOn(api, 'hvPrezzo').mockResolvedValueOnce({ prezzo: 672 }).mockResolvedValue(response);
      const { pricing, toggle } = createCounter('register');
      const { choose, priced, complete, state: prices } = pricing.formulaPrices;
      toggle(piece(1));
      await choose(formula(1));
      expect(priced()).toMatchObject([{ price: 700 }]);
      await choose(formula(2));
      expect(priceStateOf(piece(1), prices.get())).toBe(state);
      expect([priceOf(piece(1), prices.get()), await complete()]).toEqual([null, null]);
      // The house has entered it meanwhile.
      vi.spyOn(api, 'hvPrezzo').mockResolvedValueOnce({ prezzo: 800 });
      expect(await complete()).toMatchObject([{ price: 800 }]);
      await choose(null);
      expect(priced()).toMatchObject([{ price: 1300 }]);
    },
  );

  it('are asked for again when a piece is selected again', async () => {
    const price = vi.spyOn(api, 'hvPrezzo').mockResolvedValue({ prezzo: 1000 });
    const { pricing, toggle } = createCounter('register');
    const { choose, complete, state } = pricing.formulaPrices;
    toggle(piece(1));
    await choose(formula(1));
    toggle(piece(1));
    price.mockResolvedValue({ prezzo: 1500 });
    toggle(piece(1));
    expect(priceOf(piece(1), state.get())).toBe(1300);
    expect(await complete()).toMatchObject([{ price: 1500 }]);
  });

  it('are asked for all pieces, although the register refuses those of some', async () => {
    const refuse = vi.fn(async () => new Response('{"message":"No"}', { status: 404 }));
    vi.stubGlobal('fetch', refuse);
    const { pricing, toggle } = createCounter('register');
    for (let id = 1; id <= 12; id++) toggle(piece(id));
    await pricing.formulaPrices.choose(formula(1));
    vi.unstubAllGlobals();
    expect(refuse).toHaveBeenCalledTimes(12);
  });

  it('are those of the search results, and a scan card has the item price', async () => {
    vi.spyOn(api, 'hvPrezzo').mockResolvedValue({ prezzo: 672 });
    vi.spyOn(api, 'hvScan').mockResolvedValue({ success: true, ...row(1, 'A1') });
    const search = vi
      .spyOn(api, 'hvOggettiSearch')
      .mockImplementation(async (_, __, id) => ({ data: [row(1, 'A1', id ? 672 : 1234)] }));
    const counter = createCounter('register');
    counter.chooseFormula(formula(1));
    const { resolveScan } = scanHandlers(counter, vi.fn());
    expect(await resolveScan('A1', null)).toMatchObject({ price: '€ 1,300.00' });

    counter.search.setText('A1');
    await vi.runAllTimersAsync();
    const [found] = counter.search.state.get().results;
    counter.chooseFormula(null);
    const { formulaPrices } = counter.pricing;
    counter.toggle(found!);
    expect(formulaPrices.priced()).toBeNull();
    expect(await formulaPrices.complete()).toMatchObject([{ price: 1300 }]);
    expect(counter.search.state.get().results).toMatchObject([{ price: 1300 }]);
    expect(search).toHaveBeenCalled();
  });

  it('are asked for again when another one is chosen while a code is looked up', async () => {
    vi.spyOn(api, 'hvOggettiSearch').mockImplementation(async (_, __, id) => {
      await new Promise((done) => setTimeout(done, 100));
      return { data: ['A21', 'A22'].map((code, index) => row(index, code, id ? 672 : 1234)) };
    });
    const counter = createCounter('register');
    counter.search.setText('A2');
    void counter.submissions.submit();
    // After the search for the exact code.
    await vi.advanceTimersByTimeAsync(150);
    counter.chooseFormula(formula(1));
    await vi.runAllTimersAsync();
    const { text, results } = counter.search.state.get();
    expect(text).toBe('A2');
    expect(results).toMatchObject([{ price: 700 }, { price: 700 }]);
  });
});

it("keeps each currency's rate, also through a second response", async () => {
  const data = [
    { id: 1, codice: 'EUR', predefinita: true },
    { id: 2, codice: 'USD' },
    { id: 3, codice: 'GBP' },
  ];
  vi.spyOn(api, 'hvValute').mockResolvedValue({ success: true, data });
  const { pricing } = createCounter('register');
  await pricing.loadCurrencies();
  const late = pricing.loadCurrencies();
  pricing.chooseCurrency(pricing.state.get().currencies[1]!);
  pricing.typeRate('1.1');
  await late;
  expect(pricing.state.get()).toMatchObject({ currency: { codice: 'USD' }, typedRate: '1.1' });

  const rates = [2, 0, 1].map((index) => {
    pricing.chooseCurrency(pricing.state.get().currencies[index]!);
    return pricing.state.get().typedRate;
  });
  expect(rates).toEqual(['1', '1', '1.1']);
});

describe('customers', () => {
  it('lets the newest search win', async () => {
    const slow = later<object>();
    vi.spyOn(api, 'hvClienti')
      .mockReturnValueOnce(slow.promise)
      .mockResolvedValueOnce({ success: true, data: [{ id: 2 }] });
    const { customers } = createCounter('register');
    customers.watch();
    await vi.advanceTimersByTimeAsync(250);
    customers.setQuery('new');
    await vi.advanceTimersByTimeAsync(250);
    slow.resolve({ success: true, data: [{ id: 1 }] });
    await vi.advanceTimersByTimeAsync(0);
    expect(customers.state.get().results).toMatchObject([{ id: 'hv-2', name: '#2' }]);
  });

  it('keeps the customer who was picked while another was being created', async () => {
    const response = later<object>();
    vi.spyOn(api, 'hvClienteCreate').mockReturnValue(response.promise);
    const { customers } = createCounter('register');
    customers.editForm({ name: 'Ravi' });
    const created = customers.createCust();
    customers.select(CUSTOMER);
    response.resolve({ success: true, cliente: { id: 9 } });
    await created;
    expect(customers.state.get()).toMatchObject({ picked: CUSTOMER, form: { name: '' } });
    expect(customers.recent.list.get()).toMatchObject([{ id: 'hv-9', name: 'Ravi' }]);
  });

  it.each([
    [{ success: true, cliente: { id: 5 } }, 'hv-5'],
    [{ existing: { id: 6 } }, 'hv-6'],
    [{ success: true, existing: true }, undefined],
    [{ success: true, data: { ragione_sociale: 'No id' } }, undefined],
    [{ success: false, data: { id: 5 } }, undefined],
  ])('reads the created customer of %j', (response, id) => {
    expect(readCreatedCustomer(response, 'Typed')?.id).toBe(id);
  });
});

describe('generating', () => {
  const chooseSlowFormula = (response: object) => {
    const slow = later<object>();
    vi.spyOn(api, 'hvPrezzo').mockReturnValueOnce(slow.promise).mockResolvedValue(response);
    const counter = createCounter('register');
    counter.toggle(piece(1));
    counter.customers.select(CUSTOMER);
    void counter.pricing.formulaPrices.choose(formula(1));
    counter.generation.openGenerate('proforma');
    return { ...counter, next: counter.generation.doGenerate(), respond: slow.resolve };
  };

  it('waits for the formula prices that are on their way', async () => {
    const { next, respond } = chooseSlowFormula({});
    respond({ prezzo: 672 });
    const draft = { formula_label: 'F1 · Fiera', righe: [{ prezzo: 700 }] };
    expect(await next).toMatchObject({ params: { draft } });
  });

  it('stops waiting when the sheet is closed, even if it is opened again', async () => {
    const { generation, next, respond } = chooseSlowFormula({});
    generation.back();
    generation.openGenerate('proforma');
    expect(await next).toBeUndefined();
    const again = generation.doGenerate();
    respond({ prezzo: 672 });
    expect(await again).toMatchObject({ params: { draft: { righe: [{ prezzo: 700 }] } } });
  });

  it('stays open when its prices arrive under another screen', async () => {
    const { generation, messages, next, respond } = chooseSlowFormula({});
    messages.attach()();
    respond({ prezzo: 672 });
    expect(await next).toBeUndefined();
    expect(generation.state.get()).toMatchObject({ isOpen: true, isGenerating: false });
  });

  it('goes on without a piece that is taken out while its price is on the way', async () => {
    const slow = later<object>();
    vi.spyOn(api, 'hvPrezzo').mockReturnValueOnce(slow.promise).mockResolvedValue({ prezzo: 672 });
    const { pricing, customers, generation, toggle } = createCounter('register');
    [piece(1), piece(2)].forEach(toggle);
    customers.select(CUSTOMER);
    void pricing.formulaPrices.choose(formula(1));
    generation.openGenerate('proforma');
    const next = generation.doGenerate();
    await vi.advanceTimersByTimeAsync(100);
    toggle(piece(1));
    expect(await next).toMatchObject({ params: { draft: { righe: [{ oggetto_id: 2 }] } } });
  });

  it('stops while a price is missing, and requests it again with the next attempt', async () => {
    const lost = { success: false, _timeout: true };
    const { generation, messages, next, respond } = chooseSlowFormula(lost);
    respond(lost);
    expect(await next).toBeUndefined();
    expect(messages.shown.get().text).toMatch(/prices are missing/);
    vi.spyOn(api, 'hvPrezzo').mockResolvedValue({ prezzo: 672 });
    const draft = { righe: [{ prezzo: 700 }] };
    expect(await generation.doGenerate()).toMatchObject({ params: { draft } });
  });

  it('hands the register one line for each copy, and empties the counter once saved', async () => {
    const { selection, customers, generation, toggle } = createCounter('register');
    toggle({ ...piece(2), riga: null, price: 0 });
    toggle(piece(1));
    selection.addCopy(piece(1));
    customers.select(CUSTOMER);
    customers.state.patch({ memo: 'M-12' });
    customers.typeDate('2025-01-31');
    generation.state.patch({ notes: 'Gift wrap' });

    const next = await generation.doGenerate();
    if (next?.route !== 'ProformaPreview') throw new Error('No draft was handed over.');
    const { draft } = next.params;
    const line = { oggetto_id: 1, quantita: 1, extra: 'kept', prezzo: 1300 };
    expect(draft.righe).toEqual([line, line, { oggetto_id: 2, quantita: 1 }]);
    expect(draft).toMatchObject({
      cliente_id: 7,
      note: 'Memo No. M-12 · Date 2025-01-31 · Customer C001 · Gift wrap',
      items: [{ qty: 2 }, { qty: 1 }],
    });
    expect(selection.list()).toHaveLength(2);
    draft.onSaved?.();
    expect(selection.list()).toEqual([]);
    expect(customers.state.get()).toMatchObject({ picked: null, memo: '' });
  });

  it("never hands on a formula's price with a piece that has no item price", async () => {
    const free = { ...row(1, 'A1', 0), riga: { oggetto_id: 1, prezzo: 0 } };
    const priced = { ...row(1, 'A1', 672), riga: { oggetto_id: 1, prezzo: 672 } };
    vi.spyOn(api, 'hvOggettiSearch').mockImplementation(async (_, __, id) => ({
      data: [id ? priced : free],
    }));
    const counter = createCounter('register');
    counter.chooseFormula(formula(1));
    const [found] = await counter.search.runSearch('A1');
    counter.chooseFormula(null);
    counter.toggle(found!);
    counter.customers.select(CUSTOMER);
    const draft = { righe: [{ prezzo: 0 }], items: [{ price: 0 }] };
    expect(await counter.generation.doGenerate()).toMatchObject({ params: { draft } });
  });

  it('keeps what was entered while the save was on its way', async () => {
    const { selection, customers, generation, toggle } = createCounter('register');
    [piece(1), piece(2)].forEach(toggle);
    customers.select(CUSTOMER);
    const next = await generation.doGenerate();
    if (next?.route !== 'ProformaPreview') throw new Error('No draft was handed over.');

    toggle(piece(3));
    selection.addCopy(piece(2));
    customers.state.patch({ memo: 'M-13' });
    generation.state.patch({ notes: 'Engrave' });
    next.params.draft.onSaved?.();
    expect(selection.list()).toMatchObject([{ id: 2 }, { id: 3 }]);
    expect(selection.state.get().lines[2]).toEqual({ copies: 1 });
    expect(customers.state.get()).toMatchObject({ picked: null, memo: 'M-13' });
    expect(generation.state.get().notes).toBe('Engrave');
  });

  it('takes exactly the saved order off, also once the next customer is picked', async () => {
    const { selection, customers, generation, toggle } = createCounter('register');
    [piece(1), piece(2)].forEach(toggle);
    customers.select(CUSTOMER);
    customers.state.patch({ memo: 'M-12' });
    generation.state.patch({ notes: 'Engrave: for Lucia' });
    const next = await generation.doGenerate();
    if (next?.route !== 'ProformaPreview') throw new Error('No draft was handed over.');

    next.params.draft.onSaving?.(true);
    customers.select({ ...CUSTOMER, id: 'hv-8' });
    expect(await generation.doGenerate()).toBeUndefined();
    // The next customer wants this one too.
    toggle(piece(2));
    toggle(piece(2));
    next.params.draft.onSaved?.();
    expect(selection.list()).toMatchObject([{ id: 2 }]);
    expect(customers.state.get()).toMatchObject({ picked: { id: 'hv-8' }, memo: '' });
    expect(generation.state.get().notes).toBe('');
    next.params.draft.onSaving?.(false);
    const note = expect.not.stringMatching(/M-12|Lucia/);
    expect(await generation.doGenerate()).toMatchObject({ params: { draft: { note } } });
  });

  it("keeps an order's customer and texts while its pieces are exchanged, until it was sent", async () => {
    const { selection, customers, generation, toggle } = createCounter('register');
    const type = (notes: string, memo: string) => {
      generation.state.patch({ notes });
      customers.state.patch({ memo });
    };
    const entered = () => {
      const { picked, memo } = customers.state.get();
      return [picked?.id, memo, generation.state.get().notes];
    };
    toggle(piece(1));
    customers.select(CUSTOMER);
    type('Engrave: for Lucia', 'M-12');
    const exchange = async (isRefused: boolean) => {
      const next = await generation.doGenerate();
      if (next?.route !== 'ProformaPreview') throw new Error('No draft was handed over.');
      next.params.draft.onSaving?.(true);
      next.params.draft.onSaving?.(false, isRefused);
      selection.list().forEach(toggle);
      toggle(piece(2));
    };
    await generation.doGenerate();
    [piece(1), piece(1)].forEach(toggle);
    await exchange(true);
    expect(entered()).toEqual([CUSTOMER.id, 'M-12', 'Engrave: for Lucia']);
    await exchange(false);
    expect(entered()).toEqual([undefined, '', '']);

    type('Gift wrap', 'M-13');
    generation.clear();
    expect([...entered(), selection.list()]).toEqual([undefined, '', '', []]);
  });

  it("brings copies back with their piece, but not to the next customer's order", async () => {
    const { selection, customers, generation, toggle } = createCounter('register');
    const copies = () => {
      [piece(1), piece(1)].forEach(toggle);
      return copiesOf(piece(1), selection.state.get().lines);
    };
    toggle(piece(1));
    selection.addCopy(piece(1));
    customers.select(CUSTOMER);
    expect(copies()).toBe(2);
    // The next customer wants it too, while the first one's proforma is being saved.
    const next = await generation.doGenerate();
    if (next?.route !== 'ProformaPreview') throw new Error('No draft was handed over.');
    next.params.draft.onSaving?.(true);
    expect(copies()).toBe(1);

    customers.select(CUSTOMER);
    selection.addCopy(piece(1));
    toggle(piece(1));
    customers.select({ ...CUSTOMER, id: 'hv-8' });
    toggle(piece(1));
    expect(copiesOf(piece(1), selection.state.get().lines)).toBe(1);
  });

  it('ends an unfinished new customer and a customer search with their order', async () => {
    const { customers, generation, toggle } = createCounter('register');
    const typed = () => {
      const { query, form, isAdding } = customers.state.get();
      return [query, form.phone, isAdding];
    };
    toggle(piece(1));
    customers.startAdding();
    customers.editForm({ phone: '555-01' });
    customers.select(CUSTOMER);
    customers.setQuery('maison');
    const next = await generation.doGenerate();
    if (next?.route !== 'ProformaPreview') throw new Error('No draft was handed over.');
    expect(typed()).toEqual(['maison', '555-01', true]);
    next.params.draft.onSaved?.();
    expect(typed()).toEqual(['', '', false]);

    customers.startAdding();
    customers.editForm({ phone: '555-02' });
    next.params.draft.onSaved?.();
    expect(typed()).toEqual(['', '555-02', true]);
    generation.clear();
    expect(typed()).toEqual(['', '', false]);
  });

  it('leaves the next order open when an earlier document is saved', async () => {
    const response = later<object>();
    vi.spyOn(api, 'exhibitionGenerate').mockReturnValue(response.promise);
    const { customers, generation, messages, toggle } = createCounter('storefront');
    toggle(piece(1, false));
    customers.select(CUSTOMER);
    generation.openGenerate('quotation');
    await generation.doGenerate('sent');
    const first = generation.doGenerate('sent', true);
    generation.back();
    toggle(piece(2, false));
    response.resolve({ success: true, doc: { id: 704, doc_number: 'QT-4' } });
    expect(await first).toBeUndefined();
    expect(messages.shown.get().text).toBe('Saved as QT-4');
    expect(generation.state.get().isOpen).toBe(true);
  });

  it('dates each proforma to its own day, unless another date was typed', async () => {
    vi.setSystemTime('2026-09-04T15:00Z');
    const { customers, generation, toggle } = createCounter('register');
    toggle(piece(1));
    customers.select(CUSTOMER);
    vi.setSystemTime('2026-09-05T08:00Z');
    const draft = (data: string) => ({ params: { draft: { data } } });
    expect(await generation.doGenerate()).toMatchObject(draft('2026-09-05'));
    customers.typeDate('2026-09-01');
    customers.select(CUSTOMER);
    expect(await generation.doGenerate()).toMatchObject(draft('2026-09-01'));
    vi.setSystemTime('2026-09-06T08:00Z');
    customers.select(CUSTOMER);
    expect(await generation.doGenerate()).toMatchObject(draft('2026-09-06'));
  });

  it.each([
    ['no customer', null, [piece(1)], /pick or add a customer/],
    ['a storefront customer', { ...CUSTOMER, hv: undefined }, [piece(1)], /local-only/],
    ['a storefront piece', CUSTOMER, [piece(1), piece(2, false)], /not from the register/],
  ])('refuses a register draft with %s', async (_, customer, pieces, message) => {
    const counter = createCounter('register');
    pieces.forEach(counter.toggle);
    if (customer) counter.customers.select(customer);
    expect(await counter.generation.doGenerate()).toBeUndefined();
    expect(counter.messages.shown.get().text).toMatch(message);
  });

  it.each([
    ['a storefront customer by their id', { ...CUSTOMER, id: 12, hv: undefined }, 12],
    ['a register customer by name only', CUSTOMER, 0],
  ])('names %s to the storefront', async (_, customer, customer_id) => {
    const send = vi.spyOn(api, 'exhibitionGenerate').mockResolvedValue({ success: false });
    const { customers, generation, toggle } = createCounter('storefront');
    toggle(piece(1, false));
    customers.select(customer);
    await generation.doGenerate('draft', true);
    expect(send.mock.lastCall?.[0]).toMatchObject({ customer_id, customer_name: 'Bellandi' });
  });

  it('sends once, and offers the list where an unanswered document may stand', async () => {
    vi.mocked(showAlert).mockImplementation((_, __, buttons) => buttons?.at(-1)?.onPress?.());
    const send = vi
      .spyOn(api, 'exhibitionGenerate')
      .mockResolvedValue({ success: false, _unanswered: true });
    const { customers, generation, selection, toggle } = createCounter('storefront');
    toggle(piece(1, false));
    customers.select(CUSTOMER);
    const results = [generation.doGenerate('sent', true), generation.doGenerate('sent', true)];
    expect(await Promise.all(results)).toMatchObject([{ route: 'Orders' }, undefined]);
    expect(send).toHaveBeenCalledOnce();
    expect(vi.mocked(showAlert).mock.lastCall?.[1]).toMatch(/may have been saved/);
    expect(selection.list()).toHaveLength(1);

    // The next order is somebody else's.
    generation.clear();
    expect(customers.state.get().picked).toBeNull();
    toggle(piece(1, false));
    customers.select(CUSTOMER);
    generation.clear();
    expect(customers.state.get().picked).toMatchObject(CUSTOMER);
  });
});
