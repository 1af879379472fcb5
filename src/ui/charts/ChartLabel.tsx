/*
 * Renders one SVG text for the charts, turning their short props into font and anchor attributes;
 * the position and the text itself pass through `props`.
 */
import { SvgText } from '../svg';

interface ChartLabelProps {
  x: number;
  y: number;
  size: number;
  color: string;
  weight?: '700' | '800';
  anchor?: 'start' | 'middle' | 'end';
  children: string;
}

/** Text inside a chart's SVG; `y` is its baseline. */
export function ChartLabel({ size, color, weight, anchor = 'middle', ...props }: ChartLabelProps) {
  return (
    <SvgText
      {...props}
      fill={color}
      fontFamily="sans-serif"
      fontSize={size}
      fontWeight={weight}
      textAnchor={anchor}
    />
  );
}
