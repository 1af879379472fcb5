/**
 * Codes submitted with the search key. Hand scanners press it, sometimes twice, and staff scan on
 * without waiting: each code is looked up by itself, in order.
 */
import { scannedPiece } from '@/screens/staffPieces';

import { hasCode } from './findPieces';
import type { createSearch } from './searchStore';
import type { Flash } from '../flash/flashStore';
import type { CounterItem, SelectionStore } from '../selection/selectionStore';

interface Submission {
  text: string;
  /** What has been typed behind it, while it still stood in the search box. */
  next: string;
}

interface Parts {
  search: ReturnType<typeof createSearch>;
  selection: SelectionStore;
  toggle: (piece: CounterItem) => void;
  flash: Flash;
}

export function createSubmissions({ search, selection, toggle, flash }: Parts) {
  /** Null once it has been looked up: the search box is a text input again. */
  let last: Submission | null = null;
  let lookups: Promise<unknown> = Promise.resolve();
  /** The submission that the search box still shows. */
  const inBox = () =>
    last && search.state.get().text === (last.next || last.text) ? last : undefined;

  function reportMissed({ text }: Submission) {
    const code = text.trim();
    const others = selection.state.get().missed.filter((missed) => missed !== code);
    selection.state.patch({ missed: [...others, code] });
    // It found none or several, or the search failed.
    flash('No piece was added for a scanned code.');
  }

  return {
    /**
     * Behind a code that is being looked up begins the next one; behind a word, or after a blank, the
     * search goes on.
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

    /** Selects a single find at once, or takes it out. */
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
      // The order that it was scanned for may be gone.
      if (!selection.stopWaiting(own)) return;
      // Whoever has cleared or changed the text no longer wants it.
      if (!isShown && !own.next) return;

      const isNamed = pieces.length === 1 || hasCode(text);
      const piece = isNamed && scannedPiece(text.trim(), pieces);
      if (piece) {
        // Ticking or removing it meanwhile was the newer choice.
        if (selection.has(piece) === !!before[piece.id]) toggle(piece);
        if (isShown) search.setText('');
      } else if (!isShown) reportMissed(own);
    },

    /** Searches for the first of the missed codes. */
    showMissed() {
      const [code = '', ...missed] = selection.state.get().missed;
      selection.state.patch({ missed });
      search.setText(code);
    },
  };
}
