/** Drag distance per frame, in points. */
const STEP = 12;

/** Wraps around at both ends. */
export function frameAfterDrag(from: number, travel: number, count: number): number {
  const frame = (from + Math.round(travel / STEP)) % count;
  // Adding 0 turns −0 into 0.
  return (frame < 0 ? frame + count : frame) + 0;
}
