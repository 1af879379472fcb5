/** In the browser: which rows of a long list are drawn, and where, of all that there are. */
import { inTurn } from './turns';

/** A row's place on the page. It is drawn again for one row after another as the list scrolls. */
export interface Slot {
  id: number;
  /** The index of the row that it shows. */
  at: number;
  /** It shows rows of one kind only. */
  kind: string;
}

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

/** The rows in the window and so far around it; `y` is the window's top within the list. */
export function rowsAround(
  tops: readonly number[],
  y: number,
  height: number,
  ahead: number,
): Wanted {
  const last = tops.length - 2;
  const rowAt = (place: number) => {
    const next = tops.findIndex((top) => top > place);
    return next < 0 ? last : Math.max(0, next - 1);
  };
  return { from: rowAt(y - ahead), top: rowAt(y), to: rowAt(y + height + ahead) + 1 };
}

/** One more of the wanted rows, in the place of one that is far away; the same when all are drawn. */
export function nextSlots(
  slots: readonly Slot[],
  { from, top, to }: Wanted,
  kindOf: (at: number) => string,
): readonly Slot[] {
  const drawn = new Set(slots.map(({ at }) => at));
  const rows = Array.from({ length: to - from }, (_, index) => from + index);
  // What is in sight comes first, then what lies below it.
  const missing = [...rows.filter((at) => at >= top), ...rows.reverse()].find(
    (at) => !drawn.has(at),
  );
  if (missing === undefined) return slots;
  const kind = kindOf(missing);
  const away = ({ at }: Slot) => Math.max(from - at, at - to + 1);
  const [spare] = slots
    .filter((slot) => slot.kind === kind && away(slot) > 0)
    .sort((one, other) => away(other) - away(one));
  if (!spare) return [...slots, { id: slots.length, at: missing, kind }];
  return slots.map((slot) => (slot === spare ? { ...slot, at: missing } : slot));
}

interface Drawn {
  keys: readonly string[];
  kindOf: (at: number) => string;
  slots: readonly Slot[];
  onNearEnd?: () => void;
  near: number;
}

/** So many windows around the one in sight are drawn. */
const AHEAD = 1;
/** What crosses the window in fewer milliseconds isn't drawn: nobody would see it. */
const GLIMPSE = 200;

/** Follows a list as it scrolls, and asks for its rows one by one. */
export function createRowWindow(show: (slots: readonly Slot[]) => void) {
  const heights = createHeights();
  let drawn: Drawn = { keys: [], kindOf: () => '', slots: [], near: 0 };
  let [y, height, at] = [0, 0, 0];
  let rest: ReturnType<typeof setTimeout>;
  let callOff: (() => void) | null = null;

  const next = (tops: readonly number[]) =>
    drawn.keys.length
      ? nextSlots(drawn.slots, rowsAround(tops, y, height, height * AHEAD), drawn.kindOf)
      : drawn.slots;
  function look() {
    if (!height) return;
    const tops = heights.tops(drawn.keys);
    if (next(tops) !== drawn.slots) {
      callOff ??= inTurn(() => {
        callOff = null;
        show(next(heights.tops(drawn.keys)));
      });
    }
    if ((tops.at(-1) ?? 0) - y - height <= drawn.near * height) drawn.onNearEnd?.();
  }
  return {
    heights,
    drawn(now: Drawn) {
      drawn = now;
      look();
    },
    /** `top` is how far the window's top is below that of the first row. */
    scrolled(top: number, windowHeight: number) {
      const now = performance.now();
      const isFlying = Math.abs(top - y) * GLIMPSE > windowHeight * (now - at);
      [y, height, at] = [top, windowHeight, now];
      clearTimeout(rest);
      if (isFlying) rest = setTimeout(look, GLIMPSE / 2);
      else look();
    },
    end() {
      clearTimeout(rest);
      callOff?.();
      callOff = null;
    },
  };
}
