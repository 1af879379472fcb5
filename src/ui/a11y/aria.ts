import { Platform, type AccessibilityState } from 'react-native';

interface Described {
  role?: string;
  /** The accessibility label; without it, the view is described by its content. */
  label?: string;
}

/** Maps an accessibility state to props; on the web the ARIA attribute depends on the role. */
export function a11yStateProps({ role, label }: Described, state: AccessibilityState) {
  if (Platform.OS !== 'web') {
    // Android announces "busy" until the state is `false`, and instead of the content if there is
    // no label. With `busy` set, it may not announce a toggle's new state.
    const isToggle = (state.selected ?? state.checked) !== undefined;
    return {
      accessibilityState: { ...state, busy: label && !isToggle ? !!state.busy : undefined },
    };
  }
  const { selected, checked = selected, expanded, busy, disabled } = state;
  return {
    'aria-disabled': disabled || undefined,
    'aria-busy': busy || undefined,
    'aria-expanded': expanded,
    [CHECKED_ATTRIBUTE_BY_ROLE[role ?? ''] ?? 'aria-pressed']: checked,
    // Otherwise react-native-web's Modal drops the button that opened it from the tab order.
    tabIndex: role === 'button' ? (0 as const) : undefined,
    onKeyDownCapture: CLICK_BY_KEY_ROLES.has(role ?? '') ? clickByKey : undefined,
  };
}

const CHECKED_ATTRIBUTE_BY_ROLE: Record<string, string> = {
  tab: 'aria-selected',
  radio: 'aria-checked',
  checkbox: 'aria-checked',
  switch: 'aria-checked',
  menuitem: 'aria-current',
  link: 'aria-current',
};

/** react-native-web presses these by Enter with an event of another kind, or not at all. */
const CLICK_BY_KEY_ROLES = new Set(['tab', 'radio', 'checkbox', 'switch', 'menuitem', 'link']);
const clickByKey = (event: KeyboardEvent) => {
  if ((event.key !== ' ' && event.key !== 'Enter') || event.target !== event.currentTarget) return;
  event.preventDefault();
  event.stopPropagation();
  if (!event.repeat) (event.target as HTMLElement).click();
};
