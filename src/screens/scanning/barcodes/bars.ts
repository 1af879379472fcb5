interface BarcodeElement {
  /** A bar, not a space. */
  black: boolean;
  wide: boolean;
}

interface BarcodeSymbol {
  bars: { x: number; width: number }[];
  totalWidth: number;
}

export interface MarkupOptions {
  /** The width of a narrow element. */
  unit?: number;
  height?: number;
  color?: string;
}

/** Reads widths such as "1001" ("1" is wide) as bars and spaces in turn, a bar first. */
export const elementsOf = (widths: string): BarcodeElement[] =>
  [...widths].map((width, index) => ({ black: index % 2 === 0, wide: width === '1' }));

export function layOut(elements: BarcodeElement[], narrow: number, wide: number): BarcodeSymbol {
  const bars = [];
  let x = 0;
  for (const element of elements) {
    const width = element.wide ? wide : narrow;
    if (element.black) bars.push({ x, width });
    x += width;
  }
  return { bars, totalWidth: x };
}
