import type { HitSlopProps } from './HitSlop';

/** It is measured from within the button's border. */
const BORDER = 1;

/** A browser presses what is drawn: so the room around the button is a part of it. */
export function HitSlop({ by }: HitSlopProps) {
  const {
    top = 0,
    right = 0,
    bottom = 0,
    left = 0,
  } = typeof by === 'number' ? { top: by, right: by, bottom: by, left: by } : by;
  const style = {
    top: -top - BORDER,
    right: -right - BORDER,
    bottom: -bottom - BORDER,
    left: -left - BORDER,
  };
  return <div style={{ position: 'absolute', ...style }} />;
}
