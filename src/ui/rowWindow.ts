/** In the browser: which rows of a long list are drawn, and where, of all that there are. */
import { inTurn } from './turns';

export interface Wanted {
  from: number;
  /** The first one that isn't wanted any more. */
  to: number;
  /** The first row in sight. */
  top: number;
}

/** Heights as they were measured; rows that were never drawn count as high as the others. */
export function createHeights() {
  const known = new Map<string, number>();
  let sum = 0;
  const usual = () => (known.size ? sum / known.size : 300);
  return {
    usual,
    /** False when it is no news. */
    set(key: string, height: number): boolean {
      const before = known.get(key) ?? 0;
      known.set(key, height);
      sum += height - before;
      return Math.abs(height - before) > 0.5;
    },
    /** Where each row begins, and where the last one ends. */
    tops(keys: readonly string[]): number[] {
      const rest = usual();
      const tops = [0];
      for (const key of keys) tops.push((tops.at(-1) ?? 0) + (known.get(key) ?? rest));
      return tops;
    },
  };
}

/** The row at a place within the list; the first or the last one for places beyond. */
export function rowAt(tops: readonly number[], place: number): number {
  const next = tops.findIndex((top) => top > place);
  return next < 0 ? tops.length - 2 : Math.max(0, next - 1);
}

/** The rows in the window and so far around it; `y` is the window's top within the list. */
export const rowsAround = (
  tops: readonly number[],
  y: number,
  height: number,
  ahead: number,
): Wanted => ({
  from: rowAt(tops, y - ahead),
  top: rowAt(tops, y),
  to: rowAt(tops, y + height + ahead) + 1,
});

/**
 * The drawn rows with one more of the wanted ones, for which the farthest of the others makes way;
 * the very same when all are drawn. They keep the list's order, which keys and screen readers follow.
 */
export function nextRows(drawn: readonly number[], { from, top, to }: Wanted): readonly number[] {
  const rows = Array.from({ length: to - from }, (_, index) => from + index);
  // What is in sight comes first, then what lies below it.
  const missing = [...rows.filter((at) => at >= top), ...rows.reverse()].find(
    (at) => !drawn.includes(at),
  );
  if (missing === undefined) return drawn;
  const away = (at: number) => Math.max(from - at, at - to + 1);
  const [farthest = missing] = drawn.toSorted((one, other) => away(other) - away(one));
  const kept = away(farthest) > 0 ? drawn.filter((at) => at !== farthest) : drawn;
  return [...kept, missing].sort((one, other) => one - other);
}

interface Shown {
  keys: readonly string[];
  drawn: readonly number[];
  onNearEnd?: () => void;
  near: number;
}

/** So many windows around the one in sight are drawn. */
const AHEAD = 1;

/** Follows a list as it scrolls, and asks for its rows one by one. */
export function createRowWindow(show: (drawn: readonly number[]) => void) {
  const heights = createHeights();
  let shown: Shown = { keys: [], drawn: [], near: 0 };
  let [y, height] = [0, 0];
  let callOff: (() => void) | null = null;

  const next = (tops: readonly number[]) =>
    shown.keys.length
      ? nextRows(shown.drawn, rowsAround(tops, y, height, height * AHEAD))
      : shown.drawn;
  function look() {
    // A hidden page has no height.
    if (!height) return;
    const tops = heights.tops(shown.keys);
    if (next(tops) !== shown.drawn) {
      callOff ??= inTurn(() => {
        callOff = null;
        show(next(heights.tops(shown.keys)));
      });
    }
    if ((tops.at(-1) ?? 0) - y - height <= shown.near * height) shown.onNearEnd?.();
  }
  return {
    heights,
    drawn(now: Shown) {
      shown = now;
      look();
    },
    /** `top` is how far the window's top is below that of the first row. */
    moved(top: number, windowHeight: number) {
      [y, height] = [top, windowHeight];
      look();
    },
    end() {
      callOff?.();
      callOff = null;
    },
  };
}
