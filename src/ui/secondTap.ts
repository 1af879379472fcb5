import type { GestureResponderEvent } from 'react-native';

/** Android's measure of a double tap. */
const DOUBLE_TAP_MS = 300;
const SAME_PLACE = 24;

let last = { time: -Infinity, x: 0, y: 0, touchable: {} };

/**
 * Whether this is the second tap of a double tap that began on another touchable. What has moved
 * under the finger since then isn't what the user meant to press.
 */
export function isSecondTap({ nativeEvent }: GestureResponderEvent, touchable: object) {
  const { pageX: x, pageY: y } = nativeEvent;
  // A press by keyboard or screen reader has no place; in a browser, it is the corner.
  if (!x && !y) return false;
  // When the finger lifted: a busy phone handles the event late. The browser's field is `timeStamp`.
  const time = nativeEvent.timestamp ?? (nativeEvent as unknown as Event).timeStamp;
  if (
    touchable !== last.touchable &&
    time - last.time < DOUBLE_TAP_MS &&
    Math.hypot(x - last.x, y - last.y) < SAME_PLACE
  ) {
    return true;
  }
  last = { time, x, y, touchable };
  return false;
}
