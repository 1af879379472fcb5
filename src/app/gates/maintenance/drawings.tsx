/*
 * Draws the decorative artwork of a screen as SVG. The gear and the diamond scale from one `size`
 * and keep fixed colours, while the glow and the background take their gold from the current
 * accent. `BgDeco` measures the window and hands the width to one of two layers, which return bare
 * shapes and so must stay inside its `Svg`. Gear and star outlines come as path strings from
 * `shapes`; the other paths are put together here. Within each drawing, later elements are painted
 * over earlier ones, so their order matters.
 */
import { Dimensions, StyleSheet, type ViewStyle } from 'react-native';

import { useAccent } from '@/theme/current';
import { Circle, Defs, LinearGradient, Path, RadialGradient, Stop, Svg } from '@/ui/svg';
import { View } from '@/ui/View';

import { gearPath, starPath } from './shapes';

/**
 * `hole` is a colour, not a measure: the centre is painted over the hub rather than cut out, so it
 * looks open only if it matches what lies behind the gear. The layers build up from the shifted
 * shadow through body, highlight and hub to that circle.
 */
export function GearSvg({ size, hole }: { size: number; hole: string }) {
  const centre = size / 2;
  // The radii are shares of `size` and stay below half of it, which leaves a margin around the
  // teeth. With a size of 100 the centre is at 50, the tips reach 47 and the gaps between teeth go
  // down to 36.
  const gear = gearPath(centre, 12, 0.47 * size, 0.36 * size);
  // Only the tips move in by 1%, from 47 to 46.53 at size 100, while the root stays the same.
  // Stroked in white and shifted up and left, this outline reads as light falling on the rim.
  const edge = gearPath(centre, 12, 0.47 * 0.99 * size, 0.36 * size);
  return (
    <Svg width={size} height={size}>
      <Defs>
        <LinearGradient id="gear" x1="0" y1="0" x2="1" y2="1">
          <Stop offset="0" stopColor="#f8e6b0" />
          <Stop offset="0.42" stopColor="#dcab4d" />
          <Stop offset="1" stopColor="#A85A12" />
        </LinearGradient>
        <RadialGradient id="hub" cx="0.42" cy="0.38" r="0.75">
          <Stop offset="0" stopColor="#f2d488" />
          <Stop offset="1" stopColor="#a4742a" />
        </RadialGradient>
      </Defs>
      <Path d={gear} transform="translate(3.5 4.5)" fill="#67491a" opacity={0.9} />
      <Path d={gear} fill="url(#gear)" stroke="#7c5b1e" strokeWidth={1} />
      <Path
        d={edge}
        transform="translate(-1.2 -1.5)"
        fill="none"
        stroke="#ffffff"
        strokeOpacity={0.35}
      />
      <Circle
        cx={centre}
        cy={centre}
        r={0.2 * size}
        fill="url(#hub)"
        stroke="#86601f"
        strokeWidth={1.5}
      />
      <Circle
        cx={centre}
        cy={centre}
        r={0.2 * size}
        fill="none"
        stroke="#ffffff"
        strokeOpacity={0.3}
      />
      <Circle cx={centre} cy={centre} r={0.105 * size} fill={hole} />
    </Svg>
  );
}

/** A small brilliant seen from the side. */
export function Diamond({ size = 26 }: { size?: number }) {
  const x = size / 2;
  // Takes shares of `size`, with `dx` counted from the vertical centre line and `dy` from the top
  // edge. At size 26, `at(0, 1)` gives "13,26", the middle of the bottom edge.
  const at = (dx: number, dy: number) => `${x + dx * size},${dy * size}`;
  const point = at(0, 1);
  // The outline and the facet lines reuse these same strings, so the facets keep meeting the
  // corners when the proportions change.
  const [left, right] = [at(-0.32, 0.28), at(0.32, 0.28)];
  // The widest line of the stone, spanning the full width at 45% of the height. The outline
  // repeats both of its ends, so a new height has to be entered there too, and in the short line
  // down the middle.
  const girdle = `M${at(-0.5, 0.45)}L${at(0.5, 0.45)}`;
  return (
    <Svg width={size} height={size}>
      <Defs>
        <LinearGradient id="stone" x1="0" y1="0" x2="1" y2="1">
          <Stop offset="0" stopColor="#ffffff" />
          <Stop offset="0.55" stopColor="#dbe7f0" />
          <Stop offset="1" stopColor="#9fb6c9" />
        </LinearGradient>
      </Defs>
      <Path
        d={`M${left}L${right}L${at(0.5, 0.45)}L${point}L${at(-0.5, 0.45)}Z`}
        fill="url(#stone)"
        stroke="#ffffff"
        strokeOpacity={0.7}
      />
      <Path d={girdle} stroke="#ffffff" strokeOpacity={0.6} strokeWidth={0.5} />
      <Path d={`M${at(0, 0.45)}L${point}`} stroke="#9fb6c9" strokeOpacity={0.8} strokeWidth={0.5} />
      <Path d={`M${left}L${point}`} stroke="#ffffff" strokeOpacity={0.4} strokeWidth={0.5} />
      <Path d={`M${right}L${point}`} stroke="#9fb6c9" strokeOpacity={0.6} strokeWidth={0.5} />
    </Svg>
  );
}

