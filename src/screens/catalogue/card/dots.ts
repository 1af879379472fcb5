interface DotsLayout {
  /** The width of one dot's slot. */
  width: number;
  count: number;
  current: number;
}

/** The index of the pressed dot, or of the next one when the press has no position. */
export const dotUnder = (x: number | undefined, { width, count, current }: DotsLayout) =>
  x === undefined ? (current + 1) % count : Math.min(count - 1, Math.max(0, Math.floor(x / width)));
