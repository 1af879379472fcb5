import type { ReachProps } from './Reach';

/** A browser presses what is drawn: so the room around the button is a part of it. */
export function Reach({ by }: ReachProps) {
  const {
    top = 0,
    right = 0,
    bottom = 0,
    left = 0,
  } = typeof by === 'number' ? { top: by, right: by, bottom: by, left: by } : by;
  const style = { top: -top, right: -right, bottom: -bottom, left: -left };
  return <div style={{ position: 'absolute', ...style }} />;
}