/** A soft glow at the screen's edge. */
export function Blob(props: { position: ViewStyle; size: number; strength: number }) {
  const accent = useAccent();
  // `strength` is the opacity of the inner 35% of the radius; from there the glow fades to nothing
  // at the rim, so the circle shows no edge. The caller's `position` supplies offsets, but can't
  // replace `absolute`, which comes later in the style array.
  const { position, size, strength } = props;
  // SVG ids are shared by a whole document, so the size goes into the id: blobs of 200 and 260 get
  // "blob200" and "blob260", and each fill finds its own gradient.
  const gradientId = `blob${size}`;
  return (
    <View style={[position, { position: 'absolute' }]}>
      <Svg width={size} height={size}>
        <Defs>
          <RadialGradient id={gradientId} cx="0.5" cy="0.5" r="0.5">
            <Stop offset="0.35" stopColor={accent.gold} stopOpacity={strength} />
            <Stop offset="1" stopColor={accent.gold} stopOpacity={0} />
          </RadialGradient>
        </Defs>
        <Circle cx={size / 2} cy={size / 2} r={size / 2} fill={`url(#${gradientId})`} />
      </Svg>
    </View>
  );
}

/** Background decoration: constellations in dark mode, curves and stars in light mode. */
export function BgDeco({ dark }: { dark: boolean }) {
  // The `Svg` gets this size without a `viewBox`, so the coordinates in both layers are window
  // units: `width - 30` lies 30 units from the right edge.
  const { width, height } = Dimensions.get('window');
  return (
    // Positioned like the gradients, which would otherwise be painted over it.
    <View style={StyleSheet.absoluteFill}>
      <Svg width={width} height={height}>
        {dark ? <Constellations width={width} /> : <Curves width={width} />}
      </Svg>
    </View>
  );
}

function Constellations({ width }: { width: number }) {
  const accent = useAccent();
  // The order of the four points counts: the first three form a triangle and the fourth is joined
  // to the second and third. In the template string a point such as `[24, 120]` becomes "24,120".
  // The right group is measured from the right edge, so it follows the window's width.
  const sides = [
    [
      [24, 120],
      [96, 82],
      [70, 168],
      [168, 124],
    ],
    [
      [width - 30, 110],
      [width - 96, 78],
      [width - 70, 168],
      [width - 150, 130],
    ],
  ] as const;
  // Loose dots as x, y and radius, fainter than the joined ones. The x also serves as the React
  // key, so a new dot needs an x that its list doesn't have yet.
  const soft = [
    [40, 214, 2.4],
    [92, 284, 1.8],
    [width - 52, 232, 3],
    [width - 112, 298, 2],
  ] as const;
  return (
    <>
      {sides.map(([a, b, c, d]) => (
        <Path
          key={a[0]}
          d={`M${a}L${b}L${c}ZM${b}L${d}L${c}`}
          fill="none"
          stroke={accent.gold}
          strokeOpacity={0.18}
          strokeWidth={0.8}
        />
      ))}
      {sides.flat().map(([x, y]) => (
        <Circle key={x} cx={x} cy={y} r={1.6} fill={accent.gold} fillOpacity={0.7} />
      ))}
      {soft.map(([x, y, r]) => (
        <Circle key={x} cx={x} cy={y} r={r} fill={accent.gold} fillOpacity={0.32} />
      ))}
    </>
  );
}

/**
 * Both curves begin 10 units outside the `Svg`, at -10 and `width + 10`, so they run in from the
 * edge without a visible end. Each stops 130 units from its side.
 */
function Curves({ width }: { width: number }) {
  const accent = useAccent();
  const stars = [
    [34, 262, 6],
    [78, 320, 4],
    [26, 430, 5],
    [width - 40, 250, 5],
    [width - 84, 300, 7],
    [width - 30, 470, 4],
  ] as const;
  // Without `fill: 'none'`, SVG would fill the area between each curve and its chord with black.
  const line = { fill: 'none', stroke: accent.gold, strokeWidth: 1.4 };
  return (
    <>
      <Path d="M-10,360 C60,330 70,420 130,396" {...line} strokeOpacity={0.45} />
      <Path
        d={`M${width + 10},330 C${width - 60},300 ${width - 70},392 ${width - 130},366`}
        {...line}
        strokeOpacity={0.4}
      />
      {stars.map(([x, y, r]) => (
        <Path key={x} d={starPath(x, y, r)} fill={accent.gold} fillOpacity={0.6} />
      ))}
    </>
  );
}
