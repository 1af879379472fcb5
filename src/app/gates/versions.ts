const segments = (version: string) =>
  (version || '0').split('.').map((segment) => Number.parseInt(segment, 10) || 0);

/** Compares dotted versions: −1 when `a` is older, 1 when it is newer, 0 when equal. */
export function vcmp(a: string, b: string) {
  const left = segments(a);
  const right = segments(b);
  for (let i = 0; i < Math.max(left.length, right.length); i++) {
    const difference = (left[i] ?? 0) - (right[i] ?? 0);
    if (difference) return difference < 0 ? -1 : 1;
  }
  return 0;
}
