/**
 * Whether a part of a long list that may come a moment later is drawn by now. The phone draws it at
 * once; see `turns.web.ts`.
 */
export const useTurn = () => true;

/** Changes a component's state when there is time for it; answers how to call it off. */
export function inTurn(change: () => void): () => void {
  change();
  return () => {};
}
