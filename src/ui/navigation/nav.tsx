import {
  createContext,
  startTransition,
  use,
  useEffect,
  useRef,
  useState,
  type ReactNode,
} from 'react';

import { startTracking, trackScreen } from '@/diagnostics/analytics';
import { setDebugScreen } from '@/diagnostics/debugLog';

import type { Navigate } from './routeTypes';
import {
  opened,
  replaced,
  restarted,
  startAt,
  topOf,
  wentBack,
  withParams,
  type NavEntry,
  type NavState,
  type Params,
} from './stackState';

export type { Direction, NavEntry, Params } from './stackState';

/** These keep their identity for the provider's whole life. */
export interface NavMoves {
  /** Opens a page; "Main" returns to the main page that is already open. */
  navigate: Navigate;
  replace: Navigate;
  reset: Navigate;
  goBack: () => void;
  setParams: (partial: Params) => void;
}

export interface NavValue extends NavMoves, NavState {
  current: NavEntry;
  canGoBack: boolean;
}

interface Moves {
  all: NavMoves;
  /** The latest stack, also before it is drawn. */
  read: () => NavState;
}

/** For what stands beside the pages; it changes with each move. */
const NavContext = createContext<NavValue | null>(null);
/** A context of its own: a nested value of the same one would still redraw every open page. */
const PageNavContext = createContext<NavValue | null>(null);
const MovesContext = createContext<Moves | null>(null);
const FocusContext = createContext(true);

/** The navigator; null where no page stack encloses the caller. */
export const useNav = (): NavValue | null => use(PageNavContext) ?? use(NavContext);

/** Whether the caller's page is the one on top; true outside the pages. */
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
  const [state, show] = useState(() => startAt(initial));
  const [moves] = useState(() => movesOn(state, show));
  const current = topOf(state.stack);
  useReports(current);
  const value = { ...moves.all, ...state, current, canGoBack: state.stack.length > 1 };
  return (
    <MovesContext value={moves}>
      <NavContext value={value}>{children}</NavContext>
    </MovesContext>
  );
}

/**
 * The navigator as one open page sees it. It redraws the page for its own params only, not for
 * what opens and closes above it.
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
  const moves = use(MovesContext);
  return (
    <PageNavContext value={moves && pageNav(moves, entry, canGoBack)}>{children}</PageNavContext>
  );
}

/** A new value for each change of the entry; the rest is read when it is asked for. */
const pageNav = (moves: Moves, _entry: NavEntry, canGoBack: boolean): NavValue => ({
  ...moves.all,
  canGoBack,
  get stack() {
    return moves.read().stack;
  },
  get dir() {
    return moves.read().dir;
  },
  get current() {
    return topOf(moves.read().stack);
  },
});

/** Tells the debug log which page is open, and the usage figures of each page that is seen. */
function useReports({ name, key, params }: NavEntry) {
  useEffect(startTracking, []);
  useEffect(() => setDebugScreen(name), [name]);
  const seen = useRef<string>(null);
  useEffect(() => {
    if (seen.current === key) return;
    seen.current = key;
    // The main page reports its tabs itself.
    if (name !== 'Main') trackScreen(name, params);
  }, [name, key, params]);
}

/** Each move works on the latest stack, also before it is drawn, so that one handler may chain them. */
function movesOn(state: NavState, show: (state: NavState) => void): Moves {
  const move = (next: NavState) => {
    if (next === state) return;
    state = next;
    // Drawing a whole page takes longer than a frame: the open one stays alive meanwhile.
    startTransition(() => show(next));
  };
  /** For a page that is over: the next one has the whole processor. */
  const swap = (next: NavState) => show((state = next));
  const all: NavMoves = {
    navigate: (name: string, params?: object) => move(opened(state, name, { ...params })),
    replace: (name: string, params?: object) => swap(replaced(state, name, { ...params })),
    reset: (name: string, params?: object) => swap(restarted(name, { ...params })),
    goBack: () => move(wentBack(state)),
    setParams: (partial) => move(withParams(state, partial)),
  };
  return { all, read: () => state };
}

/** Calls back each time the caller's page returns to the top. */
export function useOnRefocus(callback: () => void) {
  const focused = useIsFocused();
  const was = useRef(focused);
  const latest = useRef(callback);
  useEffect(() => void (latest.current = callback));
  useEffect(() => {
    const returned = focused && !was.current;
    was.current = focused;
    if (!returned) return;
    try {
      latest.current();
    } catch {
      // The page is shown again either way.
    }
  }, [focused]);
}
