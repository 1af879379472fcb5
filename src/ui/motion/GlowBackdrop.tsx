/*
 * Paints a static, full-size SVG backdrop from three tables of shapes. Positions in the tables are
 * fractions, scaled to the window size on each render, while colours are derived from the theme's
 * primary colour. Glows are drawn first, then curves, then stars, so later shapes lie on top.
 */
import { StyleSheet, useWindowDimensions } from 'react-native';

import type { AppTheme } from '@/theme/build';
import { darken, lighten } from '@/theme/colour';
import { useTheme } from '@/theme/current';

import { Circle, Defs, Path, RadialGradient, Stop, Svg } from '../svg';
import { View } from '../View';

/** Positions are fractions of the window's width and height. */
const GLOWS = [
  { x: 0.06, y: 0.06, r: 0.55, usesPrimary: false, light: 0.35, dark: 0.35 },
  { x: 0.98, y: 0.92, r: 0.6, usesPrimary: true, light: 0.22, dark: 0.22 },
  { x: 0.85, y: 0.35, r: 0.45, usesPrimary: false, light: 0.5, dark: 0.12 },
];
/**
 * Points alternate x and y: start, two control points, end. Values outside 0 to 1 begin a curve
 * beyond the edge. The opacity is also the React key, so it must differ between curves.
 */
const CURVES = [
  { opacity: 0.16, points: [1.05, 0.12, 0.75, 0.3, 0.95, 0.5, 0.7, 0.72] },
  { opacity: 0.13, points: [1.1, 0.2, 0.8, 0.38, 1, 0.55, 0.78, 0.8] },
  { opacity: 0.1, points: [-0.1, 0.55, 0.2, 0.62, 0.05, 0.8, 0.3, 0.95] },
];
/**
 * Each row holds x and y as fractions, a radius in viewBox units, and an opacity. The sum x + y is
 * the React key, so no two rows may share it.
 */
const STARS = [
  [0.12, 0.16, 4, 0.5],
  [0.88, 0.1, 5, 0.45],
  [0.8, 0.3, 3, 0.4],
  [0.18, 0.42, 3.4, 0.4],
  [0.92, 0.52, 4.2, 0.35],
  [0.1, 0.68, 3, 0.35],
  [0.85, 0.78, 3.6, 0.3],
  [0.3, 0.88, 2.8, 0.3],
] as const;

/** Soft lights, long curves and a few stars in the primary colour. */
export function GlowBackdrop({ theme }: { theme?: AppTheme }) {
  // Called even when a `theme` prop overrides it, since hooks must run on every render.
  const current = useTheme();
  const { dark, primary, bg } = theme ?? current;
  const window = useWindowDimensions();
  // A window width of 0 becomes 390, and a width below 320 is raised to 320, so the shapes keep a
  // usable spread.
  const width = Math.max(320, window.width || 390);
  const height = Math.max(900, window.height || 800);
  const fill = lighten(primary, 0.35);
  const stroke = darken(primary, 0.2);
  // With `slice`, the drawing covers the view and the excess is cropped: a 390 by 844 window gets
  // a 390 by 900 viewBox at scale 1, losing 28 at the top and at the bottom.
  return (
    <View aria-hidden style={[styles.fill, { backgroundColor: dark ? bg : '#F7F5F2' }]}>
      <Svg
        width="100%"
        height="100%"
        viewBox={`0 0 ${width} ${height}`}
        preserveAspectRatio="xMidYMid slice"
      >
        <Defs>
          {GLOWS.map((light, index) => (
            <RadialGradient key={index} id={`backdrop${index}`} cx="50%" cy="50%" r="50%">
              <Stop
                offset="0"
                stopColor={light.usesPrimary ? primary : fill}
                stopOpacity={dark ? light.dark : light.light}
              />
              <Stop offset="1" stopColor={light.usesPrimary ? primary : fill} stopOpacity={0} />
            </RadialGradient>
          ))}
        </Defs>
        {GLOWS.map(({ x, y, r }, index) => (
          <Circle
            key={index}
            cx={x * width}
            cy={y * height}
            r={r * width}
            fill={`url(#backdrop${index})`}
          />
        ))}
        {CURVES.map(({ opacity, points }) => (
          <Path
            key={opacity}
            d={curvePath(points, width, height)}
            fill="none"
            stroke={stroke}
            strokeWidth={1.6}
            opacity={opacity}
          />
        ))}
        {STARS.map(([x, y, r, opacity]) => (
          <Path key={x + y} d={starPath(x * width, y * height, r)} fill={fill} opacity={opacity} />
        ))}
      </Svg>
    </View>
  );
}

function curvePath(points: number[], width: number, height: number) {
  // Even indexes are x and odd ones y. At 400 by 900 the first curve starts at 1.05 * 400 = 420
  // and 0.12 * 900 = 108, giving "M420 108 C300 270 380 450 280 648".
  const [startX, startY, ...rest] = points.map(
    (fraction, index) => fraction * (index % 2 ? height : width),
  );
  return `M${startX} ${startY} C${rest.join(' ')}`;
}

/** Four long points and four short ones between them, the first straight up. */
function starPath(x: number, y: number, radius: number) {
  const points = Array.from({ length: 8 }, (_, index) => {
    // SVG's y axis points down, so -90 degrees is up. Each index adds 45 degrees, which puts the
    // long points at even indexes; with radius 5 the short ones reach 1.7.
    const angle = ((index * 45 - 90) * Math.PI) / 180;
    const distance = index % 2 ? 0.34 * radius : radius;
    return `${(x + distance * Math.cos(angle)).toFixed(1)} ${(y + distance * Math.sin(angle)).toFixed(1)}`;
  });
  return `M${points.join(' L')} Z`;
}

const styles = StyleSheet.create({
  fill: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
});
