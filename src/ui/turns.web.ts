/**
 * In the browser one thread draws, scrolls and answers touches. So a long list is drawn in turn: in
 * each frame as much as fits, and what may wait only once nothing scrolls.
 */
import { useEffect, useState } from 'react';
import { flushSync } from 'react-dom';

type Task = () => void;

/** Milliseconds of a frame that may go by before the rest waits for the next one. */
const ROOM = 6;
const STILL = 100;

const pressing = new Set<Task>();
const patient = new Set<Task>();
let frame = 0;
let scrolledAt = -Infinity;

addEventListener('scroll', () => void (scrolledAt = performance.now()), {
  capture: true,
  passive: true,
});

function drawSome() {
  const start = performance.now();
  const hasRoom = () => performance.now() - start < ROOM;
  const run = (tasks: Set<Task>) => {
    for (const task of tasks) {
      if (!hasRoom()) return;
      tasks.delete(task);
      flushSync(task);
    }
  };
  run(pressing);
  if (start - scrolledAt > STILL) run(patient);
  frame = pressing.size || patient.size ? requestAnimationFrame(drawSome) : 0;
}

/** Changes a component's state in one of the next frames; answers how to call it off. */
export function inTurn(change: Task, mayWait = false): () => void {
  const tasks = mayWait ? patient : pressing;
  const own = () => change();
  tasks.add(own);
  frame ||= requestAnimationFrame(drawSome);
  return () => void tasks.delete(own);
}

export function useTurn(mayWait = false): boolean {
  const [hasCome, come] = useState(false);
  useEffect(() => (hasCome ? undefined : inTurn(() => come(true), mayWait)), [hasCome, mayWait]);
  return hasCome;
}
