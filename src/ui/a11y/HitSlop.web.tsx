import type { HitSlopProps } from './HitSlop';

/** Absolute offsets start inside the button's border. */
const BORDER = 1;

/** The web has no `hitSlop`, so an invisible child extends the button's hit area. */
export function HitSlop({ insets }: HitSlopProps) {
  const {
    top = 0,
    right = 0,
    bottom = 0,
    left = 0,
  } = typeof insets === 'number'
    ? { top: insets, right: insets, bottom: insets, left: insets }
    : insets;
  const style = {
    top: -top - BORDER,
    right: -right - BORDER,
    bottom: -bottom - BORDER,
    left: -left - BORDER,
  };
  return <div style={{ position: 'absolute', ...style }} />;
}
