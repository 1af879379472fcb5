/*
 * Renders the charts to static markup and reads texts and attributes back with regular
 * expressions, so no browser is needed. The expected numbers follow from the default sizes of the
 * charts; changing a default or a margin changes them too.
 */
import type { ReactElement } from 'react';
import { renderToStaticMarkup } from 'react-dom/server';
import { expect, it } from 'vitest';

import { Area } from './Area';
import { Bars } from './Bars';
import { Columns } from './Columns';
import { Donut, DonutMini } from './Donut';
import { shortMoney, shortNum } from './format';
import { Spark } from './Spark';

/**
 * Values are unknown on purpose, so that a test can pass text where a number belongs.
 */
const points = (...values: unknown[]) => values.map((value, i) => ({ label: `P${i}`, value }));

/**
 * Returns the first capture group of each match, so a pattern needs the global flag and one group.
 */
const matches = (chart: ReactElement, pattern: RegExp) =>
  [...renderToStaticMarkup(chart).matchAll(pattern)].map(([, found]) => found);
const texts = (chart: ReactElement) => matches(chart, />([^<]+)</g);
/**
 * The space before the name prevents a match at the end of a longer one, such as `r` inside
 * another attribute.
 */
const attribute = (chart: ReactElement, tag: string, name: string) =>
  matches(chart, new RegExp(`<${tag}(?: [^>]*?)? ${name}="([^"]*)"`, 'g'));

// The arrow keeps map's index from arriving as the currency. 999,999 is below a million, so it is
// rounded in thousands and becomes 1000k.
it('abbreviates amounts and numbers', () => {
  expect([1_234_567, 999, -1500, 999_999, 2e9].map((amount) => shortMoney(amount))).toEqual([
    '₹1.23M',
    '₹999',
    '-₹1.5k',
    '₹1000k',
    '₹2B',
  ]);
  expect(shortMoney(170_000, { symbol: '$', rate_inr: 85 })).toBe('$2k');
  // -5000 stays whole because only values from 1000 up are shortened.
  expect([1500, 2e6, -5000, 999.6, 'x'].map(shortNum)).toEqual([
    '1.5k',
    '2M',
    '-5000',
    '1000',
    '0',
  ]);
});

it('needs two points for a trend', () => {
  expect(renderToStaticMarkup(<Area data={points(1)} />)).toBe('');
  expect(renderToStaticMarkup(<Spark values={[1]} />)).toBe('');
});

// "x" counts as 0 and lands on the baseline at 130. The texts begin with the four grid levels,
// which `slice(4)` skips.
it('scales an area to its largest value, and labels three points at most', () => {
  const area = <Area data={points(0, 50, 'x', 100)} />;
  expect(attribute(area, 'circle', 'cy')).toEqual(['130', '69', '130', '8']);
  expect(texts(area)).toEqual(['0', '33', '66', '100', 'P0', 'P1', 'P3']);
  expect(texts(<Area data={points(1, 2)} />).slice(4)).toEqual(['P0', 'P1']);
});

it('keeps zero values and narrow columns visible', () => {
  expect(matches(<Bars data={points(0, 8)} />, /style="width:(\d+)%/g)).toEqual(['3', '100']);
  // Twenty columns would get 0.3 units each, so the minimum of 14 applies.
  const columns = <Columns data={points(...Array(20).fill(0))} />;
  expect(new Set(attribute(columns, 'rect', 'width'))).toEqual(new Set(['14']));
  const spark = <Spark values={[0, 5]} />;
  expect(attribute(spark, 'rect', 'height')).toEqual(['2', '24']);
  expect(attribute(spark, 'rect', 'opacity')).toEqual(['0.35', '1']);
});

// Size 150 less thickness 22 gives radius 64, hence half a circumference of 64π. With a total of
// zero the track is the only circle.
it('lays slices end to end, and copes with a total of zero', () => {
  const donut = <Donut data={points(1, 1)} />;
  expect(attribute(donut, 'circle', 'stroke-dashoffset').map(Number)).toEqual([0, -64 * Math.PI]);
  expect(texts(donut).slice(0, 2)).toEqual(['₹2', 'TOTAL']);
  expect(texts(<DonutMini data={points(1, 2)} />)).toEqual(['P0', '33%', 'P1', '67%']);
  const empty = <DonutMini data={points(0, 0)} />;
  expect(texts(empty)).toEqual(['P0', '0%', 'P1', '0%']);
  expect(attribute(empty, 'circle', 'r')).toHaveLength(1);
});

// The zero in the middle gets no path; the last slice covers three quarters and so uses the large
// arc.
it('gives each slice a tap area of its own', () => {
  const donut = <DonutMini data={points(1, 0, 3)} size={100} onPressSlice={() => {}} />;
  expect(attribute(donut, 'path', 'd')).toEqual([
    'M100.00,50.00 A50,50 0 0 1 50.00,100.00 L50.00,80.00 A30,30 0 0 0 80.00,50.00 Z',
    'M50.00,100.00 A50,50 0 1 1 100.00,50.00 L80.00,50.00 A30,30 0 1 0 50.00,80.00 Z',
  ]);
});
