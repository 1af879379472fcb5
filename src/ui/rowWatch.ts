import type { RowsProps } from './Rows';
import type { createHeights } from './rowWindow';

interface Line<Row> {
  at: number;
  row: Row;
  timer?: ReturnType<typeof setTimeout>;
}

export type RowWatch<Row> = ReturnType<typeof createRowWatch<Row>>;

/** In the browser: puts the drawn rows in their places, and tells which were in sight for a while. */
export function createRowWatch<Row>() {
  const lines = new Map<Element, Line<Row>>();
  let observers: (ResizeObserver | IntersectionObserver)[] = [];
  let place = () => {};
  let measure = (_at: number, _height: number): boolean => false;

  function sized(entries: ResizeObserverEntry[]) {
    let isNews = false;
    for (const { target, contentRect } of entries) {
      const line = lines.get(target);
      if (line && contentRect.height) isNews = measure(line.at, contentRect.height) || isNews;
    }
    // Still before the frame is painted.
    if (isNews) place();
  }

  return {
    place(
      list: HTMLElement | null,
      frame: HTMLElement | null,
      keys: readonly string[],
      heights: ReturnType<typeof createHeights>,
    ) {
      if (!list || !frame) return;
      measure = (at, height) => heights.set(keys[at] ?? '', height);
      place = () => {
        const tops = heights.tops(keys);
        list.style.height = `${tops.at(-1)}px`;
        for (const [element, { at }] of lines) {
          (element as HTMLElement).style.top = `${tops[at]}px`;
        }
      };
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
          const line = lines.get(target);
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
    /** An element shows another row now; answers how to end that. */
    on(element: Element | null, at: number, row: Row) {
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
