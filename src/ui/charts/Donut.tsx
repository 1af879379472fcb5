/*
 * Draws two kinds of ring chart with legends: one with the total in the middle, one with
 * percentages and optional presses. Both turn their data into numbers and hand these to a shared
 * ring, which scales them to its circumference. Ring and legend take their colours by the same
 * index, so a slice and its row match only while both follow the order of the data.
 */
import type { ReactNode } from 'react';

import { useErpPalette, useErpStyles } from '@/theme/erpStyles';

import { ChartLabel } from './ChartLabel';
import { makeChartStyles } from './chartStyles';
import { formatterFor, type Formatter } from './format';
import { seriesColor, sumOf, valuesOf, type DataPoint } from './series';
import { HStack } from '../layout/HStack';
import { Circle, G, Path, Svg, svgPressProps } from '../svg';
import { Text } from '../Text';
import { Touchable } from '../Touchable';
import { View } from '../View';

interface DonutProps {
  data?: readonly DataPoint[];
  size?: number;
  thickness?: number;
  money?: boolean;
  fmt?: Formatter;
}

/** A ring around the total, with the values beside it. */
export function Donut({ data = [], size = 150, thickness = 22, money = true, fmt }: DonutProps) {
  const erp = useErpPalette();
  const styles = useErpStyles(makeChartStyles);
  const format = fmt ?? formatterFor(money);
  // Same order and length as `data`, so the legend can look up its values by index.
  const values = valuesOf(data);
  const middle = size / 2;
  return (
    <HStack>
      <Ring values={values} size={size} thickness={thickness}>
        <ChartLabel x={middle} y={middle - 2} size={13} weight="800" color={erp.ink}>
          {format(sumOf(values))}
        </ChartLabel>
        <ChartLabel x={middle} y={middle + 14} size={9} color={erp.sub}>
          TOTAL
        </ChartLabel>
      </Ring>
      <View style={styles.legendBeside}>
        {data.map(({ label }, index) => (
          <LegendRow key={index} index={index} label={label} value={format(values[index] ?? 0)} />
        ))}
      </View>
    </HStack>
  );
}

interface DonutMiniProps extends Pick<DonutProps, 'data' | 'size' | 'thickness'> {
  center?: string;
  caption?: string;
  /**
   * Receives the position in `data`, the same for a slice and for its row.
   */
  onPressSlice?: (index: number) => void;
}

/** A small ring with the shares below it; its slices and rows can open a breakdown. */
export function DonutMini({
  data = [],
  size = 118,
  thickness = 20,
  caption = '',
  center = '',
  onPressSlice,
}: DonutMiniProps) {
  const erp = useErpPalette();
  const styles = useErpStyles(makeChartStyles);
  const values = valuesOf(data);
  // Falls back to 1 so that a total of zero gives rows of 0% instead of NaN. Values 1 and 2 give
  // 33% and 67%; each share is rounded by itself, so the sum can miss 100.
  const total = sumOf(values) || 1;
  const middle = size / 2;
  return (
    <View style={styles.centered}>
      <Ring values={values} size={size} thickness={thickness} onPressSlice={onPressSlice}>
        {center ? (
          <ChartLabel x={middle} y={middle - 1} size={12} weight="800" color={erp.ink}>
            {center}
          </ChartLabel>
        ) : null}
        {caption ? (
          <ChartLabel x={middle} y={middle + 13} size={8.5} color={erp.sub}>
            {caption}
          </ChartLabel>
        ) : null}
      </Ring>
      <View style={styles.legendBelow}>
        {data.map(({ label }, index) => (
          <LegendRow
            key={index}
            index={index}
            label={label}
            value={`${Math.round(((values[index] ?? 0) / total) * 100)}%`}
            round
            onPress={onPressSlice && (() => onPressSlice(index))}
          />
        ))}
      </View>
    </View>
  );
}

interface RingProps {
  values: readonly number[];
  size: number;
  thickness: number;
  onPressSlice?: (index: number) => void;
  /**
   * Drawn after the slices and outside the rotated group, so that text stays upright.
   */
  children: ReactNode;
}

