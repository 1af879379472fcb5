interface Dots {
  /** Of the place that each of them has. */
  width: number;
  dots: number;
  /** The one that is chosen. */
  at: number;
}

/** The dot that was pressed; the next one when there is no telling where. */
export const dotUnder = (x: number | undefined, { width, dots, at }: Dots) =>
  x === undefined ? (at + 1) % dots : Math.min(dots - 1, Math.max(0, Math.floor(x / width)));
