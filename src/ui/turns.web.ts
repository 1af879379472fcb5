/**
 * In the browser one thread draws, scrolls and answers touches. So a long list is drawn in turn: in
 * each frame as much as fits.
 */
import { useEffect, useState } from 'react';
import { flushSync } from 'react-dom';

type Task = () => void;

/** Milliseconds of a frame that may go by before the rest waits for the next one. */
const ROOM = 6;

const tasks = new Set<Task>();
let frame = 0;

function drawSome() {
  const start = performance.now();
  for (const task of tasks) {
    tasks.delete(task);
    flushSync(task);
    if (performance.now() - start > ROOM) break;
  }
  frame = tasks.size ? requestAnimationFrame(drawSome) : 0;
}

/** Changes a component's state in one of the next frames; answers how to call it off. */
export function inTurn(change: Task): () => void {
  const own = () => change();
  tasks.add(own);
  frame ||= requestAnimationFrame(drawSome);
  return () => void tasks.delete(own);
}

export function useTurn(): boolean {
  const [hasCome, come] = useState(false);
  useEffect(() => (hasCome ? undefined : inTurn(() => come(true))), [hasCome]);
  return hasCome;
}
