import { asNumber } from '@/net/reading';
import type { ErpPalette } from '@/theme/erpPalette';

export interface DataPoint {
  label: string;
  /** Anything but a number counts as 0. */
  value: unknown;
}

export const valuesOf = (data: readonly DataPoint[]) => data.map(({ value }) => asNumber(value));

/** The top of a scale. At least 1, so that it can be divided by. */
export const maxOf = (values: readonly number[]) => Math.max(1, ...values);

export const sumOf = (values: readonly number[]) => values.reduce((sum, value) => sum + value, 0);

/** An SVG path through the points. */
export const pathThrough = (points: readonly (readonly [x: number, y: number])[]) =>
  `M${points.join(' L')}`;

const DEFAULT_COLORS = ['#22c55e', '#f59e0b', '#6366f1', '#ec4899', '#0ea5e9', '#ef4444'];

export function seriesColor(erp: ErpPalette, index: number, fallback = erp.teal): string {
  const colors = erp.chart ?? [erp.teal, erp.tealLite, ...DEFAULT_COLORS];
  return colors[index % colors.length] || fallback;
}

/** A chart's content for screen readers. */
export const describeSeries = (data: readonly DataPoint[], format: (value: number) => string) =>
  data.map(({ label, value }) => `${label}: ${format(asNumber(value))}`).join(', ');
