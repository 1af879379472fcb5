import type { RowsProps } from './Rows';
import { rowAt, type createHeights } from './rowWindow';

interface Line<Row> {
  at: number;
  row: Row;
  timer?: ReturnType<typeof setTimeout>;
}

interface Stage {
  list: HTMLElement;
  frame: HTMLElement;
  keys: readonly string[];
  heights: ReturnType<typeof createHeights>;
  /** Where the rows stand now. */
  tops: readonly number[];
}

export type RowWatch<Row> = ReturnType<typeof createRowWatch<Row>>;

/** In the browser: puts the drawn rows in their places, and tells which were in sight for a while. */
export function createRowWatch<Row>() {
  const lines = new Map<HTMLElement, Line<Row>>();
  let observers: (ResizeObserver | IntersectionObserver)[] = [];
  let stage: Stage | null = null;

  function place() {
    if (!stage) return;
    const { list, keys, heights } = stage;
    stage.tops = heights.tops(keys);
    list.style.height = `${stage.tops.at(-1)}px`;
    for (const [element, { at }] of lines) element.style.top = `${stage.tops[at]}px`;
  }

  /** Still before the frame is painted. */
  function sized(entries: ResizeObserverEntry[]) {
    if (!stage) return;
    const { frame, list, keys, heights, tops } = stage;
    const news = entries.filter(({ target, contentRect: { height } }) => {
      const line = lines.get(target as HTMLElement);
      return line && height && heights.set(keys[line.at] ?? '', height);
    });
    if (!news.length) return;
    // What is in sight stays where it is, whatever is found out about the rows above it.
    const top = rowAt(tops, frame.scrollTop - list.offsetTop);
    place();
    const shift = (stage.tops[top] ?? 0) - (tops[top] ?? 0);
    if (shift) frame.scrollTop += shift;
  }

  return {
    place(
      list: HTMLElement | null,
      frame: HTMLElement | null,
      keys: readonly string[],
      heights: Stage['heights'],
    ) {
      if (list && frame) stage = { list, frame, keys, heights, tops: [] };
      place();
    },
    /** Answers how to end it. */
    start(seen: RowsProps<Row>['seen']) {
      const { itemVisiblePercentThreshold = 50, minimumViewTime = 0 } =
        seen?.viewabilityConfig ?? {};
      const tell = ({ row }: Line<Row>) =>
        seen?.onViewableItemsChanged({ viewableItems: [{ item: row, isViewable: true }] });
      const crossed = (entries: IntersectionObserverEntry[]) => {
        for (const { target, isIntersecting } of entries) {
          const line = lines.get(target as HTMLElement);
          clearTimeout(line?.timer);
          if (line && isIntersecting) line.timer = setTimeout(tell, minimumViewTime, line);
        }
      };
      const views = new IntersectionObserver(crossed, {
        threshold: itemVisiblePercentThreshold / 100,
      });
      observers = [new ResizeObserver(sized), ...(seen ? [views] : [])];
      for (const element of lines.keys()) observers.forEach((one) => one.observe(element));
      return () => {
        observers.forEach((one) => one.disconnect());
        for (const { timer } of lines.values()) clearTimeout(timer);
      };
    },
    /** An element shows this row from now on; answers how to end that. */
    on(element: HTMLElement | null, at: number, row: Row) {
      if (!element) return;
      const line: Line<Row> = { at, row };
      lines.set(element, line);
      observers.forEach((one) => one.observe(element));
      return () => {
        // Watched anew, it is measured again, even if it is as high as before.
        observers.forEach((one) => one.unobserve(element));
        clearTimeout(line.timer);
        lines.delete(element);
      };
    },
  };
}
