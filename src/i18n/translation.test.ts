/*
 * Runs the language, phrase and machine translation modules together against a stubbed server,
 * simulated storage and fake timers. Those modules keep their state at module level, so a test
 * that needs them calls `start` for a fresh launch, sets a language, asks for phrases and advances
 * the clock until a batch is due. The stub records what was sent in `requests` and answers with
 * whatever `respond` returns, which a test can replace midway.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';

import { translatable } from './machine';

type TranslateRequest = { to: string; texts: string[] };
let requests: TranslateRequest[] = [];
/**
 * A returned string becomes the response body as it stands; anything else is sent as JSON.
 */
let respond: (request: TranslateRequest) => unknown;

/**
 * The prefix shows which language a text was requested in, as in "gu:Rings".
 */
const marked = ({ to, texts }: TranslateRequest) => ({
  success: true,
  map: Object.fromEntries(texts.map((text) => [text, `${to}:${text}`])),
});

beforeEach(() => {
  vi.useFakeTimers();
  requests = [];
  respond = marked;
  vi.stubGlobal('fetch', async (url: string, { body }: { body: string }) => {
    // Fails on a double slash, which a base URL ending in a slash would give if it were not
    // stripped.
    expect(url).toMatch(/[^/]\/translate$/);
    requests.push(JSON.parse(body));
    const reply = respond(requests[requests.length - 1] as TranslateRequest);
    return new Response(typeof reply === 'string' ? reply : JSON.stringify(reply));
  });
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
  delete globalThis.__deviceStart;
});

/** Simulates an app launch with this persisted storage. */
async function start(storage: Record<string, string> = {}) {
  globalThis.__deviceStart = { storage };
  // Drops the dictionaries, caches and queue of the previous launch. Without this, a text
  // requested in one test would count as already requested in the next.
  vi.resetModules();
  const languages = await import('./languages');
  const { translatePhrase } = await import('./phrases');
  return { ...languages, translatePhrase };
}
/**
 * The async variant also lets promises settle between timers, which `flush` needs: it schedules
 * the next batch only after its response.
 */
const advance = (ms: number) => vi.advanceTimersByTimeAsync(ms);
/**
 * Numbered with letters, because a text containing a digit is never sent.
 */
const texts = (count: number) =>
  Array.from({ length: count }, (_, i) => `Ring ${String.fromCharCode(97 + i)}`);

it('looks a key up in the language, then English, then the fallback, then returns the key', async () => {
  const { setLang, t } = await start();
  expect([t('notifications'), t('face_login', 'Login with Face')]).toEqual([
    'Alerts',
    'Login with Face',
  ]);
  await setLang('it');
  expect(t('notifications')).toBe('Notifiche');
  expect(t('dont_have_account')).toBe('Non hai un account? ');
  // Lookup goes through a Map, so "constructor" does not find an inherited property. An empty
  // fallback is still a fallback and is returned.
  expect([t('constructor', ''), t('constructor')]).toEqual(['', 'constructor']);
});

it('switches language once it has loaded, and the latest call wins', async () => {
  const { setLang, getLang, t, onLanguageChange } = await start();
  const listener: string[] = [];
  onLanguageChange(() => listener.push(`${getLang()} ${t('login')}`));
  // Deliberately not awaited: the Hindi call below must overtake it, after which the Thai one
  // finds that it is no longer the requested language and changes nothing.
  const first = setLang('th');
  expect(getLang()).toBe('en');
  await Promise.all([first, setLang('hi')]);
  for (const unknown of ['fr', 'HI', '']) await setLang(unknown);
  expect(listener).toEqual(['hi लॉगिन']);
  // English is loaded from the start, so the switch happens before `setLang` returns its promise.
  void setLang('en');
  expect(getLang()).toBe('en');
});

