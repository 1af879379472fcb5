/** Has the staff server translate what the phrase tables lack, and remembers it on the device. */
import { HRM_BASE } from '@/config';
import { asRecord } from '@/net/reading';
import { exchange } from '@/net/request';
import { deviceStorage } from '@/platform/deviceStorage';

const BATCH = 10;
/** For each language: more than the app has texts, and still written in a moment. */
const MOST_KEPT = 4000;

interface Memory {
  /** From text to translation, the oldest first. */
  known: Map<string, string>;
  /** Sent in this run; what came back without a translation stays English until the next one. */
  asked: Set<string>;
}
const memories = new Map<string, Memory>();
let language = 'en';

/** Texts to send, the oldest first, in whichever language is current when their turn comes. */
const waiting = new Set<string>();
let timer: ReturnType<typeof setTimeout> | undefined;
let sending = false;
let onChange = () => {};

/** Reads what earlier runs have learned of a language. */
export async function ensureLang(code: string): Promise<void> {
  if (memories.has(code)) return;
  const stored = await deviceStorage.translations.of(code).read();
  if (memories.has(code)) return;
  const memory: Memory = { known: new Map(), asked: new Set() };
  learn(memory, stored ?? {});
  memories.set(code, memory);
}

/** The language from now on, which `ensureLang` has made ready; English needs none. */
export const translateInto = (code: string) => void (language = code);

/** Calls back whenever new translations are there. */
export const registerTranslateOnChange = (callback: () => void) => void (onChange = callback);

export const autoLookup = (text: string) => memories.get(language)?.known.get(text);

export function autoEnqueue(text: string): void {
  const memory = memories.get(language);
  if (!memory || !translatable(text) || !isNew(memory, text)) return;
  waiting.add(text);
  timer ??= setTimeout(flush, 500);
}

const isNew = ({ known, asked }: Memory, text: string) => !asked.has(text) && !known.has(text);

/** Words, and neither addresses, figures nor short codes. */
export function translatable(text: string): boolean {
  const bare = text.trim();
  return (
    bare.length >= 2 &&
    bare.length <= 160 &&
    !/[@0-9]/.test(bare) &&
    /[A-Za-z]{2}/.test(bare) &&
    !/^[A-Z_]{2,3}$/.test(bare)
  );
}

/** One request at a time; the next follows when it has ended. */
async function flush() {
  timer = undefined;
  const to = language;
  const memory = memories.get(to);
  if (sending || !memory) return;
  const texts = nextBatch(memory);
  if (!texts.length) return;

  sending = true;
  const outcome = await exchange({
    url: `${HRM_BASE.replace(/\/+$/, '')}/translate`,
    method: 'POST',
    body: { to, texts },
    timeout: 90_000,
  });
  sending = false;
  if (waiting.size) timer ??= setTimeout(flush, 150);

  const answer = asRecord(outcome.end === 'answer' && outcome.json);
  if (answer.success !== true || !learn(memory, asRecord(answer.map))) return;
  void deviceStorage.translations.of(to).write(Object.fromEntries(memory.known));
  onChange();
}

function nextBatch(memory: Memory): string[] {
  const texts: string[] = [];
  for (const text of waiting) {
    if (texts.length === BATCH) break;
    waiting.delete(text);
    if (isNew(memory, text)) texts.push(text);
  }
  for (const text of texts) memory.asked.add(text);
  return texts;
}

/** Answers whether there was a translation at all; an empty one would blank out the page. */
function learn({ known }: Memory, map: Readonly<Record<string, unknown>>): boolean {
  const translations = Object.entries(map).filter(
    (pair): pair is [string, string] => typeof pair[1] === 'string' && pair[1].trim() !== '',
  );
  for (const [text, translation] of translations) known.set(text, translation);
  for (const text of known.keys()) {
    if (known.size <= MOST_KEPT) break;
    known.delete(text);
  }
  return translations.length > 0;
}
