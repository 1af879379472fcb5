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
  /** The start of the next code, typed while this one was still in the search box. */
  next: string;
}

const NOTHING = { text: '', codes: [] as readonly string[] };

function isCodeOf(piece: CounterItem, code: string) {
  const { primary, alternates } = normalizeScanCode(code);
  return [primary, ...alternates].some((form) => codeMatchRank(form, piece) === 3);
}

interface Parts {
  search: ReturnType<typeof createSearch>;
  selection: SelectionStore;
  toggle: (piece: CounterItem) => void;
  flash: Flash;
}

export function createSubmissions({ search, selection, toggle, flash }: Parts) {
  /** The newest submission; null once it has been looked up. */
  let last: Submission | null = null;
  let lookups: Promise<unknown> = Promise.resolve();
  /** The submission that the search box still shows. */
  const inBox = () =>
    last && search.state.get().text === (last.next || last.text) ? last : undefined;
  /** What was submitted without finding its piece, while the search box still begins with it. */
  let failed = NOTHING;
  search.state.subscribe(() => {
    if (!search.state.get().text.startsWith(failed.text)) failed = NOTHING;
  });

  function codesOf(text: string) {
    const next = text.slice(failed.text.length);
    if (!next) return failed.codes;
    const isCode = hasCode(failed.text) && hasCode(next) && /^\S/.test(next);
    return isCode ? [...failed.codes, next.trim()] : [text.trim()];
  }

  function reportMissed(codes: readonly string[]) {
    if (!codes.length) return;
    const others = selection.state.get().missed.filter((missed) => !codes.includes(missed));
    selection.state.patch({ missed: [...others, ...new Set(codes)] });
    // No piece was found, or several, or the search failed.
    flash('No piece was added for a scanned code.');
  }

  return {
    /**
     * Text typed behind a code that is still being looked up starts the next code. Behind a word,
     * or after a blank, it continues the search.
     */
    type(text: string) {
      const own = inBox();
      // On Android, the next keys can arrive before the box has dropped the submitted code.
      const isBehind = own && hasCode(own.text) && text.startsWith(own.text + own.next);
      const next = isBehind ? text.slice(own.text.length) : '';
      if (!own || !/^\S/.test(next)) return search.setText(text);
      own.next = next;
      search.setText(next);
    },

    /**
     * Looks the text up, and selects or removes the piece if it names exactly one. What was typed
     * behind a failed code can continue it or be the next one, so the whole text is tried first.
     */
    async submit() {
      const { text } = search.state.get();
      const { pieces: before, waiting } = selection.state.get();
      const earlier = inBox();
      if (!text.trim() || (earlier && !earlier.next)) return;
      const codes = codesOf(text);
      const code = codes.at(-1);
      const own: Submission = { text, codes, next: '' };
      last = own;
      failed = NOTHING;
      selection.state.patch({ waiting: [...waiting, own] });
      const lookup = search.lookUp(text.trim(), { code });
      lookups = Promise.all([lookups, lookup]);
      await lookups;
      const { pieces, foundBy } = await lookup;
      // The whole text has found something, so its parts were no codes of their own.
      if (pieces.length && foundBy !== code) own.codes = [foundBy];
      const isShown = inBox() === own && !own.next;
      if (last === own && !own.next) last = null;
      if (isShown) failed = own;
      // The order has been cleared meanwhile.
      if (!selection.stopWaiting(own)) return;
      // The user has cleared or changed the text meanwhile.
      if (!isShown && !own.next) return;

      const isNamed = pieces.length === 1 || hasCode(foundBy);
      const piece = isNamed && scannedPiece(foundBy, pieces);
      // The rest of a code that is typed by hand can find another piece, and mustn't remove it.
      const isRest = piece && foundBy !== text.trim() && !isCodeOf(piece, foundBy);
      if (piece && !(isRest && before[piece.id])) {
        // If the user has ticked or removed it meanwhile, that choice stands.
        if (selection.has(piece) === !!before[piece.id]) toggle(piece);
        if (isShown) search.setText('');
        reportMissed(own.codes.filter((missed) => missed !== foundBy));
      } else if (!isShown) reportMissed(own.codes);
    },

    /** Puts the first missed code into the search box. */
    showMissed() {
      const [code = '', ...missed] = selection.state.get().missed;
      selection.state.patch({ missed });
      search.setText(code);
      failed = { text: code, codes: [code] };
    },
  };
}
