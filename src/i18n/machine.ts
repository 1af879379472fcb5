/** Machine-translates phrases that the tables lack, through the HRM server, and persists them. */
import { HRM_BASE } from '@/config';
import { asRecord } from '@/net/reading';
import { sendRequest } from '@/net/request';
import { deviceStorage } from '@/platform/deviceStorage';

const BATCH_SIZE = 10;

interface LangCache {
  /** Source text to translation. */
  translations: Map<string, string>;
  /** Queued in this run. A text that got no translation stays English until the next launch. */
  requestedKeys: Set<string>;
}
const autoCache = new Map<string, LangCache>();
let queueLang = 'en';

/** Oldest first. They are translated into the language that is current when they are sent. */
const pendingTexts = new Set<string>();
let batchTimer: ReturnType<typeof setTimeout> | undefined;
let batchInFlight = false;
let changeCallback = () => {};

/** Loads a language's persisted translations. */
export async function ensureLang(code: string): Promise<void> {
  if (autoCache.has(code)) return;
  const stored = await deviceStorage.translations.of(code).read();
  if (autoCache.has(code)) return;
  const cache: LangCache = { translations: new Map(), requestedKeys: new Set() };
  addTranslations(cache, stored ?? {});
  autoCache.set(code, cache);
}

/** Sets the target language. Call `ensureLang` first, except for English. */
export const setQueueLang = (code: string) => void (queueLang = code);

/** Sets the callback that runs when new translations arrive. */
export const registerTranslateOnChange = (callback: () => void) => void (changeCallback = callback);

export const autoLookup = (text: string) => autoCache.get(queueLang)?.translations.get(text);

export function autoEnqueue(text: string): void {
  const cache = autoCache.get(queueLang);
  if (!cache || !translatable(text)) return;
  const { translations, requestedKeys } = cache;
  if (requestedKeys.has(text) || translations.has(text)) return;
  requestedKeys.add(text);
  pendingTexts.add(text);
  batchTimer ??= setTimeout(flush, 500);
}

/** Excludes email addresses, numbers and short codes. */
export function translatable(text: string): boolean {
  const trimmed = text.trim();
  return (
    trimmed.length >= 2 &&
    trimmed.length <= 160 &&
    !/[@0-9]/.test(trimmed) &&
    /[A-Za-z]{2}/.test(trimmed) &&
    !/^[A-Z_]{2,3}$/.test(trimmed)
  );
}

/** Sends one batch. The next is sent when its response has arrived. */
async function flush() {
  batchTimer = undefined;
  const to = queueLang;
  const cache = autoCache.get(to);
  if (batchInFlight || !cache || !pendingTexts.size) return;
  const texts = [...pendingTexts].slice(0, BATCH_SIZE);
  for (const text of texts) pendingTexts.delete(text);

  batchInFlight = true;
  const outcome = await sendRequest({
    url: `${HRM_BASE.replace(/\/+$/, '')}/translate`,
    method: 'POST',
    body: { to, texts },
    timeout: 90_000,
  });
  batchInFlight = false;
  if (pendingTexts.size) batchTimer ??= setTimeout(flush, 150);

  const response = asRecord(outcome.type === 'json' && outcome.json);
  if (response.success !== true || !addTranslations(cache, asRecord(response.map))) return;
  void deviceStorage.translations.of(to).write(Object.fromEntries(cache.translations));
  changeCallback();
}

/** Returns whether any were added. Empty translations are skipped: they would blank the text. */
function addTranslations(
  { translations }: LangCache,
  map: Readonly<Record<string, unknown>>,
): boolean {
  const entries = Object.entries(map).filter(
    (pair): pair is [string, string] => typeof pair[1] === 'string' && pair[1].trim() !== '',
  );
  for (const [text, translation] of entries) translations.set(text, translation);
  return entries.length > 0;
}
