import type { GestureResponderEvent, View } from 'react-native';

/** No-op on native, where the screen reader moves to the new screen by itself. */
export const useScreenFocus = (
  _active: boolean,
  _skipInitialFocus?: boolean,
): React.RefObject<View | null> | undefined => undefined;

/** No-op on native, where modals take and restore focus by themselves. */
export const useFocusReturn = (_open: boolean) => {};

/** No-op on native; on the web, a button that was disabled while busy gets focus back. */
export const useRefocusWhenEnabled = (_disabled: boolean) => noop;
const noop = (_event: GestureResponderEvent) => {};