// Each row avoids a request for its own reason. "Notifiche" is already Italian and maps to itself,
// "Non hai un account?" matches because translated strings are stored trimmed, and "Ring 12" is
// refused for its digits.
it.each([
  ['en', 'Home', 'Home'],
  ['hi', 'Home', 'होम'],
  ['hi', '  Home\n', '  होम\n'],
  ['gu', 'Welcome back,', 'પાછા સ્વાગત છે,'],
  ['it', 'Home', 'Home'],
  ['it', 'Notifiche', 'Notifiche'],
  ['it', 'Non hai un account?', 'Non hai un account?'],
  ['it', '', ''],
  ['th', 'ทองคำ 18 กะรัต', 'ทองคำ 18 กะรัต'],
  ['it', 'Ring 12', 'Ring 12'],
])('in %s shows "%s" as "%s" without a request', async (lang, text, shown) => {
  const { setLang, translatePhrase } = await start();
  await setLang(lang);
  expect(translatePhrase(text)).toBe(shown);
  await advance(5000);
  expect(requests).toEqual([]);
});

// The limits are 2 and 160 characters after trimming. Two or three capitals count as a code, so
// "EMI" is refused while "GOLD" passes; the Hindi word lacks two adjacent Latin letters.
it.each([
  ['ok', true],
  ['  ok  ', true],
  ['GOLD', true],
  ['a'.repeat(160), true],
  ['a'.repeat(161), false],
  ['OK', false],
  ['EMI', false],
  ['a', false],
  ['Ring 12', false],
  ['meera@example.com', false],
  ['अंगूठी', false],
])('"%s" may be sent: %s', (text, expected) => expect(translatable(text)).toBe(expected));

it('requests ten texts at a time, in sequence, and emits when they arrive', async () => {
  const { setLang, translatePhrase, onLanguageChange } = await start();
  await setLang('it');
  const listener = vi.fn();
  onLanguageChange(listener);
  // The second round of the same 25 texts must add nothing to the queue.
  for (const text of [...texts(25), ...texts(25)]) expect(translatePhrase(text)).toBe(text);
  await advance(499);
  expect(requests).toEqual([]);
  for (const sent of [10, 20, 25]) {
    // The first batch is due 500 ms after the first text was queued, of which 499 have passed.
    // Each later one follows 150 ms after the previous response.
    await advance(sent === 10 ? 1 : 150);
    expect(requests.flatMap((batch) => batch.texts)).toEqual(texts(sent));
  }
  expect(listener).toHaveBeenCalledTimes(3);
  expect(translatePhrase('Ring y')).toBe('it:Ring y');
});

it('keeps names and fixed words, and never sends them', async () => {
  const { setLang, translatePhrase } = await start();
  const { keepNames } = await import('./names');
  // The longer name must win, or the template would be "Talk to {A} Fine Jewels". The empty name
  // has to be dropped, since it would match between any two characters.
  keepNames(['Velmora', 'Velmora Fine Jewels', '']);
  await setLang('it');
  const phrases = ['Talk to Velmora Fine Jewels', 'Type DELETE to confirm', 'DELETE', 'Velmora'];
  phrases.forEach((text) => translatePhrase(text));
  await advance(500);
  // "DELETE" and "Velmora" shrink to a bare "{A}", which has no two adjacent letters and so is not
  // sent.
  expect(requests.flatMap((batch) => batch.texts)).toEqual(['Talk to {A}', 'Type {A} to confirm']);
  expect(phrases.map((text) => translatePhrase(text))).toEqual([
    'it:Talk to Velmora Fine Jewels',
    'it:Type DELETE to confirm',
    'DELETE',
    'Velmora',
  ]);
  // This translation has lost its placeholder, so the name cannot be put back and the English text
  // is shown.
  respond = () => ({ success: true, map: { 'Ask {A}': 'Chiedi' } });
  translatePhrase('Ask Velmora');
  await advance(500);
  expect(translatePhrase('Ask Velmora')).toBe('Ask Velmora');
});

