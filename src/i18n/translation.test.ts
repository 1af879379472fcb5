import { afterEach, beforeEach, expect, it, vi } from 'vitest';

import { translatable } from './machine';

type Asked = { to: string; texts: string[] };
let asked: Asked[] = [];
let answer: (asked: Asked) => unknown;

const marked = ({ to, texts }: Asked) => ({
  success: true,
  map: Object.fromEntries(texts.map((text) => [text, `${to}:${text}`])),
});

beforeEach(() => {
  vi.useFakeTimers();
  asked = [];
  answer = marked;
  vi.stubGlobal('fetch', async (url: string, { body }: { body: string }) => {
    expect(url).toMatch(/[^/]\/translate$/);
    asked.push(JSON.parse(body));
    const reply = answer(asked[asked.length - 1] as Asked);
    return new Response(typeof reply === 'string' ? reply : JSON.stringify(reply));
  });
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
  delete globalThis.__deviceStart;
});

/** The app as it starts, with what earlier runs have kept on the device. */
async function start(storage: Record<string, string> = {}) {
  globalThis.__deviceStart = { storage };
  vi.resetModules();
  const languages = await import('./languages');
  const { translatePhrase } = await import('./phrases');
  return { ...languages, translatePhrase };
}
const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms);
const texts = (count: number) =>
  Array.from({ length: count }, (_, i) => `Ring ${String.fromCharCode(97 + i)}`);

it('answers keyed texts in the language, in English, as the page has them, or by their key', async () => {
  const { setLang, t } = await start();
  expect([t('notifications'), t('face_login', 'Login with Face')]).toEqual([
    'Alerts',
    'Login with Face',
  ]);
  await setLang('it');
  expect(t('notifications')).toBe('Notifiche');
  expect(t('dont_have_account')).toBe('Non hai un account? ');
  expect([t('constructor', ''), t('constructor')]).toEqual(['', 'constructor']);
});

it('changes to a language when all of it is there, and of several choices to the last', async () => {
  const { setLang, getLang, t, onLanguageChange } = await start();
  const heard: string[] = [];
  onLanguageChange(() => heard.push(`${getLang()} ${t('login')}`));
  const first = setLang('th');
  expect(getLang()).toBe('en');
  await Promise.all([first, setLang('hi')]);
  for (const unknown of ['fr', 'HI', '']) await setLang(unknown);
  expect(heard).toEqual(['hi लॉगिन']);
  void setLang('en');
  expect(getLang()).toBe('en');
});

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
])('in %s shows "%s" as "%s" without asking the server', async (lang, text, shown) => {
  const { setLang, translatePhrase } = await start();
  await setLang(lang);
  expect(translatePhrase(text)).toBe(shown);
  await pass(5000);
  expect(asked).toEqual([]);
});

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
])('"%s" may be sent: %s', (text, may) => expect(translatable(text)).toBe(may));

it('asks for ten texts at a time, one request after the other, and tells when they are there', async () => {
  const { setLang, translatePhrase, onLanguageChange } = await start();
  await setLang('it');
  const heard = vi.fn();
  onLanguageChange(heard);
  for (const text of [...texts(25), ...texts(25)]) expect(translatePhrase(text)).toBe(text);
  await pass(499);
  expect(asked).toEqual([]);
  for (const sent of [10, 20, 25]) {
    await pass(sent === 10 ? 1 : 150);
    expect(asked.flatMap((batch) => batch.texts)).toEqual(texts(sent));
  }
  expect(heard).toHaveBeenCalledTimes(3);
  expect(translatePhrase('Ring y')).toBe('it:Ring y');
});

it('sends nothing while a request is on its way', async () => {
  const { setLang, translatePhrase } = await start();
  await setLang('it');
  let arrive = () => {};
  const late = new Promise<void>((resolve) => (arrive = resolve));
  const quick = globalThis.fetch;
  vi.stubGlobal('fetch', (...call: Parameters<typeof fetch>) => {
    const response = quick(...call);
    return late.then(() => response);
  });
  translatePhrase('Rings');
  await pass(500);
  translatePhrase('Earrings');
  await pass(3000);
  expect(asked).toHaveLength(1);
  arrive();
  await pass(150);
  expect(asked.map((batch) => batch.texts)).toEqual([['Rings'], ['Earrings']]);
});

it.each<[string, unknown]>([
  ['a page of a gateway', '<html>Bad gateway</html>'],
  ['nothing', ''],
  ['null', null],
  ['a refusal', { success: false, map: { Rings: 'Anelli' } }],
  ['no translations', { success: true }],
  ['a list', { success: true, map: ['Anelli'] }],
  ['no texts', { success: true, map: { Rings: 7, Earrings: ' ', Bangles: null } }],
])('leaves the text English when the server answers %s, and asks once a run', async (_, reply) => {
  const { setLang, translatePhrase, onLanguageChange } = await start();
  await setLang('it');
  const heard = vi.fn();
  onLanguageChange(heard);
  answer = () => reply;
  for (let draw = 0; draw < 3; draw += 1) {
    expect(translatePhrase('Rings')).toBe('Rings');
    await pass(1000);
  }
  expect(asked).toHaveLength(1);
  expect(heard).not.toHaveBeenCalled();
  expect(globalThis.__device.read('qv_tr2_it')).toBeNull();

  answer = marked;
  await setLang('gu');
  translatePhrase('Rings');
  await pass(500);
  expect(translatePhrase('Rings')).toBe('gu:Rings');
});

it('sends what waited with the first batch after English', async () => {
  const { setLang, translatePhrase } = await start();
  await setLang('hi');
  translatePhrase('Rings');
  await setLang('en');
  await pass(5000);
  expect(asked).toEqual([]);
  await setLang('gu');
  translatePhrase('Earrings');
  await pass(500);
  expect(asked).toEqual([{ to: 'gu', texts: ['Rings', 'Earrings'] }]);

  await setLang('hi');
  translatePhrase('Rings');
  await pass(500);
  expect(translatePhrase('Rings')).toBe('hi:Rings');
});

it('remembers translations on the device, the newest 4000, whatever the words', async () => {
  const old = Object.fromEntries(Array.from({ length: 4000 }, (_, i) => [`old ${i}`, `${i}`]));
  const { setLang, translatePhrase } = await start({ qv_tr2_hi: JSON.stringify(old) });
  await setLang('hi');
  expect(translatePhrase('old 0')).toBe('0');
  for (const text of ['constructor', '__proto__']) expect(translatePhrase(text)).toBe(text);
  await pass(500);
  expect(translatePhrase('constructor')).toBe('hi:constructor');

  const kept = globalThis.__device.read('qv_tr2_hi') ?? '';
  expect(Object.keys(JSON.parse(kept))).toHaveLength(4000);
  const next = await start({ qv_tr2_hi: kept });
  await next.setLang('hi');
  expect(
    ['old 0', 'old 1', 'old 2', '__proto__'].map((text) => next.translatePhrase(text)),
  ).toEqual(['old 0', 'old 1', '2', 'hi:__proto__']);
});

it('starts afresh from a record that it cannot read', async () => {
  const { setLang, getLang, translatePhrase } = await start({ qv_tr2_hi: '{"Rings":' });
  await setLang('hi');
  expect([getLang(), translatePhrase('Rings')]).toEqual(['hi', 'Rings']);
});
