import type { GestureResponderEvent, View } from 'react-native';

/** The phone's screen reader follows the open page by itself. */
export const useScreenFocus = (
  _active: boolean,
  _isThere?: boolean,
): React.RefObject<View | null> | undefined => undefined;

/** The phone's dialogs take the focus and give it back by themselves. */
export const useFocusReturn = (_open: boolean) => {};

/** A button that is switched off while its action runs has the focus again afterwards. */
export const useKeptFocus = (_off: boolean) => ignore;
const ignore = (_event: GestureResponderEvent) => {};
