/** The navigation stack and its transitions, as pure functions. */
export type Params = Record<string, unknown>;

export interface NavEntry {
  name: string;
  params: Params;
  /** Unique until the app restarts. */
  key: string;
}

type Direction = 'forward' | 'back' | 'none';

/** Bottom first, never empty. */
export interface NavState {
  stack: readonly NavEntry[];
  dir: Direction;
}

let counter = 0;

const createEntry = (name: string, params: Params = {}): NavEntry => ({
  name,
  params,
  key: `${name}-${++counter}`,
});

export const topEntry = (stack: readonly NavEntry[]) => stack[stack.length - 1] as NavEntry;

function sameParams(a: Params | undefined, b: Params | undefined): boolean {
  try {
    return JSON.stringify(a ?? {}) === JSON.stringify(b ?? {});
  } catch {
    return false;
  }
}

export const initialState = (name: string): NavState => ({
  stack: [createEntry(name)],
  dir: 'none',
});

export function push(state: NavState, name: string, params: Params = {}): NavState {
  const { stack } = state;
  const top = topEntry(stack);
  if (top.name === name && sameParams(top.params, params)) return state;

  const mainIndex = name === 'Main' ? stack.findLastIndex((entry) => entry.name === 'Main') : -1;
  const main = stack[mainIndex];
  if (!main) return { stack: [...stack, createEntry(name, params)], dir: 'forward' };
  // A new `_tabReq` makes the main screen switch tabs, even when the same tab is requested again.
  const mainParams = { ...main.params, ...params, _tabReq: ++counter };
  return {
    stack: [...stack.slice(0, mainIndex), { ...main, params: mainParams }],
    dir: mainIndex < stack.length - 1 ? 'back' : 'none',
  };
}

export const replaceTop = (state: NavState, name: string, params?: Params): NavState => ({
  stack: [...state.stack.slice(0, -1), createEntry(name, params)],
  dir: 'forward',
});

export const resetTo = (name: string, params?: Params): NavState => ({
  stack: [createEntry(name, params)],
  dir: 'forward',
});

export const pop = (state: NavState): NavState =>
  state.stack.length > 1 ? { stack: state.stack.slice(0, -1), dir: 'back' } : state;

export function mergeParams(state: NavState, partial: Params): NavState {
  const top = topEntry(state.stack);
  const changed = { ...top, params: { ...top.params, ...partial } };
  return { ...state, stack: [...state.stack.slice(0, -1), changed] };
}
