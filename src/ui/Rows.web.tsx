/*
 * Draws only the rows whose indexes the row window hands to `show`. Scrolling and size changes
 * report the position to `view.moved`; after a render, `watch.place` gets the list's current keys
 * and `view.drawn` learns what was drawn. The lines are positioned absolutely in the list.
 */
import { useEffect, useLayoutEffect, useRef, useState, type ReactElement } from 'react';

import type { RowsProps } from './Rows';
import { createRowWatch, type RowWatch } from './rowWatch';
import { createRowWindow } from './rowWindow';

/** In the browser rows are drawn one by one, between two frames, so that the list never sticks. */
export function Rows<Row>(props: RowsProps<Row>) {
  const { rows, keyOf, draw, header, footer, empty, onNearEnd, near = 0.4, seen } = props;
  const frame = useRef<HTMLDivElement>(null);
  const content = useRef<HTMLDivElement>(null);
  const list = useRef<HTMLDivElement>(null);
  // Indexes into `rows`. They can outlast a shortened list: with 9 still in here and 8 rows left,
  // `rows[9]` is undefined and is skipped.
  const [drawn, show] = useState<readonly number[]>([]);
  const [view] = useState(() => createRowWindow(show));
  const [watch] = useState(() => createRowWatch<Row>());
  const keys = rows.map(keyOf);

  useLayoutEffect(() => {
    const [scroller, all, ground] = [frame.current, content.current, list.current];
    if (!scroller || !all || !ground) return;
    // Measured from the top of the rows: scrolled by 500 under a header of 120 it is 380, and at
    // the very top -120.
    const look = () => view.moved(scroller.scrollTop - ground.offsetTop, scroller.clientHeight);
    look();
    scroller.addEventListener('scroll', look, { passive: true });
    // The window turns, a hidden page is shown, what stands above the rows grows or shrinks.
    const sizes = new ResizeObserver(look);
    sizes.observe(scroller);
    sizes.observe(all);
    return () => {
      scroller.removeEventListener('scroll', look);
      sizes.disconnect();
    };
  }, [view]);
  // Has no dependencies, so it runs after every render. Effects of children come first: a new
  // `Line` has already called `watch.on`.
  useLayoutEffect(() => watch.place(list.current, frame.current, keys, view.heights));
  useEffect(() => view.drawn({ keys, drawn, near, onNearEnd }));
  // Hands over `view.end` as the cleanup, without calling it here.
  useEffect(() => view.end, [view]);
  useEffect(() => watch.start(seen), [watch, seen]);
  return (
    <div ref={frame} style={frameStyle}>
      <div ref={content} style={{ padding: `0 ${props.side ?? 0}px ${props.below ?? 0}px` }}>
        {header}
        <div ref={list} style={listStyle}>
          {drawn.map((at) =>
            rows[at] === undefined ? null : (
              <Line key={keys[at]} at={at} row={rows[at]} draw={draw} watch={watch} />
            ),
          )}
        </div>
        {rows.length ? null : empty}
        {footer}
      </div>
    </div>
  );
}

interface LineProps<Row> {
  at: number;
  row: Row;
  draw: (row: Row) => ReactElement;
  watch: RowWatch<Row>;
}

function Line<Row>({ at, row, draw, watch }: LineProps<Row>) {
  const line = useRef<HTMLDivElement>(null);
  useLayoutEffect(() => watch.on(line.current, at, row), [watch, at, row]);
  return (
    <div ref={line} style={lineStyle}>
      {draw(row)}
    </div>
  );
}

/**
 * `position: 'relative'` makes the frame the origin of the list's `offsetTop`, on which the scroll
 * position above relies.
 */
const frameStyle = {
  position: 'relative',
  flex: 1,
  overflowY: 'auto',
  overflowAnchor: 'none',
  scrollbarWidth: 'none',
} as const;
const listStyle = { position: 'relative' } as const;
/** What changes in a row changes nothing around it. */
const lineStyle = { position: 'absolute', width: '100%', contain: 'layout style paint' } as const;