it('sends nothing while a request is in flight', async () => {
  const { setLang, translatePhrase } = await start();
  await setLang('it');
  let arrive = () => {};
  const late = new Promise<void>((resolve) => (arrive = resolve));
  const immediateFetch = globalThis.fetch;
  vi.stubGlobal('fetch', (...call: Parameters<typeof fetch>) => {
    // The request is recorded at once; only its response is held back until `arrive` is called.
    const response = immediateFetch(...call);
    return late.then(() => response);
  });
  translatePhrase('Rings');
  await advance(500);
  translatePhrase('Earrings');
  // The timer for "Earrings" fires in this time, but `flush` returns early and leaves the text
  // queued. The response then starts a new timer of 150 ms.
  await advance(3000);
  expect(requests).toHaveLength(1);
  arrive();
  await advance(150);
  expect(requests.map((batch) => batch.texts)).toEqual([['Rings'], ['Earrings']]);
});

it.each<[string, unknown]>([
  ['HTML from a gateway', '<html>Bad gateway</html>'],
  ['nothing', ''],
  ['null', null],
  ['a failure', { success: false, map: { Rings: 'Anelli' } }],
  ['no translations', { success: true }],
  ['a list', { success: true, map: ['Anelli'] }],
  ['no texts', { success: true, map: { Rings: 7, Earrings: ' ', Bangles: null } }],
])('keeps the English text when the server returns %s, and does not retry', async (_, reply) => {
  const { setLang, translatePhrase, onLanguageChange } = await start();
  await setLang('it');
  const listener = vi.fn();
  onLanguageChange(listener);
  respond = () => reply;
  for (let render = 0; render < 3; render += 1) {
    expect(translatePhrase('Rings')).toBe('Rings');
    await advance(1000);
  }
  // The text stays marked as requested after a failure, so rendering it again does not queue it
  // again.
  expect(requests).toHaveLength(1);
  expect(listener).not.toHaveBeenCalled();
  expect(globalThis.__device.read('qv_tr2_it')).toBeNull();

  respond = marked;
  // Requested texts are remembered per language, so the failure in Italian does not stop the same
  // text from being sent for Gujarati.
  await setLang('gu');
  translatePhrase('Rings');
  await advance(500);
  expect(translatePhrase('Rings')).toBe('gu:Rings');
});

it('keeps texts queued while English is active and sends them with the next batch', async () => {
  const { setLang, translatePhrase } = await start();
  await setLang('hi');
  translatePhrase('Rings');
  await setLang('en');
  // The timer fires, but English has no cache to fill, so the batch is not taken from the queue.
  await advance(5000);
  expect(requests).toEqual([]);
  await setLang('gu');
  // Queueing a new text is what starts the timer again. "Rings" was queued under Hindi but goes
  // out for Gujarati, the language current at sending.
  translatePhrase('Earrings');
  await advance(500);
  expect(requests).toEqual([{ to: 'gu', texts: ['Rings', 'Earrings'] }]);
});

it('persists the translations, including keys such as __proto__', async () => {
  const { setLang, translatePhrase } = await start({ qv_tr2_hi: '{"Bangles":"कंगन"}' });
  await setLang('hi');
  expect(translatePhrase('Bangles')).toBe('कंगन');
  // On a plain object these keys would hit inherited members; in the Map they are simply unknown
  // and get queued.
  for (const text of ['constructor', '__proto__']) expect(translatePhrase(text)).toBe(text);
  await advance(500);
  expect(translatePhrase('constructor')).toBe('hi:constructor');

  const persisted = globalThis.__device.read('qv_tr2_hi') ?? '';
  // A second launch from what the first one wrote shows that "__proto__" survives both writing and
  // reading.
  const next = await start({ qv_tr2_hi: persisted });
  await next.setLang('hi');
  expect(['Bangles', '__proto__'].map((text) => next.translatePhrase(text))).toEqual([
    'कंगन',
    'hi:__proto__',
  ]);
});

it('ignores a corrupt persisted cache', async () => {
  // The JSON is cut off after the colon. The switch to Hindi must still succeed, with no stored
  // translations.
  const { setLang, getLang, translatePhrase } = await start({ qv_tr2_hi: '{"Rings":' });
  await setLang('hi');
  expect([getLang(), translatePhrase('Rings')]).toEqual(['hi', 'Rings']);
});
