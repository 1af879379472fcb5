/** A background, or the opacity of a view that holds the text and all the layers before this one. */
export type Layer =
  | { kind: 'photo' }
  | { kind: 'fade'; opacity: number }
  | { kind: 'colour'; css: string; opacity: number }
  | { kind: 'gradient'; css: string; opacity: number; width: number; height: number; at: Point };

interface Point {
  x: number;
  y: number;
}

export interface PaintedText {
  text: string;
  colour: string;
  /** WCAG's large text: 24 px, or 18.66 px in bold. */
  isLarge: boolean;
  width: number;
  /** From the nearest to the page itself. */
  layers: Layer[];
}

/**
 * The top screen's texts, also those scrolled out of view, with what is painted behind each. Icons
 * and disabled controls are left out. It runs in the page, so it can use nothing outside itself.
 * Returns a `PaintedText[]` as JSON, which Playwright transfers far faster than objects.
 */
export function readTexts(): string {
  const SKIPPED = '[role=main][aria-hidden=true], [aria-disabled=true], :disabled, svg';
  const cached = <T>(read: (element: Element) => T) => {
    const cache = new Map<Element, T>();
    return (element: Element) =>
      cache.get(element) ?? (cache.set(element, read(element)).get(element) as T);
  };
  const styleOf = cached((element) => getComputedStyle(element));
  const boxOf = cached((element) => element.getBoundingClientRect());
  const zIndexOf = (element: Element) => Number(styleOf(element).zIndex) || 0;
  // Every view is a stacking context, so only siblings compete.
  const frontToBack = cached((parent) =>
    Array.from(parent.children)
      .sort((a, b) => zIndexOf(a) - zIndexOf(b))
      .reverse(),
  );

  function backgroundOf(element: Element, { x, y }: Point, opacity: number): Layer[] {
    const { backgroundImage: css, backgroundColor } = styleOf(element);
    const { left, top, width, height } = boxOf(element);
    const colour: Layer = { kind: 'colour', css: backgroundColor, opacity };
    if (css.startsWith('linear-gradient')) {
      const at = { x: x - left, y: y - top };
      return [{ kind: 'gradient', css, opacity, width, height, at }, colour];
    }
    if (css !== 'none' || element.matches('img, svg, video, canvas, iframe')) {
      return [{ kind: 'photo' }];
    }
    return backgroundColor === 'rgba(0, 0, 0, 0)' ? [] : [colour];
  }

  function paintedAt(element: Element, point: Point, outerOpacity = 1): Layer[] {
    const { left, right, top, bottom } = boxOf(element);
    const isInside = point.x >= left && point.x < right && point.y >= top && point.y < bottom;
    if (!isInside || styleOf(element).visibility === 'hidden') return [];
    const opacity = outerOpacity * Number(styleOf(element).opacity);
    const children = element.matches('svg') ? [] : frontToBack(element);
    return [
      ...children.flatMap((child) => paintedAt(child, point, opacity)),
      ...backgroundOf(element, point, opacity),
    ];
  }

  function layersBehind(element: Element, point: Point): Layer[] {
    const { opacity, overflowX, overflowY } = styleOf(element);
    const { left, right, top, bottom } = boxOf(element);
    // What is scrolled out of view is judged where it would come in.
    const at = {
      x: overflowX === 'visible' ? point.x : Math.max(left, Math.min(point.x, right - 1)),
      y: overflowY === 'visible' ? point.y : Math.max(top, Math.min(point.y, bottom - 1)),
    };
    const layers = backgroundOf(element, at, 1);
    if (opacity !== '1') layers.push({ kind: 'fade', opacity: Number(opacity) });
    const parent = element.parentElement;
    if (!parent) return layers;
    const siblings = frontToBack(parent);
    const below = siblings.slice(siblings.indexOf(element) + 1);
    return [...layers, ...below.flatMap((one) => paintedAt(one, at)), ...layersBehind(parent, at)];
  }

  function contentOf(element: Element) {
    if (element.matches('input:not([type=checkbox], [type=radio]), textarea')) {
      const { value, placeholder } = element as HTMLInputElement;
      const { color } = getComputedStyle(element, value ? null : '::placeholder');
      return { text: value || placeholder, colour: color, bounded: element };
    }
    const nodes = Array.from(element.childNodes).filter((node) => node instanceof Text);
    const bounded = document.createRange();
    bounded.selectNodeContents(element);
    const text = nodes.map((node) => node.data).join('');
    return { text, colour: text && styleOf(element).color, bounded };
  }

  const texts = Array.from(document.body.querySelectorAll('*')).flatMap(
    (element): PaintedText[] => {
      const { text, colour, bounded } = contentOf(element);
      if (!/[\p{L}\p{N}]/u.test(text) || element.closest(SKIPPED)) return [];
      if (!element.checkVisibility({ opacityProperty: true, visibilityProperty: true })) return [];
      // A shortened text reaches beyond its element.
      const [whole, box] = [bounded.getBoundingClientRect(), boxOf(element)];
      const left = Math.max(whole.left, box.left);
      const width = Math.min(whole.right, box.right) - left;
      if (width <= 1) return [];
      const { fontSize, fontWeight } = styleOf(element);
      const isLarge = parseFloat(fontSize) >= (Number(fontWeight) >= 700 ? 18.66 : 24);
      const middle = { x: left + width / 2, y: box.top + box.height / 2 };
      const layers = layersBehind(element, middle);
      // A carousel dims the pages that wait beside the screen.
      const isAside = box.left >= innerWidth || box.right <= 0;
      if (isAside && layers.some(({ kind }) => kind === 'fade')) return [];
      return [{ text, colour, isLarge, width, layers }];
    },
  );
  return JSON.stringify(texts);
}
