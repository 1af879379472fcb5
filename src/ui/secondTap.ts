import type { GestureResponderEvent } from 'react-native';

import { alertJustClosed, DOUBLE_TAP_MS } from '@/platform/alertQueue';

const SAME_PLACE = 24;

let last = { time: -Infinity, x: 0, y: 0, touchable: {} };

/**
 * Whether this tap follows a quick one on another touchable, an ignored one or an alert's button.
 * What has moved under the finger since then isn't what the user meant to press.
 */
export function isSecondTap({ nativeEvent }: GestureResponderEvent, touchable: object) {
  const { pageX: x, pageY: y } = nativeEvent;
  // A press by keyboard or screen reader has no place; in a browser, it is the corner.
  if (!x && !y) return false;
  // When the finger lifted: a busy phone handles the event late. The browser's field is `timeStamp`.
  const time = nativeEvent.timestamp ?? (nativeEvent as unknown as Event).timeStamp;
  const isSecond =
    // An alert doesn't say where its button was.
    alertJustClosed(time) ||
    (touchable !== last.touchable &&
      time - last.time < DOUBLE_TAP_MS &&
      Math.hypot(x - last.x, y - last.y) < SAME_PLACE);
  // An ignored tap counts for no touchable, so that a third one is ignored as well.
  last = { time, x, y, touchable: isSecond ? {} : touchable };
  return isSecond;
}
