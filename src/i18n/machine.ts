/** Machine-translates phrases that the tables lack, through the HRM server, and persists them. */
import { HRM_BASE } from '@/config';
import { asRecord } from '@/net/reading';
import { sendRequest } from '@/net/request';
import { deviceStorage } from '@/platform/deviceStorage';

const BATCH_SIZE = 10;
/** Per language: more than the app has strings, yet still quick to persist. */
const MAX_CACHED = 4000;

interface LangCache {
  /** Source text to translation, oldest first. */
  translations: Map<string, string>;
  /** Requested in this run. A text that got no translation stays English until the next launch. */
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
  if (!cache || !translatable(text) || !isNew(cache, text)) return;
  pendingTexts.add(text);
  batchTimer ??= setTimeout(flush, 500);
}

const isNew = ({ translations, requestedKeys }: LangCache, text: string) =>
  !requestedKeys.has(text) && !translations.has(text);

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

/** One request at a time; the next follows when it has ended. */
async function flush() {
  batchTimer = undefined;
  const to = queueLang;
  const cache = autoCache.get(to);
  if (batchInFlight || !cache) return;
  const texts = nextBatch(cache);
  if (!texts.length) return;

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

function nextBatch(cache: LangCache): string[] {
  const texts: string[] = [];
  for (const text of pendingTexts) {
    if (texts.length === BATCH_SIZE) break;
    pendingTexts.delete(text);
    if (isNew(cache, text)) texts.push(text);
  }
  for (const text of texts) cache.requestedKeys.add(text);
  return texts;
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
  for (const text of translations.keys()) {
    if (translations.size <= MAX_CACHED) break;
    translations.delete(text);
  }
  return entries.length > 0;
}
