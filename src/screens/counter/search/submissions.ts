/**
 * Looks up codes submitted with the search key. Hand scanners press it after each code, sometimes
 * twice, and staff scan on without waiting, so each code is looked up separately, in order.
 */
import { codeMatchRank, normalizeScanCode, scannedPiece } from '@/screens/staffPieces';

import { hasCode } from './findPieces';
import type { createSearch } from './searchStore';
import type { Flash } from '../flash/flashStore';
import type { CounterItem, SelectionStore } from '../selection/selectionStore';

interface Submission {
  text: string;
  /** The codes in the text: those that failed before, then the one typed behind them. */
  codes: readonly string[];
  /** The next code has replaced it in the search box before it was looked up. */
  isFollowed: boolean;
}

const NOTHING = { text: '', codes: [] as readonly string[] };
/**
 * How long Android can take to empty the search box. What begins with its former text after that
 * has been pasted.
 */
const EMPTYING_MS = 1000;

function isCodeOf(piece: CounterItem, code: string) {
  const { primary, alternates } = normalizeScanCode(code);
  return [primary, ...alternates].some((form) => codeMatchRank(form, piece) === 3);
}

/** Behind a code starts the next one. Behind a word, or after a blank, the search continues. */
function nextCode(code: string, text: string) {
  const next = text.slice(code.length);
  return hasCode(code) && text.startsWith(code) && /^\S/.test(next) ? next : '';
}

interface Parts {
  search: ReturnType<typeof createSearch>;
  selection: SelectionStore;
  toggle: (piece: CounterItem) => void;
  flash: Flash;
}

export function createSubmissions({ search, selection, toggle, flash }: Parts) {
  /** The submission that is being looked up, while the search box still shows it. */
  let pending: Submission | null = null;
  let lookups: Promise<unknown> = Promise.resolve();
  /** What was submitted without finding its piece, while the search box still begins with it. */
  let failed = NOTHING;
  /** What `showMissed` has put into the search box. */
  let lookedFor = NOTHING;
  search.state.subscribe(() => {
    const { text } = search.state.get();
    if (text !== pending?.text) pending = null;
    if (!text.startsWith(failed.text)) failed = NOTHING;
  });

  /**
   * Texts that the search box may still show. React Native for Android drops a new text if a key has
   * come meanwhile; that key and the next ones then stand behind the former text.
   */
  let former: readonly string[] = [];

  function emptyBox() {
    const own = [...former, search.state.get().text];
    former = own;
    setTimeout(() => former === own && (former = []), EMPTYING_MS);
    search.setText('');
  }

  function codesOf(text: string) {
    if (text === failed.text) return failed.codes;
    const next = nextCode(failed.text, text);
    return hasCode(next) ? [...failed.codes, next.trim()] : [text.trim()];
  }

  /** Names those of the looked-up codes that have found no piece. */
  function reportMissed(codes: readonly string[], missed = codes) {
    const others = selection.state.get().missed.filter((code) => !codes.includes(code));
    selection.state.patch({ missed: [...others, ...new Set(missed)] });
    // No piece was found, or several, or the search failed.
    if (missed.length) flash('No piece was added for a scanned code.');
  }

  return {
    /** Takes what the search box shows after a key. */
    type(typed: string) {
      const shown = former.find((text) => typed.startsWith(text) && typed !== text);
      let text = shown ? search.state.get().text + typed.slice(shown.length) : typed;
      const next = pending && nextCode(pending.text, text);
      if (pending && next) {
        pending.isFollowed = true;
        pending = null;
        text = next;
      }
      former = text === typed ? [] : [typed];
      search.setText(text);
    },

    /**
     * Looks the text up, and selects or removes the piece if it names exactly one. What was typed
     * behind a failed code can continue it or be the next one, so the whole text is tried first.
     */
    async submit() {
      const { text } = search.state.get();
      const { pieces: before, waiting } = selection.state.get();
      if (!text.trim() || pending) return;
      const codes = codesOf(text);
      const code = codes.at(-1);
      const own: Submission = { text, codes, isFollowed: false };
      pending = own;
      failed = NOTHING;
      selection.state.patch({ waiting: [...waiting, own] });
      const lookup = search.lookUp(text.trim(), { code });
      lookups = Promise.all([lookups, lookup]);
      await lookups;
      const { pieces, foundBy } = await lookup;
      // The whole text has found something, so its parts were no codes of their own.
      if (pieces.length && foundBy !== code) own.codes = [foundBy];
      const isShown = pending === own;
      if (isShown) {
        pending = null;
        failed = own;
      }
      // The order has been cleared meanwhile.
      if (!selection.stopWaiting(own)) return;

      const isNamed = pieces.length === 1 || hasCode(foundBy);
      const piece = isNamed && scannedPiece(foundBy, pieces);
      // The rest of a code that is typed by hand can find another piece, and mustn't remove it.
      const isRest = piece && foundBy !== text.trim() && !isCodeOf(piece, foundBy);
      // The user has cleared or changed the text meanwhile.
      const isWithdrawn = !isShown && !own.isFollowed;
      if (piece && !isWithdrawn && !(isRest && before[piece.id])) {
        // If the user has ticked or removed it meanwhile, that choice stands.
        if (selection.has(piece) === !!before[piece.id]) toggle(piece);
        if (isShown) emptyBox();
        const others = own.codes.filter((other) => other !== foundBy);
        reportMissed(codes, others);
      } else if (own.isFollowed || own.codes.length > 1) {
        // A single code can be read in the search box, but not several that stand there as one word.
        reportMissed(own.codes);
      }
    },

    /** Puts the first missed code into the search box. */
    showMissed() {
      // What the box still holds is looked for after the others.
      if (pending) pending.isFollowed = hasCode(pending.text);
      const { searchedText, error } = search.state.get();
      const isSearched = failed === lookedFor && searchedText === failed.text && !error;
      const unnamed = isSearched ? [] : failed.codes.filter(hasCode);
      const [code = '', ...missed] = new Set([...selection.state.get().missed, ...unnamed]);
      selection.state.patch({ missed });
      search.setText(code);
      failed = lookedFor = { text: code, codes: [code] };
    },
  };
}
