import { code39Bars, itfBars, itfSanitize } from '@/screens/scanning';
import { Rect, Svg } from '@/ui/svg';

interface BarcodeSvgProps {
  value: string;
  /** The width of a narrow bar. */
  unit?: number;
  height?: number;
  color?: string;
}

/** ITF for a value with a digit, else Code 39; at its natural size and without quiet zones. */
export function BarcodeSvg({ value, unit = 2.4, height = 64, color = '#111' }: BarcodeSvgProps) {
  const { bars, totalWidth } = itfSanitize(value) ? itfBars(value, unit) : code39Bars(value, unit);
  if (!totalWidth) return null;
  return (
    <Svg width={totalWidth} height={height} viewBox={`0 0 ${totalWidth} ${height}`}>
      {bars.map(({ x, width }) => (
        <Rect key={x} x={x} y={0} width={width} height={height} fill={color} />
      ))}
    </Svg>
  );
}
