/** SVG path data for the drawings. */
type Point = readonly [x: number, y: number];

/**
 * Rounds each coordinate to keep the path short, and closes the shape: with one digit, (1, 2) and
 * (3, 4) give "M1.0,2.0L3.0,4.0Z".
 */
const outline = (points: readonly Point[], digits: number) =>
  `M${points.map((point) => point.map((value) => value.toFixed(digits)).join(',')).join('L')}Z`;

/**
 * Angles are in radians; 0 points right and they grow clockwise, because y runs downwards in SVG.
 */
const polar = (centre: number, angle: number, radius: number): Point => [
  centre + Math.cos(angle) * radius,
  centre + Math.sin(angle) * radius,
];

/** `tip` is the share of a tooth's width that its outer edge takes. */
export function gearPath(centre: number, teeth: number, outer: number, root: number, tip = 0.55) {
  const pitch = (2 * Math.PI) / teeth;
  // With 12 teeth and a `tip` of 0.55, the pitch is 30° and `half` is 8.25°, so a tooth's outer
  // edge runs from 6.75° to 23.25°.
  const half = (pitch * tip) / 2;
  const points = Array.from({ length: teeth }, (_, tooth) => {
    const start = tooth * pitch;
    return [
      polar(centre, start, root),
      polar(centre, start + pitch / 2 - half, outer),
      polar(centre, start + pitch / 2 + half, outer),
      polar(centre, start + pitch, root),
    ];
  });
  return outline(points.flat(), 2);
}

/** A star with four points. */
export function starPath(cx: number, cy: number, radius: number) {
  const points = Array.from({ length: 8 }, (_, i): Point => {
    const angle = ((i * 45 - 90) * Math.PI) / 180;
    // Even steps are the tips, starting straight up at -90°; odd ones are the notches between
    // them.
    const length = i % 2 ? 0.34 * radius : radius;
    return [cx + Math.cos(angle) * length, cy + Math.sin(angle) * length];
  });
  return outline(points, 1);
}
