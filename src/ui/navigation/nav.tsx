import {
  createContext,
  startTransition,
  use,
  useEffect,
  useEffectEvent,
  useRef,
  useState,
  type ReactNode,
} from 'react';

import { startTracking, trackScreen } from '@/diagnostics/analytics';
import { setDebugScreen } from '@/diagnostics/debugLog';

import type { Navigate } from './routeTypes';
import {
  push,
  replaceTop,
  resetTo,
  initialState,
  topEntry,
  pop,
  mergeParams,
  type NavEntry,
  type NavState,
  type Params,
} from './stackState';

export type { NavEntry, Params } from './stackState';

/** Stable for the provider's lifetime. */
export interface NavActions {
  /** Pushes a screen; "Main" pops back to the main screen if it is in the stack. */
  navigate: Navigate;
  replace: Navigate;
  reset: Navigate;
  goBack: () => void;
  setParams: (partial: Params) => void;
  /** The top entry, even before it has rendered. */
  latest: () => NavEntry;
}

export interface NavValue extends NavActions, NavState {
  current: NavEntry;
  canGoBack: boolean;
}

interface Navigator {
  actions: NavActions;
  /** The latest stack, even before it has rendered. */
  getState: () => NavState;
}

/** For components outside the screens; changes on every navigation. */
const NavContext = createContext<NavValue | null>(null);
/** A separate context: nesting the same one would still re-render every mounted screen. */
const ScreenNavContext = createContext<NavValue | null>(null);
const NavigatorContext = createContext<Navigator | null>(null);
const FocusContext = createContext(true);

/** The navigator; null outside a `NavProvider`. */
export const useNav = (): NavValue | null => use(ScreenNavContext) ?? use(NavContext);

/** Whether the caller's screen is on top; true outside any screen. */
export const useIsFocused = () => use(FocusContext);

export function FocusProvider({ focused, children }: { focused: boolean; children: ReactNode }) {
  return <FocusContext value={focused}>{children}</FocusContext>;
}

export function NavProvider({
  initial = 'Splash',
  children,
}: {
  initial?: string;
  children?: ReactNode;
}) {
  const [state, setState] = useState(() => initialState(initial));
  const [navigator] = useState(() => createNavigator(state, setState));
  const current = topEntry(state.stack);
  useScreenTracking(current);
  const value = { ...navigator.actions, ...state, current, canGoBack: state.stack.length > 1 };
  return (
    <NavigatorContext value={navigator}>
      <NavContext value={value}>{children}</NavContext>
    </NavigatorContext>
  );
}

/**
 * The navigator for one screen. It re-renders the screen when its own params change, not when
 * screens above it are pushed or popped.
 */
export function ScreenNav({
  entry,
  canGoBack,
  children,
}: {
  entry: NavEntry;
  canGoBack: boolean;
  children: ReactNode;
}) {
  const root = use(NavigatorContext);
  const [navigator] = useState(() => root && createScreenNavigator(root, entry.key));
  useEffect(() => navigator?.attach(), [navigator]);
  return (
    <ScreenNavContext value={navigator && createScreenNav(navigator, entry, canGoBack)}>
      {children}
    </ScreenNavContext>
  );
}

/** A late response to a closed screen must not close or change the one that is on top by then. */
function createScreenNavigator({ actions, getState }: Navigator, key: string) {
  let unmounted = false;
  const isClosed = () => unmounted && !getState().stack.some((entry) => entry.key === key);
  const screenActions: NavActions = {
    ...actions,
    goBack: () => void (isClosed() || actions.goBack()),
    replace: (name, ...params) => void (isClosed() || actions.replace(name, ...params)),
    setParams: (partial) => void (isClosed() || actions.setParams(partial)),
  };
  return { actions: screenActions, getState, attach: () => () => void (unmounted = true) };
}

/** A new object whenever the entry changes; the getters read the rest on demand. */
const createScreenNav = (navigator: Navigator, _entry: NavEntry, canGoBack: boolean): NavValue => ({
  ...navigator.actions,
  canGoBack,
  get stack() {
    return navigator.getState().stack;
  },
  get dir() {
    return navigator.getState().dir;
  },
  get current() {
    return topEntry(navigator.getState().stack);
  },
});

/** Reports the current screen to the debug log and to analytics. */
function useScreenTracking({ name, key, params }: NavEntry) {
  useEffect(startTracking, []);
  useEffect(() => setDebugScreen(name), [name]);
  const trackedKey = useRef<string>(null);
  useEffect(() => {
    if (trackedKey.current === key) return;
    trackedKey.current = key;
    // The main screen reports its tabs itself.
    if (name !== 'Main') trackScreen(name, params);
  }, [name, key, params]);
}

/** Each action applies to the latest stack, rendered or not, so that a handler can chain them. */
function createNavigator(state: NavState, setState: (state: NavState) => void): Navigator {
  const transitionTo = (next: NavState) => {
    if (next === state) return;
    state = next;
    // Rendering a screen takes more than a frame; a transition keeps the current one responsive.
    startTransition(() => setState(next));
  };
  /** No transition: the current screen is being removed and need not stay responsive. */
  const jumpTo = (next: NavState) => setState((state = next));
  const actions: NavActions = {
    navigate: (name: string, params?: object) => transitionTo(push(state, name, { ...params })),
    replace: (name: string, params?: object) => jumpTo(replaceTop(state, name, { ...params })),
    reset: (name: string, params?: object) => jumpTo(resetTo(name, { ...params })),
    goBack: () => transitionTo(pop(state)),
    setParams: (partial) => transitionTo(mergeParams(state, partial)),
    latest: () => topEntry(state.stack),
  };
  return { actions, getState: () => state };
}

/** Calls back each time the caller's screen regains focus. */
export function useOnRefocus(callback: () => void) {
  const focused = useIsFocused();
  const wasFocused = useRef(focused);
  const onRefocus = useEffectEvent(callback);
  useEffect(() => {
    const returned = focused && !wasFocused.current;
    wasFocused.current = focused;
    if (!returned) return;
    try {
      onRefocus();
    } catch {
      // A failing callback must not break going back.
    }
  }, [focused]);
}
