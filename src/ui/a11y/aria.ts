import { Platform, type AccessibilityState } from 'react-native';

/** What a screen reader says of a button's state; the browser names it after the role. */
export function stateFor(role: string | undefined, state: AccessibilityState) {
  if (Platform.OS !== 'web') return { accessibilityState: state };
  const { selected, checked = selected, expanded, busy, disabled } = state;
  return {
    'aria-disabled': disabled || undefined,
    'aria-busy': busy || undefined,
    'aria-expanded': expanded,
    [chosenNames[role ?? ''] ?? 'aria-pressed']: checked,
    // Else the toolkit's dialogs take a button that opened them out of the tab order.
    tabIndex: role === 'button' ? (0 as const) : undefined,
    onKeyDownCapture: pressedBySpace.has(role ?? '') ? pressBySpace : undefined,
  };
}

const chosenNames: Record<string, string> = {
  tab: 'aria-selected',
  radio: 'aria-checked',
  checkbox: 'aria-checked',
  switch: 'aria-checked',
  menuitem: 'aria-current',
  link: 'aria-current',
};

/** The browser's toolkit presses only buttons with the space key, and scrolls the page for others. */
const pressedBySpace = new Set(['tab', 'radio', 'checkbox', 'switch', 'menuitem']);
const pressBySpace = (event: KeyboardEvent) => {
  if (event.key !== ' ' || event.target !== event.currentTarget) return;
  event.preventDefault();
  if (!event.repeat) (event.target as HTMLElement).click();
};
