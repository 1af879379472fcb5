import type { View } from 'react-native';

/** The phone's screen reader follows the open page by itself. */
export const usePageFocus = (_active: boolean): React.RefObject<View | null> | undefined =>
  undefined;

/** The phone's dialogs take the focus and give it back by themselves. */
export const useFocusReturn = (_open: boolean) => {};
