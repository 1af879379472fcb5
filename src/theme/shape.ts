/**
 * The user's app-wide corner style. This runs for every rendered view: it costs one comparison with
 * the default style, otherwise a cache lookup.
 */
export const SHAPES = [
  { key: 'sharp', label: 'Sharp', note: 'Square corners', icon: 'square-outline' },
  { key: 'default', label: 'Default', note: 'As designed', icon: 'browsers-outline' },
  {
    key: 'rounded',
    label: 'Rounded',
    note: 'Softer, larger corners',
    icon: 'tablet-portrait-outline',
  },
  { key: 'circle', label: 'Circle', note: 'Pill buttons & inputs', icon: 'ellipse-outline' },
] as const;

/**
 * Follows the keys of `SHAPES`. `mapRadius` treats an active key that is neither 'sharp' nor
 * 'circle' as 'rounded', so a new entry needs a branch there to look different.
 */
export type Shape = (typeof SHAPES)[number]['key'];
export const SHAPE_KEYS: Shape[] = SHAPES.map(({ key }) => key);
export const DEFAULT_SHAPE = 'default';

/**
 * Read by `mapRadius` and the cache check. Setting it doesn't render anything anew by itself.
 */
let current: Shape = DEFAULT_SHAPE;

export const normalizeShape = (value?: unknown): Shape =>
  SHAPE_KEYS.find((key) => key === value) ?? DEFAULT_SHAPE;
export const setGlobalShape = (value?: unknown): Shape => (current = normalizeShape(value));
export const getGlobalShape = () => current;
export const isShapeActive = () => current !== DEFAULT_SHAPE;

const RADII = [
  'borderRadius',
  'borderTopLeftRadius',
  'borderTopRightRadius',
  'borderBottomLeftRadius',
  'borderBottomRightRadius',
  'borderTopStartRadius',
  'borderTopEndRadius',
  'borderBottomStartRadius',
  'borderBottomEndRadius',
  'borderStartStartRadius',
  'borderStartEndRadius',
  'borderEndStartRadius',
  'borderEndEndRadius',
] as const;

type FlatStyle = Readonly<Record<string, unknown>>;
type Corners = Partial<Record<(typeof RADII)[number], number>>;

/**
 * Turns down NaN and strings such as '50%', which can't be computed with.
 */
const isNumeric = (value: unknown): value is number => Number.isFinite(value);

/** A radius of this size or more means a pill shape. */
const PILL = 99;

/**
 * A square box counts as a circle if its radius is at least half its width, less a tolerance of
 * 0.5: at 40 × 40 from 19.5 on. Without this check 'sharp' would turn round elements into squares.
 */
function isCircular({ width, height }: FlatStyle, radius: number) {
  return isNumeric(width) && width === height && radius >= width / 2 - 0.5;
}

function heightOf({ height, minHeight }: FlatStyle) {
  const value = isNumeric(height) ? height : minHeight;
  return isNumeric(value) && value > 0 ? value : null;
}

/**
 * Returns the radius itself for no change, which `shapeStyle` relies on to leave the corner out.
 */
function mapRadius(radius: number, style: FlatStyle): number {
  if (radius <= 0 || isCircular(style, radius)) return radius;
  if (current === 'sharp') return 0;

  const height = heightOf(style);
  if (current === 'circle') {
    if (radius >= PILL) return 9999;
    return height ? Math.min(height / 2, 30) : 30;
  }
  if (radius >= PILL) return radius;
  // 1.8 times the radius, kept within 12 to 26: 4 gives 12, 8 gives 14, 20 gives 26.
  const larger = Math.min(26, Math.max(12, Math.round(radius * 1.8)));
  const fitting = height ? Math.min(larger, Math.round(height * 0.38)) : larger;
  // The cap by height can fall below the original radius, as with 16 at height 30, where it is 11;
  // 'rounded' must not make corners less round.
  return Math.max(fitting, radius);
}

/** The corners that change; null when none does. */
export function shapeStyle(style?: FlatStyle | null): Corners | null {
  if (!isShapeActive() || !style) return null;
  let changed: Corners | null = null;
  for (const name of RADII) {
    const radius = style[name];
    if (!isNumeric(radius)) continue;
    const mapped = mapRadius(radius, style);
    if (mapped !== radius) (changed ??= {})[name] = mapped;
  }
  return changed;
}

/**
 * Numbers can't be keys of a WeakMap, so their entries aren't garbage collected and need a limit.
 */
const MAX_HANDLES = 4096;
let cachedFor: Shape = DEFAULT_SHAPE;
const byHandle = new Map<number, Corners | null>();
/**
 * Keyed by identity: a style mutated after its first lookup keeps its old result. A WeakMap can't
 * be cleared, so it is replaced.
 */
let byStyle = new WeakMap<object, Corners | null>();

/**
 * The radii that override an element's own style, cached by style identity. `flatten` is
 * `StyleSheet.flatten`.
 */
export function shapePatch<Style extends object>(
  style: Style | number | null | undefined | false | '',
  flatten: (style: Style) => object | undefined,
): Corners | null {
  if (!isShapeActive() || !style) return null;
  // Cleared on the first lookup after a change. Switching to the default and back to the same
  // style keeps the cache, as its entries still hold.
  if (cachedFor !== current) {
    cachedFor = current;
    byHandle.clear();
    byStyle = new WeakMap();
  }
  const cache = (typeof style === 'number' ? byHandle : byStyle) as Map<unknown, Corners | null>;
  const cached = cache.get(style);
  // Null is a stored result, meaning that no corner changes; undefined means not computed yet.
  if (cached !== undefined) return cached;

  let corners: Corners | null = null;
  try {
    corners = shapeStyle(flatten(style as Style) as FlatStyle | undefined);
  } catch {
    // A style that can't be flattened is rendered unchanged.
  }
  if (cache === byHandle && byHandle.size >= MAX_HANDLES) byHandle.clear();
  cache.set(style, corners);
  return corners;
}
