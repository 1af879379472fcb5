import type { ReachProps } from './Reach';

/** It is measured from within the button's border. */
const BORDER = 1;

/** A browser presses what is drawn: so the room around the button is a part of it. */
export function Reach({ by }: ReachProps) {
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
