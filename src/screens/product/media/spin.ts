/** So far the finger moves from one frame to the next. */
const STEP = 12;

/** The frame that a finger has turned to; the turn goes on round at both ends. */
export function turnedFrame(from: number, travel: number, count: number): number {
  const frame = (from + Math.round(travel / STEP)) % count;
  // Adding 0 makes −0 a plain one.
  return (frame < 0 ? frame + count : frame) + 0;
}
