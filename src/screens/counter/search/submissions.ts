/**
 * Looks up codes submitted with the search key. Hand scanners press it after each code, sometimes
 * twice, and staff scan on without waiting, so each code is looked up separately, in order.
 */
import { scannedPiece } from '@/screens/staffPieces';

import { hasCode } from './findPieces';
import type { createSearch } from './searchStore';
import type { Flash } from '../flash/flashStore';
import type { CounterItem, SelectionStore } from '../selection/selectionStore';

interface Submission {
  text: string;
  /** The start of the next code, typed while this one was still in the search box. */
  next: string;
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

  function reportMissed({ text }: Submission) {
    const code = text.trim();
    const others = selection.state.get().missed.filter((missed) => missed !== code);
    selection.state.patch({ missed: [...others, code] });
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

    /** Looks the text up, and selects or removes the piece if it names exactly one. */
    async submit() {
      const { text } = search.state.get();
      const { pieces: before, waiting } = selection.state.get();
      const earlier = inBox();
      if (!text.trim() || (earlier && !earlier.next)) return;
      const own: Submission = { text, next: '' };
      last = own;
      selection.state.patch({ waiting: [...waiting, own] });
      const lookup = search.lookUp(text.trim());
      lookups = Promise.all([lookups, lookup]);
      await lookups;
      const { pieces } = await lookup;
      const isShown = inBox() === own && !own.next;
      if (last === own && !own.next) last = null;
      // The order has been cleared meanwhile.
      if (!selection.stopWaiting(own)) return;
      // The user has cleared or changed the text meanwhile.
      if (!isShown && !own.next) return;

      const isNamed = pieces.length === 1 || hasCode(text);
      const piece = isNamed && scannedPiece(text.trim(), pieces);
      if (piece) {
        // If the user has ticked or removed it meanwhile, that choice stands.
        if (selection.has(piece) === !!before[piece.id]) toggle(piece);
        if (isShown) search.setText('');
      } else if (!isShown) reportMissed(own);
    },

    /** Puts the first missed code into the search box. */
    showMissed() {
      const [code = '', ...missed] = selection.state.get().missed;
      selection.state.patch({ missed });
      search.setText(code);
    },
  };
}
