/** The stack of open pages, as plain values: what each move makes of it. */
export type Params = Record<string, unknown>;

export interface NavEntry {
  name: string;
  params: Params;
  /** Unique for the whole run of the app. */
  key: string;
}

export type Direction = 'forward' | 'back' | 'none';

/** Bottom first, never empty. */
export interface NavState {
  stack: readonly NavEntry[];
  dir: Direction;
}

let counter = 0;

const entryFor = (name: string, params: Params = {}): NavEntry => ({
  name,
  params,
  key: `${name}-${++counter}`,
});

export const topOf = (stack: readonly NavEntry[]) => stack[stack.length - 1] as NavEntry;

function sameParams(one: Params | undefined, other: Params | undefined): boolean {
  try {
    return JSON.stringify(one ?? {}) === JSON.stringify(other ?? {});
  } catch {
    return false;
  }
}

export const startAt = (name: string): NavState => ({ stack: [entryFor(name)], dir: 'none' });

export function opened(state: NavState, name: string, params: Params = {}): NavState {
  const { stack } = state;
  const top = topOf(stack);
  if (top.name === name && sameParams(top.params, params)) return state;

  const home = name === 'Main' ? stack.findLastIndex((entry) => entry.name === 'Main') : -1;
  const main = stack[home];
  if (!main) return { stack: [...stack, entryFor(name, params)], dir: 'forward' };
  // The fresh number tells the main page that a tab was asked for, even the same one again.
  const asked = { ...main.params, ...params, _tabReq: ++counter };
  return {
    stack: [...stack.slice(0, home), { ...main, params: asked }],
    dir: home < stack.length - 1 ? 'back' : 'none',
  };
}

export const replaced = (state: NavState, name: string, params?: Params): NavState => ({
  stack: [...state.stack.slice(0, -1), entryFor(name, params)],
  dir: 'forward',
});

export const restarted = (name: string, params?: Params): NavState => ({
  stack: [entryFor(name, params)],
  dir: 'forward',
});

export const wentBack = (state: NavState): NavState =>
  state.stack.length > 1 ? { stack: state.stack.slice(0, -1), dir: 'back' } : state;

export function withParams(state: NavState, partial: Params): NavState {
  const top = topOf(state.stack);
  const changed = { ...top, params: { ...top.params, ...partial } };
  return { ...state, stack: [...state.stack.slice(0, -1), changed] };
}
