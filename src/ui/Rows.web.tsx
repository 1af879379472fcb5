import { useEffect, useLayoutEffect, useRef, useState, type ReactElement } from 'react';

import { useTheme } from '@/theme/current';

import type { RowsProps } from './Rows';
import { createRowWatch, type RowWatch } from './rowWatch';
import { createRowWindow, type Slot } from './rowWindow';

/** In the browser rows are drawn one by one, between two frames, so that the list never sticks. */
export function Rows<Row>(props: RowsProps<Row>) {
  const { rows, keyOf, draw, header, footer, empty, onNearEnd, near = 0.4, seen } = props;
  const frame = useRef<HTMLDivElement>(null);
  const list = useRef<HTMLDivElement>(null);
  const [slots, show] = useState<readonly Slot[]>([]);
  const [view] = useState(() => createRowWindow(show));
  const [watch] = useState(() => createRowWatch<Row>());
  const keys = rows.map(keyOf);
  const kindOf = (at: number) => (rows[at] && props.kindOf?.(rows[at])) ?? '';

  const scrolled = () => {
    if (!frame.current || !list.current) return;
    const { scrollTop, clientHeight } = frame.current;
    view.scrolled(scrollTop - list.current.offsetTop, clientHeight);
  };
  useLayoutEffect(scrolled, [view]);
  useLayoutEffect(() => watch.place(list.current, frame.current, keys, view.heights));
  useEffect(() => view.drawn({ keys, kindOf, slots, near, onNearEnd }));
  useEffect(() => view.end, [view]);
  useEffect(() => watch.start(seen), [watch, seen]);
  return (
    <div ref={frame} onScroll={scrolled} style={frameStyle}>
      <div style={{ padding: `0 ${props.side ?? 0}px ${props.below ?? 0}px` }}>
        {header}
        <Ground ref={list} row={view.heights.usual()} gap={props.gap}>
          {slots.map(({ id, at }) =>
            rows[at] === undefined ? null : (
              <Line key={id} at={at} row={rows[at]} draw={draw} watch={watch} />
            ),
          )}
        </Ground>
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

interface GroundProps {
  ref: React.Ref<HTMLDivElement>;
  row: number;
  gap?: number;
  children: React.ReactNode;
}

/** Hints at the rows, for those who scroll faster than they are drawn. */
function Ground({ ref, row, gap = 0, children }: GroundProps) {
  const { card } = useTheme();
  const [end, next] = [`${row - gap}px`, `${row}px`];
  const backgroundImage = `repeating-linear-gradient(${card} 0 ${end}, transparent ${end} ${next})`;
  return (
    <div ref={ref} style={{ position: 'relative', backgroundImage }}>
      {children}
    </div>
  );
}

const frameStyle = { flex: 1, overflowY: 'auto', scrollbarWidth: 'none' } as const;
/** What changes in a row changes nothing around it. */
const lineStyle = { position: 'absolute', width: '100%', contain: 'layout style paint' } as const;
