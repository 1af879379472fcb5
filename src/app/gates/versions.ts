const pieces = (version: string) =>
  (version || '0').split('.').map((piece) => Number.parseInt(piece, 10) || 0);

/** Compares two version texts, piece by piece: −1 when `a` is the older one, 1 when it is newer. */
export function vcmp(a: string, b: string) {
  const left = pieces(a);
  const right = pieces(b);
  for (let i = 0; i < Math.max(left.length, right.length); i++) {
    const difference = (left[i] ?? 0) - (right[i] ?? 0);
    if (difference) return difference < 0 ? -1 : 1;
  }
  return 0;
}
