/**
 * Looks up what is submitted with the search key. Hand scanners press it after each code, sometimes
 * twice, and staff scan on without waiting. So a code leaves the search box at once, and each is
 * looked up by itself, in order.
 */
import { hasCode } from './findPieces';
import type { createSearch } from './searchStore';
import type { Flash } from '../flash/flashStore';
import type { CounterItem, SelectionStore } from '../selection/selectionStore';

/** A hand scanner takes less than this for a key, and a person more. */
const SCANNED_KEY_MS = 100;
/** No hand scanner pauses this long within a code. */
const PAUSE_MS = 1000;
/** How long Android can take to empty the search box. */
const EMPTYING_MS = 400;

interface Parts {
  search: ReturnType<typeof createSearch>;
  selection: SelectionStore;
  toggle: (piece: CounterItem) => void;
  flash: Flash;
}

/** The keys since the last search key or pause. */
interface Entry {
  /** When the last one was pressed. */
  end: number;
  /** If the search key comes before this time, a scanner has entered them. */
  scannedUntil: number;
  /** What the search box showed before. */
  before: string;
  /** Where they start in the text: behind `before`, unless they have replaced it. */
  offset: number;
}

const NO_ENTRY: Entry = { end: -Infinity, scannedUntil: -Infinity, before: '', offset: 0 };

export function createSubmissions({ search, selection, toggle, flash }: Parts) {
  let entry = NO_ENTRY;
  /**
   * What the search box held when it was emptied last. It may still show that: React Native for
   * Android drops a new text if a key has come meanwhile.
   */
  let emptied = { text: '', at: -Infinity };
  /** The scanned code that has come back into the search box, where perhaps nobody has seen it. */
  let returned = '';
  let lookups: Promise<unknown> = Promise.resolve();

  function emptyBox() {
    const { text } = search.state.get();
    if (text) emptied = { text, at: performance.now() };
    search.setText('');
  }

  /** A person continues what the search box shows, but a scanned code stands for itself. */
  function endEntry(time: number) {
    const { text } = search.state.get();
    const { scannedUntil, before, offset } = entry;
    entry = NO_ENTRY;
    const typed = text.slice(offset);
    const isScanned = hasCode(typed) && time < scannedUntil;
    if (isScanned) nameReturned(before);
    return { code: (isScanned ? typed : text).trim(), isScanned };
  }

  function setMissed(code: string, isMissed: boolean) {
    const others = selection.state.get().missed.filter((other) => other !== code);
    selection.state.patch({ missed: isMissed ? [...others, code] : others });
  }

  /** Call it with the text that another one replaces in the search box. */
  function nameReturned(text: string) {
    if (returned && returned === text) setMissed(returned, true);
    returned = '';
  }

  // Somebody has looked for a missed code once the list shows what there is.
  search.state.subscribe(() => {
    const { text, searchedText, error } = search.state.get();
    const isAnswered = searchedText === text.trim() && !error;
    if (isAnswered && selection.state.get().missed.includes(searchedText)) {
      setMissed(searchedText, false);
    }
  });

  return {
    /** Takes what the search box shows after a key, and when that was pressed. */
    type(text: string, time = performance.now()) {
      const { text: shown } = search.state.get();
      if (!shown || time - entry.end > PAUSE_MS) {
        const before = shown || (time - emptied.at < EMPTYING_MS ? emptied.text : '');
        const offset = text !== before && text.startsWith(before) ? before.length : 0;
        entry = { end: time, scannedUntil: time + SCANNED_KEY_MS, before, offset };
      } else {
        // Several keys can arrive as one change, which has the time of the last.
        const keys = Math.max(text.length - shown.length, 1);
        entry.scannedUntil += keys * SCANNED_KEY_MS;
        entry.end = time;
      }
      search.setText(text);
    },

    /** Selects or removes the piece if the submitted text names exactly one. */
    async submit(time = performance.now()) {
      const { code, isScanned } = endEntry(time);
      if (!code) return;
      // A word stays in the search box, where it can be continued.
      const isWord = !hasCode(code);
      if (!isWord) emptyBox();
      const { text } = search.state.get();
      const { pieces: before, waiting } = selection.state.get();
      const own = { code: isWord ? '' : code };
      selection.state.patch({ waiting: [...waiting, own] });
      const lookup = search.lookUp(code);
      lookups = Promise.all([lookups, lookup]);
      await lookups;
      const { found, piece, isLatest } = await lookup;
      const isLast = isLatest() && search.state.get().text === text;
      if (!selection.stopWaiting(own)) {
        // The order has been cleared meanwhile.
        if (isLast) search.start();
        return;
      }

      if (piece && (isLast || !isWord)) {
        // If the user has ticked or removed it meanwhile, that choice stands.
        if (selection.has(piece) === !!before[piece.id]) toggle(piece);
        setMissed(code, false);
        if (isLast) emptyBox();
      } else if (isLast) {
        // No piece was found, or several, or the search failed.
        if (isScanned) returned = code;
        search.show(text || code, found);
      } else if (!isWord) {
        setMissed(code, true);
        flash('No piece was added for a scanned code.');
      }
    },

    /** Searches for the first missed code. It is the last one until the search has been answered. */
    showMissed() {
      nameReturned(search.state.get().text);
      const [code = ''] = selection.state.get().missed;
      setMissed(code, true);
      search.setText(code);
      void search.runSearch(code);
    },
  };
}