/** The outline of a slice; `start` and `share` are fractions of a turn. */
function sectorPath(size: number, thickness: number, start: number, share: number) {
  // Goes along the outer edge, steps in by `thickness` and returns along the inner edge. Size 100,
  // thickness 20, start 0 and share 0.25 run from 100,50 to 50,100, then from 50,80 back to 80,50.
  const outer = size / 2;
  const inner = outer - thickness;
  // An arc that ends where it starts isn't drawn.
  const end = start + Math.min(share, 0.999);
  // Gives an x and y pair, which the template below joins with a comma. Turn 0 points right; the
  // group's rotation in `Ring` moves it to the top.
  const point = (radius: number, turn: number) =>
    [Math.cos, Math.sin].map((axis) => (outer + radius * axis(2 * Math.PI * turn)).toFixed(2));
  // Two arcs of the same radius join any two such points; past half a turn the longer one has to
  // be chosen.
  const isLarge = Number(share > 0.5);
  return (
    `M${point(outer, start)} A${outer},${outer} 0 ${isLarge} 1 ${point(outer, end)} ` +
    `L${point(inner, end)} A${inner},${inner} 0 ${isLarge} 0 ${point(inner, start)} Z`
  );
}

/** Each slice is one dash of a full circle; they run clockwise from the top. */
function Ring({ values, size, thickness, onPressSlice, children }: RingProps) {
  const erp = useErpPalette();
  const middle = size / 2;
  // The radius runs along the middle of the stroke, so that the stroke's outer edge touches the
  // edge of the SVG: size 150 and thickness 22 give 64.
  const circle = {
    cx: middle,
    cy: middle,
    r: (size - thickness) / 2,
    strokeWidth: thickness,
    fill: 'none',
  };
  const circumference = 2 * Math.PI * circle.r;
  const total = sumOf(values);
  // A total of zero leaves no slices, just the grey track. Otherwise the lengths keep the indexes
  // of `values`, so a skipped zero doesn't shift the colours or the reported index. With radius
  // 64, values 1 and 1 get 64π each, and the second dash is offset by -64π to start where the
  // first ends.
  const lengths = total > 0 ? values.map((value) => (value / total) * circumference) : [];
  return (
    <Svg width={size} height={size}>
      <G transform={`rotate(-90 ${middle} ${middle})`}>
        <Circle {...circle} stroke={erp.line} />
        {lengths.map((length, index) =>
          // A negative dash is invalid, and would paint the whole ring.
          length > 0 ? (
            <Circle
              key={index}
              {...circle}
              stroke={seriesColor(erp, index)}
              strokeDasharray={`${length} ${Math.max(0, circumference - length)}`}
              strokeDashoffset={-sumOf(lengths.slice(0, index))}
            />
          ) : null,
        )}
        {/* Android takes a tap anywhere inside a circle for the circle's, dashed or not. */}
        {onPressSlice &&
          lengths.map((length, index) =>
            length > 0 ? (
              <Path
                key={index}
                d={sectorPath(
                  size,
                  thickness,
                  sumOf(lengths.slice(0, index)) / circumference,
                  length / circumference,
                )}
                fill="transparent"
                {...svgPressProps(() => onPressSlice(index))}
              />
            ) : null,
          )}
      </G>
      {children}
    </Svg>
  );
}

interface LegendRowProps {
  index: number;
  label: string;
  value: string;
  round?: boolean;
  onPress?: () => void;
}

/**
 * The caller formats `value`, so one row serves both amounts and percentages.
 */
function LegendRow({ index, label, value, round, onPress }: LegendRowProps) {
  const erp = useErpPalette();
  const styles = useErpStyles(makeChartStyles);
  const content = (
    <>
      <View
        style={[styles.dot, round && styles.roundDot, { backgroundColor: seriesColor(erp, index) }]}
      />
      <Text translate={false} numberOfLines={1} style={styles.legendLbl}>
        {label}
      </Text>
      <Text translate={false} style={styles.legendVal}>
        {value}
      </Text>
    </>
  );
  // Without a handler the row is a plain view, so it isn't announced as something to open.
  return onPress ? (
    <Touchable
      onPress={onPress}
      accessibilityLabel={`${label} - open breakdown`}
      style={styles.legendRow}
    >
      {content}
    </Touchable>
  ) : (
    <View style={styles.legendRow}>{content}</View>
  );
}
